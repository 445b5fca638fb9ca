/*
 * Opens whole gardens to see what their notes show, and checks how plant names are read. Notes are
 * written as text, go through ReadPopups into the garden's popup, and the tests then walk the
 * nodes below it for shown labels, pictures and icons. One popup object serves note after note, so
 * a look finds what the last AddContent made of it.
 */
#include "content/language/Localization.h"
#include "engine/input/ScrollView.h"
#include "engine/letters/Label.h"
#include "garden/OpenGarden.h"
#include "garden/board/tiles/GardenTileIcon.h"

namespace ThornwakeIsland::Gardens
{

// What is wrong with the page that is open.
static std::string Faults(const GardenPopup& note)
{
    std::string faults;
    for (const Engine::Label* label : note.Object->AllBelow<Engine::Label>())
    {
        if (!label->Object->IsShown()) continue;
        if (label->Plain() == "NA") faults += "  a text is missing\n";
        if (!label->Fits()) faults += "  no room for \"" + label->Plain() + "\"\n";
    }
    return faults;
}

// Of two notes that differ in nothing but one word the second shows more, or asks for something else.
TEST(GardenNotes, ShowEachWordThatAuthorsWrite)
{
    OpenGarden open(Season::Summer, GardenSaveGame{.levelId = 23});
    const GardenPopup& note = *open.garden->popup;
    const std::string before = "<garden><popups><popup id='first'><text>Read me.</text>", after = "</popup></popups></garden>";
    // Gives the names of shown nodes and the plain words in one string. A word that brings neither
    // a node nor a text of its own gives the same as the bare note.
    auto look = [&](const std::string& more)
    {
        open.garden->popup->AddContent(ReadPopups(before + more + after).at("first"), nullptr, {});
        open.stage.Run(0.1);
        std::string seen;
        for (const Engine::Visual* one : note.Object->AllBelow<Engine::Visual>())
            if (one->Object->IsShown()) seen += one->Object->Name + ' ';
        for (const Engine::Label* label : note.Object->AllBelow<Engine::Label>())
            if (label->Object->IsShown()) seen += label->Plain() + ' ';
        return seen;
    };
    const std::string bare = look("");
    for (const NoteWord& word : NoteWords)
    {
        const std::string name = word.Name, types = word.Attributes;
        // The filling follows what the word's attributes mention: a plant needs the name of one, a
        // picture the name of an image, and the rest gets plain text. The plant is looked for
        // first.
        const char* inside = types.find("plant") != types.npos ? "ROSE" : types.find("picture") != types.npos ? "garden_back_0" : "Yes.";
        EXPECT_NE(look("<" + name + ">" + inside + "</" + name + ">"), bare) << name;
    }
}

// A rose that may be watered twice before it is watered on.
TEST(GardenNotes, TellAllThatAStageWants)
{
    OpenGarden open(Season::Summer, GardenSaveGame{.levelId = 23});
    auto hints = [&]
    {
        open.garden->popup->AddContent(
            ReadPopups("<garden><popups><popup id='first'><chain>ROSE</chain></popup></popups></garden>").at("first"), nullptr, {});
        open.stage.Run(0.1);
        return open.garden->popup->Object->AllBelow<GardenTileIcon>().size();
    };
    const size_t before = hints();
    std::vector<GardenStateTransition>& steps = open.garden->growth.GetChain(GardenAdditionType::ROSE)->states[0]->transitions;
    // The step is copied, changed and put in front, so the chain has both the old step and a
    // repeated one. The chain is held by reference, so the next AddContent meets the changed
    // growth and shows one icon more.
    GardenStateTransition again = steps[0];
    again.state = "R1";
    again.loopTrigger = 2;
    steps.insert(steps.begin(), again);
    EXPECT_EQ(hints(), before + 1);
}

TEST(GardenNotes, CloseByAButtonAmongTheirWords)
{
    OpenGarden open(Season::Summer, GardenSaveGame{.levelId = 23});
    int closed = 0;
    open.garden->popup->AddContent(
        ReadPopups("<garden><popups><popup id='first'><buttonOk>Enough</buttonOk></popup></popups></garden>").at("first"), nullptr,
        [&] { ++closed; });
    open.garden->popup->Show();
    open.stage.Run(1);
    open.stage.Tap(*open.stage.Find("note button"));
    open.stage.Run(1);
    EXPECT_EQ(closed, 1);
    EXPECT_FALSE(open.garden->popup->HasContent());
}

TEST(GardenNotes, HaveRoomForTheirWordsInEveryLanguage)
{
    for (Season season : {Season::Summer, Season::Winter})
    {
        GardenSaveGame last;
        last.season = season;
        last.levelId = season == Season::Summer ? 30 : 16;
        OpenGarden open(season, last);
        GardenPopup& note = *open.garden->popup;
        for (const Localization::Language& language : Localization::Languages)
        {
            Localization::SetLanguage(language.Code);
            for (const auto& [id, popup] : open.garden->model->popups)
            {
                open.garden->AddPopup(id);
                // Bounded by the number of pages, so a note that won't close can't keep the loop
                // going. HasContent ends it early once a click has closed the note.
                for (size_t page = 0; page < popup.content.size() && note.HasContent(); ++page)
                {
                    open.stage.Run(0.1);
                    EXPECT_EQ(Faults(note), "") << id << ", " << language.Code;
                    // Only the help may need scrolling. Elsewhere the words may be at most one
                    // unit higher than their window.
                    if (id != "help") EXPECT_LE(note.popupScrollRect->Content->Size().Y, note.popupScrollRect->Object->Size().Y + 1) << id;
                    note.OnOkClick();
                    open.stage.Run(0.7);
                }
            }
        }
    }
    // The language is set for the whole program, and later tests would otherwise read the last one
    // of the list.
    Localization::SetLanguage("en");
}

TEST(GardenNotes, NamePlantsAsAuthorsLike)
{
    // A plant is given by its name, in capitals or not, or by its number, 13 for the rose. A text
    // that merely begins with a number is neither.
    for (const char* rose : {"ROSE", "rose", "13"}) EXPECT_EQ(ReadType<GardenAdditionType>(Season::Summer, rose), GardenAdditionType::ROSE);
    EXPECT_FALSE(ReadType<GardenAdditionType>(Season::Summer, "3rose"));
    EXPECT_FALSE(ReadType<GardenAdditionType>(Season::Winter, "14")) << "no plant of this season";
}

TEST(GardenNotes, AreAsHighAsTheirAuthorWantsOrTheirWordsNeed)
{
    OpenGarden open(Season::Summer, GardenSaveGame{.levelId = 23});
    // The height is read without running the stage, so AddContent must have laid out the note by
    // the time it returns.
    auto height = [&](const std::string& least, int lines)
    {
        std::string note = "<garden><popups><popup id='first' height='" + least + "'>";
        for (int i = 0; i < lines; ++i) note += "<text>Read me.</text>";
        open.garden->popup->AddContent(ReadPopups(note + "</popup></popups></garden>").at("first"), nullptr, {});
        return open.garden->popup->Object->Size().Y;
    };
    EXPECT_EQ(height("200", 1), 200);
    EXPECT_GT(height("200", 12), 250);
    EXPECT_LT(height("9999", 1), 480) << "it stays on the screen";
}

}
