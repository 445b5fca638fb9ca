#include "tools/content/XMLRemaper.h"
#include "tools/content/Csv.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <sstream>

using namespace ThornwakeIsland::Tools;

namespace
{

std::string Written(const pugi::xml_node& node)
{
    std::ostringstream text;
    node.print(text, "", pugi::format_raw);
    return text.str();
}

const XMLRemaper::Sheet& SheetOf(const std::string& name)
{
    return *std::ranges::find(XMLRemaper::Sheets(), name, &XMLRemaper::Sheet::Name);
}

}

struct DurationCase
{
    const char* Before;
    const char* Seconds;
    const char* After;
    const char* ReadBack;
};

TEST(XMLRemaper, KeepsDurationsInSeconds)
{
    for (const DurationCase& c : {
             DurationCase{"<duration hours='2' minutes='30'/>", "90061", "<duration seconds=\"1\" minutes=\"1\" hours=\"1\" days=\"1\"/>",
                          "90061"},
             DurationCase{"<duration/>", "3600", "<duration hours=\"1\"/>", "3600"},
             DurationCase{"<duration seconds='9'/>", "0", "<duration/>", ""},
             DurationCase{"<duration seconds='9'/>", "", "", ""},
         })
    {
        pugi::xml_document document;
        document.load_string(c.Before);
        XMLRemaper::SetValueDuration(document.first_child(), c.Seconds);
        EXPECT_EQ(Written(document), c.After);
        EXPECT_EQ(XMLRemaper::GetValueDuration(document.first_child()), c.ReadBack);
    }
}

TEST(XMLRemaper, ExtractsAndAssemblesRows)
{
    const std::string shop =
        "<content><shop><shopItem id=\"a\" type=\"Part\"><cost id=\"gem\" value=\"50\"><itemModifier id=\"gem\" current=\"-50\"/></cost>"
        "<gain id=\"bell\" value=\"1\"><itemModifier id=\"bell\" current=\"1\"/></gain></shopItem><shopItem id=\"b\" "
        "type=\"Part\"/></shop></content>";
    pugi::xml_document document;
    document.load_string(shop.c_str());
    std::vector<XMLRemaper::Row> rows = XMLRemaper::Extract(SheetOf("Shop"), document);
    ASSERT_EQ(rows.size(), 2u);
    EXPECT_EQ(rows[0], (XMLRemaper::Row{"\"a\"", "\"Part\"", "\"gem\"", "-50", "\"bell\"", "1"}));
    EXPECT_EQ(rows[1], (XMLRemaper::Row{"\"b\"", "\"Part\"", "", "", "", ""}));

    // The price stands twice, and both change.
    XMLRemaper::Assemble(SheetOf("Shop"), document, {{"a", "Part", "gem", "-60", "bell", "1"}});
    std::string dearer = shop;
    dearer.replace(dearer.find("\"50\""), 4, "\"60\"");
    dearer.replace(dearer.find("\"-50\""), 5, "\"-60\"");
    EXPECT_EQ(Written(document), dearer);

    XMLRemaper::Assemble(SheetOf("Shop"), document, {{"b", "Key", "", "", "", ""}}, true);
    EXPECT_EQ(Written(document), "<content><shop><shopItem id=\"b\" type=\"Key\"/></shop></content>");
}

TEST(XMLRemaper, LeavesTheDocumentAsItIsWhenNothingChanged)
{
    pugi::xml_document document, before;
    ASSERT_TRUE(document.load_file("assets/content/first/data.xml", pugi::parse_full | pugi::parse_ws_pcdata));
    before.reset(document);
    for (const XMLRemaper::Sheet& sheet : XMLRemaper::Sheets())
    {
        std::string text;
        for (const XMLRemaper::Row& row : XMLRemaper::Extract(sheet, document))
            for (size_t i = 0; i < row.size(); ++i) text += row[i] + (i + 1 < row.size() ? "," : "\n");
        XMLRemaper::Assemble(sheet, document, ReadCsv(text));
    }
    EXPECT_EQ(Written(document), Written(before));
}

TEST(XMLRemaper, RefusesDamagedSheets)
{
    pugi::xml_document document;
    document.load_string("<forageLocations><forage id='a'><duration/></forage></forageLocations>");
    EXPECT_THROW(XMLRemaper::Assemble(SheetOf("Forage"), document, {{"a", "1", "soon", "", ""}}), std::invalid_argument);
    EXPECT_THROW(XMLRemaper::Assemble(SheetOf("Forage"), document, {{"a", "1"}}), std::invalid_argument);
    EXPECT_THROW(ReadCsv("a,\"b\n"), std::invalid_argument);
    EXPECT_EQ(ReadCsv("a,\"say \"\"b\"\", c\"\r\nd,\n"), (std::vector<XMLRemaper::Row>{{"a", "say \"b\", c"}, {"d", ""}}));
}

struct ChangeCase
{
    const char* Before;
    const char* Now;
    bool IsChange;
};

TEST(XMLRemaper, TellsAChangeFromAnotherSpelling)
{
    for (const ChangeCase& c : {ChangeCase{"5", "5.0", false}, ChangeCase{"2000000000", "2000000001", true},
                                ChangeCase{"0.1", "0.10", false}, ChangeCase{"0.1", "0.11", true}, ChangeCase{"hut", "hat", true}})
        EXPECT_EQ(XMLRemaper::CheckForChange(c.Before, c.Now), c.IsChange) << c.Before << " " << c.Now;
}

TEST(XMLRemaper, SortsSectionsAndBringsOverrides)
{
    pugi::xml_document source, target;
    source.load_string("<content><items/><people/><shop/></content>");
    target.load_string("<content version=\"40\"><shop/><new/><items/></content>");
    XMLRemaper::Sort(source, target);
    XMLRemaper::AssembleOverrides(target, {{"RUSH", "TRUE", "5"}});
    XMLRemaper::AssembleOverrides(target, {{"RUSH", "TRUE", "6"}});
    EXPECT_EQ(
        Written(target),
        "<content version=\"40\"><new/><items/><shop/><overrides><override name=\"RUSH\" use=\"true\" value=\"6\"/></overrides></content>");
}
