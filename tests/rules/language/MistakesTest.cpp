/*
 * Triggers wants that contain a faulty rule and checks what is logged and what is left in stock.
 * Each case compiles one bad want and one good want on the same trigger, listens to the log and
 * fires the trigger three times. The mistake must be logged once in all, the effects before it
 * must apply each time, and the good want must go on working.
 */
#include "content/records/recipes/Want.h"
#include "content/store/Collection.h"
#include "engine/core/Event.h"
#include "engine/core/Log.h"
#include "rules/wants/WantManager.h"
#include "support/Island.h"

namespace ThornwakeIsland
{

using Data::Collection;

struct MistakeCase
{
    const char* Want;
    const char* Line; // begins the one that is logged
    const char* Wood; // afterwards
};

// Labour fires its wants every second: this is what three of them leave.
TEST_F(Island, NamesEachRuleThatMakesNoSenseOnce)
{
    constexpr const char* Trigger = "<trigger><one id='wood'/></trigger>";
    constexpr const char* Given = "<itemModifier id='wood' current='1'/>";
    for (const MistakeCase& c : {
             MistakeCase{"<check><itemAmount item='woud' max='1'/></check><gain>{}</gain>", "want bad: itemAmount of \"woud\"",
                         "wood sealed 0/100"},
             MistakeCase{"<gain>{}<select><lock/></select>{}</gain>", "want bad: <select> of bad: num=", "wood open 3/100"},
             MistakeCase{"<gain>{}<skillModifier type='swim'/></gain>", "want bad: <skillModifier>", "wood open 3/100"},
         })
    {
        std::string text = std::string("<want id='bad' count='infinite'>") + Trigger + c.Want + "</want>";
        // Fills in each {} placeholder in turn. The replacement contains no {} itself, otherwise
        // the loop would not end.
        for (size_t at; (at = text.find("{}")) != text.npos;) text.replace(at, 2, Given);
        Start(Compile(text + "<want id='good' count='infinite'>" + Trigger + "<gain><itemModifier id='food' current='1'/></gain></want>"));

        std::vector<std::string> lines;
        // Declared after the list its callback writes to, so the list outlives it.
        Engine::Trackable listener;
        Engine::Log::Line.Add(&listener, [&](Engine::Log::Level, const std::string& line) { lines.push_back(line); });
        // Wood ends at 3 where one gain precedes the mistake. It would be 6 if the gain after the
        // mistake ran too, and it stays 0 where the faulty check keeps the whole gain from
        // running.
        for (int second = 0; second < 3; ++second) Logic::WantManager::TriggerWants("wood", nullptr);
        ASSERT_EQ(lines.size(), 1u) << c.Want;
        EXPECT_EQ(lines[0].substr(0, std::string_view(c.Line).size()), c.Line);
        EXPECT_EQ(Describe("wood"), c.Wood) << "what was given before the mistake stays";
        EXPECT_EQ(Describe("food"), "food open 3/100") << "the others go on";
    }
}

}
