#include "content/language/Localization.h"
#include "engine/input/ScrollView.h"
#include "engine/letters/Label.h"
#include "garden/OpenGarden.h"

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
                for (size_t page = 0; page < popup.content.size() && note.HasContent(); ++page)
                {
                    open.stage.Run(0.1);
                    EXPECT_EQ(Faults(note), "") << id << ", " << language.Code;
                    if (id != "help") EXPECT_LE(note.popupScrollRect->Content->Size().Y, note.popupScrollRect->Object->Size().Y + 1) << id;
                    note.OnOkClick();
                    open.stage.Run(0.7);
                }
            }
        }
    }
    Localization::SetLanguage("en");
}

}
