/*
 * Measures looking up objects by their ids, and installing a saved game together with newer
 * content. Compile makes content of a chosen size and version and returns it as bytes. PlayedGame
 * installs such content, opens and fills part of it and returns the save. Both benchmarks prepare
 * their data with these before anything is timed, and compare the result with a bare hash table or
 * with a smaller amount of the same.
 */
#include "Measure.h"
#include "Played.h"

#include "content/records/items/Item.h"
#include "content/records/places/Build.h"
#include "content/records/places/Explore.h"
#include "content/store/Collection.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/installation/Installation.h"
#include "save/SaveLoad.h"

#include <fmt/format.h>

#include <unordered_map>

using namespace ThornwakeIsland;
using Data::Collection;
using Data::Installation;

namespace
{
// As much content as the game may have one day, or a multiple of it: 1,500 objects, 1,000 wants and 600 stories.
std::string Compile(int size, int version)
{
    std::string data = fmt::format("<content version='{}' revision='1'>", version);
    // Every kind grows by the same factor, so the mix stays the same at each size. With size 4,
    // 350 parts become 1,400.
    auto add = [&](int count, auto element)
    {
        for (int i = 0; i < count * size; ++i) data += element(i);
    };
    add(350, [](int i) { return fmt::format("<part id='part_{}'><amount max='99'/></part>", i); });
    add(100,
        [](int i)
        {
            return fmt::format(
                "<person id='person_{}'><energy current='100' max='100'/><skill type='explore' current='4' max='10'/></person>", i);
        });
    // Each place costs the part of its own number, which exists because there are more parts than
    // places. The forages below rely on the same.
    add(100,
        [](int i)
        {
            return fmt::format("<explore id='explore_{0}'><discover><amount max='30'/><cost><itemAmount id='part_{0}' "
                               "max='2'/></cost></discover></explore>",
                               i);
        });
    add(300,
        [](int i)
        {
            return fmt::format("<forage id='forage_{0}'><amount max='8'/><gain><itemAmount id='part_{0}' current='12'/></gain></forage>",
                               i);
        });
    // Levels run from 1 to 5 within a line: i = 7 gives build_1_3.
    add(500,
        [](int i)
        {
            return fmt::format("<build id='build_{0}_{1}'><tier id='line_{0}' level='{1}'/><amount max='20'/><cost><itemAmount id='part_1' "
                               "max='15'/></cost></build>",
                               i / 5, i % 5 + 1);
        });
    add(50, [](int i) { return fmt::format("<labor id='labor_{0}'><itemModifier id='part_{0}'/><tier level='1' slots='2'/></labor>", i); });
    add(600, [](int i) { return fmt::format("<story id='story_{}'><description>{}</description></story>", i, std::string(2000, 'a')); });
    // Ten wants share a line of builds: i = 37 waits for build_3_3 and unlocks build_3_4. Wants
    // and lines grow alike with size, 1,000 wants for 100 lines, so the line always exists. Half
    // the wants carry version 40 and half 41, the two versions of content that are compiled below.
    add(1000,
        [](int i)
        {
            return fmt::format("<want id='want_{0}' version='{1}'><trigger><one id='build_{2}_{3}'/></trigger>"
                               "<check><locationBuilt><one id='build_{2}_{3}'/></locationBuilt></check>"
                               "<gain><unlock><one id='build_{2}_{4}'/></unlock></gain></want>",
                               i, 40 + i % 2, i / 10, i % 5 + 1, i % 5 + 2);
        });
    std::string camp = "<camp>", map = "<map><objectgroup name='fixedSlots'>";
    // One slot in the camp for each build, named by the same formula as above. If the two differ,
    // builds and slots no longer match.
    for (int i = 0; i < 500 * size; ++i)
        camp += fmt::format("<object name='build_{}_{}' x='1' y='1' width='9' height='9'/>", i / 5, i % 5 + 1);
    for (int i = 0; i < 100 * size; ++i) map += fmt::format("<object name='explore_{}' x='1' y='1'/>", i);
    // The heap is opened before the cook book is created.
    Installation::OpenHeap();
    return Installation::SaveLoad()
        .ToByteArray(Installation::CreateCookBook(data + "</content>", map + "</objectgroup></map>", camp + "</camp>"))
        .value();
}

// A game in which a third of everything is open and some of it done.
std::string PlayedGame(const std::string& content)
{
    Bench::Install(content);
    int i = 0;
    for (const auto& [id, object] : Collection::GameData()->Objects)
    {
        // Counts from 1, so the objects 3, 6, 9 and so on are opened.
        if (++i % 3 == 0) Logic::LockExtension::Unlock(object);
        // Multiples of 6 are also multiples of 3, so a build that is filled here has just been
        // unlocked.
        if (auto* build = As<Data::Build>(object); build && i % 6 == 0)
        {
            Logic::ItemExtension::ChangeToFull(build->Amount);
            // Compile gives every build exactly one cost, so the first is there.
            Logic::ItemExtension::ChangeToFull(build->Cost[0]);
        }
    }
    return Installation::SaveLoad().GameDataToByteArray(Collection::GameData()).value();
}
}

MEASURE(Lookups)
{
    Installation::Init();
    Bench::Install(Compile(1, 40));
    std::vector<Text> ids = Collection::GameData()->Objects.Keys();
    // Ids that no object has, since a lookup that finds nothing should be measured too.
    for (int i = 0; i < 500; ++i) ids.push_back("missing_" + std::to_string(i));
    // The keys are views, so ids gets its last entry before they are taken and doesn't change
    // afterwards.
    std::unordered_map<std::string_view, Data::Base*> bare;
    // Missing ids are entered as well, with whatever GetObject gives for them. The bare table
    // therefore finds every id, and its result can be used without a check.
    for (const Text& id : ids) bare.emplace(id.View(), Collection::GetObject(id));

    auto ours = [&]
    {
        for (const Text& id : ids) Bench::Keep(Collection::GetObject<Data::Location>(id));
    };
    Bench::Compare(
        "finding objects", ours, "a bare hash table",
        [&]
        {
            for (const Text& id : ids) Bench::Keep(bare.find(id.View())->second);
        },
        1.3);
    Bench::AtMost("finding objects", Bench::Allocations(ours), "allocations", 0);
}

MEASURE(Installation)
{
    Installation::Init();
    struct Upgrade
    {
        // Save is declared before Content and so is made first. Both end up as plain bytes, which
        // later installs can read again and again. The save comes from version 40 and the content
        // is 41, so every call carries the game over.
        explicit Upgrade(int size) : Save(PlayedGame(Compile(size, 40))), Content(Compile(size, 41)) {}
        void operator()() const { Bench::Install(Content, Save); }

        std::string Save;
        std::string Content;
    };
    // All compiling and playing happens here, before the first measurement.
    Upgrade once(1), fourTimes(4);
    Bench::AtMost("carrying a game over to newer content", Bench::Milliseconds(once), "ms", 50);
    // Four times as much may take five times as long, which leaves a quarter above straight
    // growth.
    Bench::Compare("  with 4 times as much", fourTimes, "once", once, 5);
    Installation::Init();
}
