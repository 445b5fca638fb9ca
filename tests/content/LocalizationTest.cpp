/*
 * Checks where a text comes from: a stored file that fits, otherwise the shipped table, then
 * English for what a language lacks, and "NA" for an unknown number. Other tests cover the choice
 * of language from the environment of the desktop and the reading of two stored forms of the
 * table. The fixture forces English to be loaded again around each of its tests, so that texts
 * taken from a file do not reach the next one.
 */
#include "content/language/Localization.h"
#include "content/records/game/LocalizationDataOld.h"
#include "engine/device/Files.h"
#include "engine/device/PretendDevice.h"
#include "save/LanguagePack.h"

#include <cstdlib>
#include <gtest/gtest.h>
#include <map>

using namespace ThornwakeIsland;
using Engine::Files;

namespace
{

constexpr int Close = 124, Fight = 128;

std::string Pack(const Text& version, int revision, Table<int, Text> texts)
{
    Data::LocalizationData table;
    table.DataVersion = version;
    table.Revision = revision;
    table.Entries = std::move(texts);
    return LanguagePack::Write(table);
}

// Starts and ends with the shipped English texts.
class LocalizationTest : public testing::Test
{
protected:
    LocalizationTest() { Localization::SetLanguage("en", true); }
    ~LocalizationTest() override
    {
        Files::Delete(Localization::CacheFile("en"));
        Localization::SetLanguage("en", true);
        Localization::Get(Close);
    }

    // As a member it is built before the constructor's body and destroyed after the destructor's,
    // so it is there for the language calls in both.
    Engine::PretendDevice device;
};

// The event takes a plain function, which can be removed again by its address but has no place for
// a counter of its own.
int updates = 0;
void CountUpdate()
{
    ++updates;
}

}

struct UpdateCase
{
    const char* What;
    std::string Bytes;
    const char* Shown;
    // Whether the file is still there after loading; a refused one is deleted.
    bool IsKept;
};

TEST_F(LocalizationTest, TakesNewerTextsOnlyWhenTheyFit)
{
    ASSERT_EQ(Localization::Get(Close), "Close");
    Text version = Localization::CurrentVersion();
    for (const UpdateCase& c : {
             // The version must match, but the revision is not compared here: -1 is accepted like
             // 7. A table without texts is refused even when its version fits.
             UpdateCase{"newer", Pack(version, 7, {{Close, "Shut"}}), "Shut", true},
             UpdateCase{"with a lower revision", Pack(version, -1, {{Close, "Shut"}}), "Shut", true},
             UpdateCase{"of another version", Pack("other", 7, {{Close, "Shut"}}), "Close", false},
             UpdateCase{"without texts", Pack(version, 7, {}), "Close", false},
             UpdateCase{"empty", "", "Close", false},
             UpdateCase{"cut", Pack(version, 7, {{Close, "Shut"}}).substr(0, 9), "Close", false},
             UpdateCase{"a web page", "<html>404 not found</html>", "Close", false},
         })
    {
        std::string file = Localization::CacheFile("en");
        ASSERT_FALSE(Files::WriteWhole(file, c.Bytes));
        // The language is English already, so the reload has to be forced; otherwise the texts of
        // the case before would stay.
        Localization::SetLanguage("en", true);
        EXPECT_EQ(Localization::Get(Close), c.Shown) << c.What;
        EXPECT_EQ(Files::Exists(file), c.IsKept) << c.What;
    }
}

TEST_F(LocalizationTest, ShowsEnglishWhereALanguageLacksAText)
{
    Localization::Get(Close);
    // The empty text for Close counts as lacking, which is why English fills it in below.
    Files::WriteWhole(Localization::CacheFile("de"), Pack(Localization::CurrentVersion(), 3, {{Fight, "Kampf"}, {Close, ""}}));
    updates = 0;
    Localization::OnUpdate.Add(&CountUpdate);

    Localization::SetLanguage("de");
    Localization::SetLanguage("de"); // nothing new
    EXPECT_EQ(updates, 1);
    EXPECT_EQ(Localization::Get(Fight), "Kampf");
    EXPECT_EQ(Localization::Get(Close), "Close");
    EXPECT_EQ(Localization::Get(999999999), "NA");
    EXPECT_EQ(Localization::Revision(), 3);

    Localization::SetLanguage("xx");
    EXPECT_EQ(updates, 2);
    // A language that the game does not have turns into English, and listeners hear of that change
    // too.
    EXPECT_EQ(Localization::CurrentCode(), "en");
    EXPECT_EQ(Localization::Get(Fight), "Fight");
    // The function outlives this test and would go on counting in later ones.
    Localization::OnUpdate.Remove(&CountUpdate);
}

