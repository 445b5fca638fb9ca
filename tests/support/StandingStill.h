#pragma once

#include "engine/core/Stage.h"
#include "engine/input/Onlooker.h"

#include <regex>
#include <set>
#include <string>

// What a player sees that doesn't move, for comparing a screen with itself: a line for each node, with its name and place.
class StandingStill
{
public:
    explicit StandingStill(Engine::Stage& stage) : lines(Look())
    {
        stage.Run(0.7);
        auto later = Look();
        std::erase_if(lines, [&](const std::string& line) { return !later.contains(line); });
    }

    // What of it isn't there any more, or stands elsewhere.
    std::string Missing() const
    {
        auto now = Look();
        std::string missing;
        for (const std::string& line : lines)
            if (!now.contains(line)) missing += line + "\n";
        return missing;
    }

private:
    static std::set<std::string> Look()
    {
        static const std::regex place(".*  -?[0-9]+,-?[0-9]+ [0-9]+x[0-9]+"); // without the words, which may tell the time
        std::string tree = Engine::Onlooker().Tree();
        std::set<std::string> lines;
        for (std::sregex_iterator line(tree.begin(), tree.end(), place), end; line != end; ++line) lines.insert(line->str());
        return lines;
    }

    std::set<std::string> lines;
};
