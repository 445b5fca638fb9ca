#include "tools/content/TextCheck.h"

#include <gmock/gmock.h>

using namespace ThornwakeIsland::Tools;

namespace
{

const std::string English =
    "id\ttext\nversion\t7\n# greetings\n1\tHello, {0}!\\nHow is the <b>soup</b>?\n2\tAmbrose\tsame\n3\tRow\n4\t{wood} <sprite name=geS>\n";

std::string Joined(const Findings& findings)
{
    std::string all;
    for (const std::string& error : findings.Errors) all += (all.empty() ? "" : "\n") + error;
    return all;
}

}

struct WrongLine
{
    const char* Line;
    const char* Message;
};

TEST(TextTable, RefusesLinesThatItCannotRead)
{
    for (const WrongLine& c : {
             WrongLine{"12\tFine\tsame", ""},
             WrongLine{"12 no tab", "a line is an id, a tab and the text"},
             WrongLine{"twelve\tText", "\"twelve\" is no text id"},
             WrongLine{"12\t", "text 12 is empty"},
             WrongLine{"3\tAgain", "text 3 stands in texts.en.tsv:6 already"},
             WrongLine{"12\tText\tsaem", "behind the text of 12 only \"same\" may stand"},
             WrongLine{"12\tTwo\\rlines", "a backslash is only written in \"\\n\""},
         })
    {
        Findings findings;
        TextTable::Read("en", {{"texts.en.tsv", English + c.Line + "\n"}}, findings);
        EXPECT_EQ(Joined(findings), *c.Message ? std::string("texts.en.tsv:8: ") + c.Message : "") << c.Line;
    }
}

TEST(TextCheck, FindsLettersAndMarksThatCannotBeShown)
{
    Letters latin("face round comfortaa/Comfortaa-Bold.ttf\nfont default round @=person\nfont ko other\n", "de");
    for (const WrongLine& c : {
             WrongLine{"Grüße – “so”", ""},
             WrongLine{"나무", "the font lacks \"나\" (U+B098)"},
             WrongLine{"broken \xC3(", "this is no UTF-8"},
             WrongLine{"<i><b>both</i></b> <color=#FFFFFF>x</color>", ""},
             WrongLine{"<b>open", "<b> is not closed"},
             WrongLine{"closed</b>", "</b> closes nothing"},
             WrongLine{"<bold>x</bold>", "<bold> is no mark"},
             WrongLine{"{0", "\"{0\" has no end"},
         })
    {
        Findings findings;
        CheckTexts(TextTable::Read("de", {{"texts.de.tsv", std::string("5\t") + c.Line}}, findings), latin, findings);
        EXPECT_EQ(Joined(findings), *c.Message ? std::string("texts.de.tsv:1: text 5: ") + c.Message : "") << c.Line;
    }
}

TEST(TextCheck, FindsWhatATranslationLost)
{
    Findings findings;
    TextTable english = TextTable::Read("en", {{"texts.en.tsv", English}}, findings);
    TextTable german =
        TextTable::Read("de", {{"texts.de.tsv", "1\tHallo!\\nWie ist die Suppe, {1}?\n2\tAmbrose\n3\tRow\n9\tZu viel\n"}}, findings);
    EXPECT_EQ(english.Version, "7");
    CheckTranslation(english, german, findings);
    EXPECT_EQ(Joined(findings), "texts.de.tsv:1: text 1 lost </b>\n"
                                "texts.de.tsv:1: text 1 lost <b>\n"
                                "texts.de.tsv:1: text 1 lost {0}\n"
                                "texts.de.tsv:1: text 1 has {1}, which the English one lacks\n"
                                "texts.de.tsv:3: text 3 is still the English one; if it must be, write \"same\" behind it\n"
                                "texts.de.tsv: text 4 is missing: {wood} <sprite name=geS>\n"
                                "texts.de.tsv:4: text 9 doesn't exist in English");

    Findings ofANewLanguage;
    CheckTranslation(english, TextTable::Read("nl", {}, ofANewLanguage), ofANewLanguage);
    EXPECT_THAT(ofANewLanguage.Errors, testing::Contains("texts.nl.tsv: text 2 is missing: Ambrose"));
}
