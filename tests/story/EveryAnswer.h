#pragma once

#include "support/Storytellers.h"

#include <functional>
#include <set>

namespace ThornwakeIsland
{

// Plays the same again and again, until every answer was given that came up on the way.
class EveryAnswer : public Storytellers
{
protected:
    using Answers = std::map<std::string, int>;

    // Answers how many games it took.
    size_t PlayAll(const std::function<void()>& play)
    {
        std::vector<Answers> games(1);
        std::set<std::pair<std::string, int>> given;
        for (size_t game = 0; game < games.size(); ++game)
        {
            other = games[game];
            met.clear();
            play();
            for (const auto& [id, count] : met) given.emplace(id, Decide(id, count));
            for (const auto& [id, count] : met)
                for (int answer = 1; answer <= count; ++answer)
                    if (given.emplace(id, answer).second) games.push_back(other), games.back()[id] = answer;
        }
        return games.size();
    }

    int Decide(const std::string& id, int answers) override
    {
        met.emplace(id, answers);
        auto found = other.find(id);
        return found == other.end() ? Storytellers::Decide(id, answers) : found->second;
    }

    Answers other; // in place of those that Answer gave
    Answers met;   // how many there are at each page and fight
};

}
