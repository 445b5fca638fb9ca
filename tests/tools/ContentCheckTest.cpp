#include "engine/device/Web.h"
#include "tools/content/Content.h"
#include "tools/content/UrlSourceData.h"

#include <gtest/gtest.h>

using namespace ThornwakeIsland::Tools;

namespace
{

// An island of one beach, one fire and two castaways on which nothing is wrong.
const std::string Data = R"(<content version="40" revision="1">
<init><unlock><one id="person_ada"/></unlock></init>
<items><resources>
<resource id="resource_wood"><amount max="120"/><descriptionInfo><title i18n="1">Wood</title></descriptionInfo></resource>
</resources><parts>
<part id="part_bell"><amount max="9"/></part>
</parts><buffs><buff id="buff_soup"><amount max="1"/></buff></buffs></items>
<people>
<person id="person_ada"><energy current="9" max="9"/><skill type="explore" current="2" max="8"/><equipment useTool="true" useHat="false"/><vanilla/></person>
<person id="person_bo"><energy current="9" max="9"/></person>
</people>
<locations><exploreLocations>
<explore id="explore_beach"><discover><amount max="6"/><duration seconds="10"/></discover>
 <search><duration minutes="5"/><parts><itemAmount id="part_bell" current="1" chance="0.5"/></parts></search></explore></exploreLocations><forageLocations><forage id="forage_soup"><gain><itemAmount id="buff_soup" current="1"/></gain></forage></forageLocations><buildLocations>
<build id="build_fire"><tier id="house" level="1" category="Utility" order="0" visible="true"/><amount max="4"/><duration seconds="5"/>
 <cost><itemAmount id="resource_wood" max="20"/></cost></build>
</buildLocations></locations>
<wants>
<want id="want_found"><trigger><one id="explore_beach"/></trigger><check><locationProgress more="0.5"><one id="explore_beach"/></locationProgress></check>
 <gain><story id="story_crab"/><itemModifier id="resource_wood" current="5"/></gain></want>
<want id="want_lit"><trigger><one id="build_fire"/></trigger><check/><gain><unlock><one id="person_bo"/></unlock></gain></want>
</wants>
<shop>
<shopItem id="shop_bell" type="Part"><cost id="resource_wood" value="9"><itemModifier id="resource_wood" current="-9"/></cost><gain id="part_bell" value="1"><itemModifier id="part_bell" current="1"/></gain></shopItem>
</shop>
</content>)";

const std::string Stories = R"(<stories>
<story id="story_crab"><description i18n="2"/>
 <choice><title i18n="1"/><fight id="crab_fight">
  <enemy id="person_bo"><power value="0.3" hits="1"/><toughness value="0.4" hits="1"/></enemy>
  <choice><title i18n="1"/><continue/></choice><choice><title i18n="1"/><escape/></choice>
  <win><story><choice><title i18n="1"/></choice></story></win><lose><story><choice><title i18n="1"/><shortcut id="story_crab"/></choice></story></lose>
 </fight></choice>
</story>
</stories>)";

const std::string Map = R"(<map>
<objectgroup name="fixedSlots"><object name="explore_beach" x="100" y="100"/></objectgroup>
<objectgroup name="dynamicSlots"><object x="150" y="100"/><object x="50" y="100"/><object x="100" y="150"/></objectgroup>
</map>)";

const std::string Camp = R"(<camp><object name="build_fire" x="0" y="0" width="32" height="32"/></camp>)";

const std::string Notes = R"(<garden><popups>
<popup id="welcome"><text i18n="1"/><image>card</image><chain>ROSE</chain><buttonStory i18n="1" value="story_crab"/></popup>
<popup id="help"><title i18n="1"/></popup>
</popups></garden>)";

const std::string Texts = "id\ttext\n1\tWood\n2\tA crab. It wants {wood} wood.\n";

