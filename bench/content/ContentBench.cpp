/*
 * Builds a very large island and a language with 10,000 texts, and measures how long it takes to
 * install the one and switch to the other. Content and game are first turned into bytes, so the
 * timed part begins with reading them, as a start does. The language goes through its cache file,
 * which is written before the clock runs.
 */
#include "Measure.h"
#include "Played.h"

#include "content/language/Localization.h"
#include "content/store/Collection.h"
#include "engine/device/Files.h"
#include "engine/device/PretendDevice.h"
#include "rules/installation/Installation.h"
#include "save/GameDataSerializer.h"
#include "save/LanguagePack.h"

#include <fmt/format.h>

using namespace ThornwakeIsland;
using namespace ThornwakeIsland::Data;

namespace
{

// Wants must stay below Objects, because want i unlocks object i + 1.
constexpr int Objects = 3000, Wants = 1000, Stories = 600, Texts = 10000;

// An island as large as one may get in ten years: 3 MB of documents.
std::string LargeContent()
{
    std::string document = "<content version='40' revision='1'><init><unlock><all id='build'/></unlock></init>";
    for (int i = 0; i < 20; ++i) document += fmt::format("<resource id='item_{}'><amount max='100'/></resource>", i);
    // Five objects in a row share a line: object 7 is level 2 of line_1 and costs item_7 and
    // item_8. The remainder by 20 keeps costs within the 20 resources above, so object 19 needs
    // item_19 and item_0.
    for (int i = 0; i < Objects; ++i)
        document += fmt::format(
            "<build id='build_{0}'><tier id='line_{1}' level='{2}' category='Utility'/><amount max='20'/><duration minutes='10'/>"
            "<iconInfo><icon id='build_{0}'/></iconInfo><descriptionInfo><title i18n='{3}'/><description i18n='{4}'/></descriptionInfo>"
            "<cost><itemAmount id='item_{5}' max='15'/><itemAmount id='item_{6}' max='5'/></cost></build>",
            i, i / 5, i % 5, 30000, 30001, i % 20, (i + 1) % 20);
    for (int i = 0; i < Wants; ++i)
        document += fmt::format("<want id='want_{0}'><trigger><one id='build_{0}'/></trigger><check><locationBuilt><one "
                                "id='build_{0}'/></locationBuilt></check>"
                                "<gain><unlock><one id='build_{1}'/></unlock><itemModifier id='item_1' current='5'/></gain></want>",
                                i, i + 1);
    for (int i = 0; i < Stories; ++i)
    {
        document += fmt::format("<story id='story_{}'>", i);
        // 20 pages in each of 600 stories make 12,000 choices.
        for (int page = 0; page < 20; ++page)
            document += "<choice><title i18n='30002'/><gain><itemModifier id='item_2' current='5'/></gain></choice>";
        document += "</story>";
    }
    return document + "</content>";
}

std::string LargeLanguage()
{
    LocalizationData table;
    // The table carries the version that the game currently has for its texts.
    table.DataVersion = Localization::CurrentVersion();
    for (int i = 0; i < Texts; ++i)
        table.Entries.Add(25000 + i, fmt::format("Text {} of a language that likes its words long and its sentences even longer.", i));
    return LanguagePack::Write(table);
}

}

MEASURE(Content)
{
    Engine::PretendDevice device;
    Localization::Init();
    Installation::Init();
    GameDataSerializer serializer;
    // The documents are parsed once here, outside the measurement. What is timed later reads only
    // the serialized form.
    std::string content(serializer.Write(*Installation::CreateCookBook(LargeContent(), "", "")));
    Bench::Install(content);
    // The new game that Install has just begun is the one that is saved, so it fits this content.
    std::string game(serializer.WriteSave(*Collection::GameData()));
    Bench::AtMost("start: reading content and game, installing both", Bench::Milliseconds([&] { Bench::Install(content, game); }), "ms",
                  50);

    // Has to be there before the language is changed, which is the next thing measured.
    Engine::Files::WriteWhole(Localization::CacheFile("de"), LargeLanguage());
    Bench::AtMost("another language", Bench::Milliseconds([] { Localization::SetLanguage("de", true); }), "ms", 12);
    // Other benchmarks run in the same process and shouldn't go on with the made-up texts.
    Localization::SetLanguage("en");
    Installation::Init();
}