struct Desktop
{
    const char *Lang, *Messages, *All, *Language; // LANG, LC_MESSAGES, LC_ALL and LANGUAGE
    const char* Spoken;
};

TEST(Localization, SpeaksTheLanguageOfTheDesktop)
{
    const char* const Variables[] = {"LANG", "LC_MESSAGES", "LC_ALL", "LANGUAGE"};
    // Holds copies, because the pointers from getenv may not outlast the setenv calls below.
    std::map<std::string, std::string> before;
    for (const char* name : Variables)
        if (const char* value = std::getenv(name)) before[name] = value;
    for (const Desktop& c : {
             // LC_ALL goes before LC_MESSAGES, and that before LANG; an empty one is passed over.
             // The list in LANGUAGE then goes before the result, but not if the result is the C
             // locale or nothing at all, which both give English. Region and encoding are dropped:
             // de_DE.UTF-8 becomes de.
             Desktop{"de_DE.UTF-8", "", "", "", "de"},
             Desktop{"en_US.UTF-8", "", "", "de:en", "de"}, // chosen apart from the formats
             Desktop{"en_US.UTF-8", "fr_FR", "", "", "fr"},
             Desktop{"en_US.UTF-8", "fr_FR", "it_IT.UTF-8", "", "it"},
             Desktop{"sv_SE.UTF-8", "", "", "sv:nb_NO:es_ES:en", "es"}, // the first that the game has
             Desktop{"sv_SE.UTF-8", "", "", "", "en"},
             Desktop{"de_DE.UTF-8", "", "C.UTF-8", "de", "en"},
             Desktop{"", "", "", "de", "en"},
         })
    {
        const char* const values[] = {c.Lang, c.Messages, c.All, c.Language};
        for (int i = 0; i < 4; ++i) setenv(Variables[i], values[i], 1);
        EXPECT_EQ(Localization::GetLocale(), c.Spoken) << c.Lang << ' ' << c.Messages << ' ' << c.All << ' ' << c.Language;
    }
    // A variable that was not set before is removed, since an empty one would not be the same to
    // other code.
    for (const char* name : Variables) before.contains(name) ? setenv(name, before[name].c_str(), 1) : unsetenv(name);
}

// The text below is split into pieces because a hexadecimal escape takes in every hex digit that
// follows: the "ck" after \xA4 would lose its c to the escape.
TEST(LanguagePack, IsOnePackedBlockOfTheStoredTable)
{
    // What the language service sends: a block of plain bytes, then the record's fields.
    std::string bytes = "\x16"
                        "\x0A\x02"
                        "de"
                        "\x12\x01"
                        "1"
                        "\x18\x03"
                        "\x22\x0A\x08\x7C\x12\x06"
                        "Zu"
                        "\xC3\xA4"
                        "ck";
    // The first byte holds the number of plain bytes after it less one. The text has 22 bytes, 21
    // of them after the first, so the byte becomes 20.
    bytes[0] = char(bytes.size() - 2);
    Data::LocalizationData table = LanguagePack::Read(bytes);
    EXPECT_EQ(table.LanguageCode, "de");
    EXPECT_EQ(table.DataVersion, "1");
    EXPECT_EQ(table.Revision, 3);
    EXPECT_EQ(table.Entries.Get(Close), "Zuäck");
}

TEST(LocalizationDataOld, IsReadFromWhatWasKept)
{
    auto table = Data::LocalizationDataOld::Read(
        R"({"version_data":"7","revision":3,"languageCode":"de","keys":[124,128,130],"values":["Schließen","Kampf"]})");
    EXPECT_EQ(table.version_data + "." + std::to_string(table.revision) + "." + table.languageCode, "7.3.de");
    // Keys and values are two lists matched by position, so 130, the third key, finds no partner
    // and is left out.
    EXPECT_EQ(table.texts, (std::map<int, std::string>{{124, "Schließen"}, {128, "Kampf"}})) << "the last key has no text";
    // Unreadable text gives an empty record and no exception.
    EXPECT_TRUE(Data::LocalizationDataOld::Read("torn").texts.empty());
}