// What is found wrong when one piece of the documents is written otherwise.
std::string FindingsWith(const std::string& piece, const std::string& instead)
{
    Findings findings;
    int places = 0;
    auto changed = [&](std::string text)
    {
        if (size_t at = text.find(piece); at != text.npos) ++places, text.replace(at, piece.size(), instead);
        return text;
    };
    Content content({{"data", changed(Data)},
                     {"stories", changed(Stories)},
                     {"map", changed(Map)},
                     {"camp", changed(Camp)},
                     {"popups", changed(Notes)}},
                    findings);
    if (findings.Errors.empty()) CheckContent(content, TextTable::Read("en", {{"texts.en.tsv", Texts}}, findings));
    EXPECT_EQ(places, 1) << piece;
    std::string all;
    for (const std::string& error : findings.Errors) all += (all.empty() ? "" : "\n") + error;
    return all;
}

}

struct Mistake
{
    const char* Piece;
    const char* Instead;
    const char* Message;
};

TEST(ContentCheck, NamesFileLineElementAndId)
{
    for (const Mistake& c : {
             Mistake{"<wants>", "<wants>", ""},
             // words
             Mistake{"<people>", "<people>\n\n<people>", "data:28: Start-end tags mismatch"},
             Mistake{"<vanilla/>", "<vanila/>", "data:9: <vanila> of person_ada: unknown element in <person>"},
             Mistake{"minutes=\"5\"", "minute=\"5\"", "data:14: <duration> of explore_beach: unknown attribute minute"},
             Mistake{"<check/>", "<check><chance equal=\"0.5\" less=\"1\"/></check>",
                     "data:21: <chance> of want_lit: unknown attribute equal"},
             Mistake{" max=\"20\"", "", "data:16: <itemAmount> of build_fire: the attribute max is missing"},
             Mistake{"chance=\"0.5\"", "chance=\"0,5\"",
                     "data:14: <itemAmount> of explore_beach: chance=\"0,5\" has a comma; decimals stand behind a point"},
             Mistake{"\"Utility\"", "\"Useful\"",
                     "data:15: <tier> of build_fire: category=\"Useful\" is none of Labor, Skill, Utility, Special, Tool, Consume, Pearls, "
                     "Heal, Convert, Hat, HuntBig, HuntSmall, Collection, PirateBig, PirateSmall, FlagCollection, Flag"},
             Mistake{"i18n=\"2\"", "i18n=\"3\"", "stories:2: <description> of story_crab: i18n=\"3\" is no text of the English table"},
             Mistake{"<title i18n=\"1\"/><fight", "<title i18n=\"2\"/><fight",
                     "stories:3: <title> of story_crab: i18n=\"2\" has an {icon}, which a button shows as it is written"},
             Mistake{"more=\"0.5\"", "more=\"40\"",
                     "data:19: <locationProgress> of want_found: more=\"40\" is no part of a whole: 40 % are 0.4"},
             Mistake{"<amount max=\"6\"/>", "<amount max=\"-30\"/>", "data:13: <amount> of explore_beach: max=\"-30\" must be more than 0"},
             Mistake{"<check/>", "<check><locationForaged><one id=\"build_fire\"/></locationForaged></check>",
                     "data:21: <one> of want_lit: picks a build, which means nothing to <locationForaged>"},
             Mistake{"<check/>", "<check><personDead><all id=\"resource\"/></personDead></check>",
                     "data:21: <all> of want_lit: picks a resource, which means nothing to <personDead>"},
             Mistake{"<unlock><one id=\"person_bo\"/></unlock>", "<unlok><one id=\"person_bo\"/></unlok>",
                     "data:21: <unlok> of want_lit: unknown element in <gain>"},
             Mistake{"<unlock><one id=\"person_bo\"/></unlock>", "<gardenReward type=\"bom\" amount=\"1\"/>",
                     "data:21: <gardenReward> of want_lit: type=\"bom\" is none of bomb, moves, discard"},
             Mistake{"<unlock><one id=\"person_bo\"/></unlock>", "<cap id=\"resource_wood\" max=\"percentMax\"/>",
                     "data:21: <cap> of want_lit: max=\"percentMax\" needs the attribute percentMax"},
             // names
             Mistake{"<story id=\"story_crab\"/>", "<story id=\"story_carb\"/>",
                     "data:20: <story> of want_found: id=\"story_carb\" is no story"},
             Mistake{"id=\"person_bo\"><energy", "id=\"person_ada\"><energy",
                     "data:10: <person> of person_ada: the id person_ada stands in data:9 already"},
             Mistake{"<one id=\"person_bo\"/>", "<one id=\"person_bob\"/>", "data:21: <one> of want_lit: id=\"person_bob\" names nothing"},
             Mistake{"<one id=\"person_ada\"/>", "<one id=\"story_crab\"/>", "data:2: <one>: id=\"story_crab\" names nothing"},
             Mistake{"<trigger><one id=\"build_fire\"/>", "<trigger><one id=\"resource_late\"/>",
                     "data:21: <one> of want_lit: id=\"resource_late\" names nothing"},
             // objects
             Mistake{"current=\"2\" max=\"8\"", "current=\"8\" max=\"8\"",
                     "data:9: <skill> of person_ada: no room to grow: start at a third of the maximum"},
             Mistake{"chance=\"0.5\"/>", "chance=\"0.5\"/><itemAmount id=\"part_bell\" current=\"1\" chance=\"0.6\"/>",
                     "data:14: <parts> of explore_beach: the chances add up to more than 1"},
             Mistake{"<gain id=\"part_bell\"", "<gain id=\"resource_wood\"",
                     "data:14: <itemAmount> of explore_beach: the shop doesn't sell part_bell, so there is no price for it"},
             Mistake{"current=\"-9\"", "current=\"9\"",
                     "data:24: <itemModifier> of shop_bell: a price is taken away: write it with a minus\ndata:24: <cost> of shop_bell: "
                     "value is not what <itemModifier> takes"},
             Mistake{"max=\"20\"/></cost>", "max=\"121\"/></cost>",
                     "data:16: <itemAmount> of build_fire: nobody can ever own more than 120"},
             Mistake{"<win><story>",
                     "<win><story><choice><title i18n=\"1\"/><cost><itemModifier id=\"resource_wood\" current=\"-200\"/></cost>"
                     "<gain><cap max=\"300\"><all id=\"resource\"/></cap></gain></choice>",
                     ""},
             Mistake{"value=\"9\"", "value=\"8\"", "data:24: <cost> of shop_bell: value is not what <itemModifier> takes"},
             Mistake{"<cost id=\"resource_wood\" value=\"9\"><itemModifier id=\"resource_wood\"",
                     "<cost id=\"part_bell\" value=\"9\"><itemModifier id=\"part_bell\"",
                     "data:24: <itemModifier> of shop_bell: a part must not cost parts: whoever lacks those would get it for nothing"},
             Mistake{"<unlock><one id=\"person_bo\"/></unlock>", "<upgrade from=\"person_bo\" to=\"build_fire\"/>",
                     "data:21: <upgrade> of want_lit: does nothing: only a building, a workshop or a person becomes another one"},
             // wants
             Mistake{"<check/>", "<check><chance less=\"0.2\" more=\"0.4\"/></check>",
                     "data:21: <chance> of want_lit: never passes: less is the upper bound, more the lower one"},
             Mistake{"<check/><gain><unlock><one id=\"person_bo\"/></unlock></gain>",
                     "<gain><unlock><one id=\"person_bo\"/></unlock></gain><check/>",
                     "data:21: <want> of want_lit: <check> must stand before <gain>"},
             Mistake{
                 "<unlock><one id=\"person_bo\"/></unlock>", "<energyModifier current=\"-5\"><one id=\"person_bo\"/></energyModifier>",
                 "data:21: <energyModifier> of want_lit: takes energy while the work still holds its people; let a story's answer take it"},
             Mistake{"<unlock><one id=\"person_bo\"/></unlock>",
                     "<select num=\"1\"><skillModifier type=\"fight\" current=\"1\" selectChance=\"2\"><all "
                     "id=\"person\"/></skillModifier></select>",
                     "data:21: <skillModifier> of want_lit: a bonus that a building gives must not stand inside <select>"},
             Mistake{"<unlock><one id=\"person_bo\"/></unlock>", "<unlock/>",
                     "data:21: <unlock> of want_lit: picks nothing: put <one id=\"…\"/> inside"},
             Mistake{"<check/>", "<check><unsealed><one id=\"forage_soup\"/></unsealed></check>",
                     "data:21: <one> of want_lit: is gone once it is eaten: give a key with the meal, and ask for that"},
             Mistake{" more=\"0.5\"", "", "data:19: <locationProgress> of want_found: needs less, more or both"},
             Mistake{"<want id=\"want_lit\"", "<want id=\"want_lit\" count=\"3\"",
                     "data:21: <want> of want_lit: count=\"3\" is not possible: a want fires once, or is \"infinite\""},
             Mistake{"<check/><gain><unlock><one id=\"person_bo\"/></unlock></gain>",
                     "<check/><gain><cap max=\"99\"><all id=\"resource\"/></cap></gain>",
                     "data:21: <cap> of want_lit: a storehouse of this level has room for 240"},
             Mistake{"<want id=\"want_lit\"", "<want id=\"want_lit\" event=\"easter\"",
                     "data:21: <want> of want_lit: event=\"easter\" is none of halloween_graveyard, halloween_timber, halloween_columns, "
                     "halloween_rematch, halloween_ritual"},
             Mistake{
                 "</wants>",
                 "<want id=\"want_again\" event=\"halloween_timber\"><trigger><one id=\"explore_beach\"/></trigger><check/><gain/></want>"
                 "</wants>",
                 "data:19: <want> of want_found: would be told only once, and what stands beside it again and again: mark it with "
                 "event=\"halloween_timber\""},
             // stories
             Mistake{"<story id=\"story_crab\"><description", "<story id=\"story_crab\" event=\"easter\"><description",
                     "stories:2: <story> of story_crab: event=\"easter\" is none of damsel"},
             Mistake{"</fight></choice>", "</fight><cost><itemModifier id=\"resource_wood\" current=\"-5\"/></cost></choice>",
                     "stories:2: <story> of story_crab: the page that begins here needs an answer without a price"},
             Mistake{"<shortcut id=\"story_crab\"/>", "<shortcut id=\"story_carb\"/>",
                     "stories:6: <shortcut> of story_crab: this story has no part story_carb"},
             Mistake{"<choice><title i18n=\"1\"/><escape/></choice>", "",
                     "stories:3: <fight> of story_crab: needs a <choice> with <escape/>, or nobody can leave"},
             Mistake{"<unlock><one id=\"person_ada\"/></unlock>", "<story id=\"story_crab\"/>",
                     "data:2: <story>: there is a fight in it, so it must begin at a place where people work"},
             Mistake{"<power value=\"0.3\" hits=\"1\"/>", "<power max=\"30\" current=\"30\"/>", ""},
             Mistake{"<power value=\"0.3\" hits=\"1\"/>", "<power max=\"30\"/>",
                     "stories:4: <power> of story_crab: needs value and hits, or max and current"},
             Mistake{"<shortcut id=\"story_crab\"/>", "<shortcut id=\"story_crab\"/><meta/>",
                     "stories:6: <meta> of story_crab: needs a key: the game fills in only those of templates"},
             // map and camp
             Mistake{"<object x=\"100\" y=\"150\"/>", "<object x=\"300\" y=\"150\"/>",
                     "map:2: <object>: explore_beach needs three free spots (dynamicSlots) nearer than 100"},
             Mistake{"x=\"0\" y=\"0\"", "x=\"300\" y=\"0\"", "camp:1: <object>: lies outside the camp, which is 320 by 416"},
             Mistake{"<camp><object name=\"build_fire\" x=\"0\" y=\"0\" width=\"32\" height=\"32\"/>", "<camp>",
                     "data:15: <build> of build_fire: is visible, but has no plot in the camp"},
             // notes of the gardens
             Mistake{"<title i18n=\"1\"/></popup>", "<titel i18n=\"1\"/></popup>", "popups:3: <titel> of help: unknown element in <popup>"},
             Mistake{"<chain>ROSE", "<chain>RSOE", "popups:2: <chain> of welcome: \"RSOE\" grows in no garden of this season"},
             Mistake{"<image>card</image>", "<image/>", "popups:2: <image> of welcome: \"\" is empty"},
             Mistake{"value=\"story_crab\"", "value=\"story_carb\"",
                     "popups:2: <buttonStory> of welcome: value=\"story_carb\" is no story"},
             Mistake{"<popup id=\"help\"", "<popup id=\"welcome\"", "popups:3: <popup> of welcome: there is another note of this name"},
         })
        EXPECT_EQ(FindingsWith(c.Piece, c.Instead), c.Message) << c.Piece;
}

