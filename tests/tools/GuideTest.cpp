#include "rules/garden/GardenPop.h"
#include "rules/language/Words.h"
#include "tools/content/WholeFile.h"

#include <gtest/gtest.h>
#include <set>

using namespace ThornwakeIsland;

// Writers know only what the guide tells them, and of two words with one name the second would never be read.
TEST(Guide, TellsOfEachWord)
{
    std::string guide = Tools::ReadFile("docs/content.md");
    auto look = [&](const auto& words, const char* kind)
    {
        std::set<std::string> seen;
        for (const auto& word : words)
        {
            std::string name = word.Name;
            EXPECT_TRUE(seen.insert(name).second) << "two features have the " << kind << " " << name;
            bool isTold = guide.find("`" + name + "`") != guide.npos || guide.find("`<" + name) != guide.npos;
            EXPECT_TRUE(isTold) << "docs/content.md on the " << kind << " " << name;
        }
    };
    look(Logic::AllWords().Effects, "effect");
    look(Logic::AllWords().Conditions, "condition");
    look(Gardens::NoteWords, "word of notes");
}