// What a later subject brings may be named by an earlier one, and each finding names the file that it stands in.
TEST(ContentCheck, JoinsTheSubjects)
{
    std::string part = "<part id=\"part_bell\"><amount max=\"9\"/></part>\n";
    std::string data = Data;
    data.erase(data.find(part), part.size());
    for (const char* mistake : {"", "<amont/>"})
    {
        Findings findings;
        std::string more = "<content version=\"41\" revision=\"2\">\n<items><parts>\n" + part + "</parts></items><people>" + mistake +
                           "</people></content>";
        Content content({{"first/data.xml", data}, {"first/stories.xml", Stories}, {"post/data.xml", more}, {"map", Map}, {"camp", Camp}},
                        findings);
        CheckContent(content, TextTable::Read("en", {{"texts.en.tsv", Texts}}, findings));
        std::vector<std::string> expected;
        if (*mistake) expected = {"post/data.xml:4: <amont>: unknown element in <people>"};
        EXPECT_EQ(findings.Errors, expected);
        EXPECT_EQ(content.Data.document_element().attribute("version").as_int(), 41);
    }
}

TEST(ContentCheck, MissesTheMarkOfOneStoryBesideAnother)
{
    for (const char* mark : {"", " event=\"damsel\""})
    {
        Findings findings;
        std::string told =
            "<content version=\"40\" revision=\"1\"><wants><want id=\"want_birds\"><trigger><one id=\"build_fire\"/></trigger>"
            "<check/><gain><story id=\"story_gull\"/><story id=\"story_tern\"/></gain></want></wants></content>";
        std::string page = "<choice><title i18n=\"1\"/></choice></story>", gull = "<story id=\"story_gull\" event=\"damsel\">" + page;
        std::string birds = "<stories>" + gull + "<story id=\"story_tern\"" + mark + ">" + page + "</stories>";
        Content content(
            {{"data", Data}, {"stories", Stories}, {"isles/data.xml", told}, {"isles/stories.xml", birds}, {"map", Map}, {"camp", Camp}},
            findings);
        CheckContent(content, TextTable::Read("en", {{"texts.en.tsv", Texts}}, findings));
        std::vector<std::string> expected;
        if (!*mark)
            expected = {"isles/stories.xml:1: <story> of story_tern: would be told only once, and what stands beside it again and again: "
                        "mark it with event=\"damsel\""};
        EXPECT_EQ(findings.Errors, expected);
    }
}

// The stories come within the first document.
TEST(UrlSourceData, TakesOnlyWhatTheBuildWouldTake)
{
    std::string data = Data;
    data.insert(data.rfind("</content>"), Stories);
    std::map<std::string, std::string> server;
    Engine::Web::SetSource(
        [&](const Engine::WebRequest& request)
        {
            auto document = server.find(request.Url);
            return document == server.end() ? Engine::WebAnswer{404, "", ""} : Engine::WebAnswer{200, document->second, ""};
        });
    Findings none;
    TextTable english = TextTable::Read("en", {{"texts.en.tsv", Texts}}, none);
    auto load = [&](std::map<std::string, std::string> documents) -> std::string
    {
        server = std::move(documents);
        try
        {
            Compiled content = UrlSourceData{"data", "map", "camp"}.Load(english);
            return content.CookBookData.empty() || content.CookBookVersion.empty() ? "nothing" : "whole";
        }
        catch (const std::runtime_error& error)
        {
            return error.what();
        }
    };
    EXPECT_EQ(load({{"data", data}, {"map", Map}, {"camp", Camp}}), "whole");
    EXPECT_EQ(load({{"data", data}, {"camp", Camp}}), "map isn't there: 404");
    EXPECT_EQ(load({{"data", data}, {"map", Map}, {"camp", ""}}), "camp isn't there: 200");
    EXPECT_NE(load({{"data", data}, {"map", Map}, {"camp", "<camp"}}), "whole");
    data.replace(data.find("story_crab"), 10, "story_frog");
    EXPECT_NE(load({{"data", data}, {"map", Map}, {"camp", Camp}}).find("story_frog"), std::string::npos);
    Engine::Web::SetSource(nullptr);
}
