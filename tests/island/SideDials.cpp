#include "island/SideDials.h"

#include "content/language/Localization.h"
#include "engine/draw/Camera.h"
#include "engine/draw/pictures/Assets.h"
#include "engine/letters/Label.h"
#include "scenes/Subjects.h"
#include "scenes/island/Canvases.h"
#include "scenes/templates/Stats.h"
#include "scenes/templates/Widgets.h"
#include "ui/dialogs/GameNavigation.h"
#include "ui/views/GameMember.h"

namespace ThornwakeIsland
{

using namespace Engine;

SideDials::SideDials()
{
    RegisterTemplates();
    stage.Add("island",
              [](Node& root)
              {
                  Camera& camera = root.AddChild("camera").Add<Camera>();
                  IslandScreen::AddSides(root, {.Main = &camera, .Map = nullptr, .Build = nullptr});
              });
    forage = GameMember::Find<ForageDialView>();
    labor = GameMember::Find<LaborDialView>();
    forage->Init();
    labor->Init();
}

SideDials::~SideDials()
{
    forage->Unload();
    labor->Unload();
    GameNavigation::Destroy();
}

void SideDials::Begin(const std::string& elements)
{
    forage->Unload();
    labor->Unload();
    Quit();
    Open(Compile(elements + "<init><unlock><all id='forage'/><all id='labor'/><all id='person'/></unlock></init>"));
    Data::Collection::AddIcons();
    forage->Load();
    labor->Load();
    Look();
}

void SideDials::Look()
{
    stage.Run(2);
}

// All that players can read at the edges of the screen, with the island that ships.
TEST_F(SideDials, HandlesHaveRoomForTheirWordsInEveryLanguage)
{
    Play("<unlock><all id='forage'/><all id='labor'/></unlock>");
    forage->Load();
    labor->Load();
    Look();
    std::string faults;
    auto check = [&](const Node& handle)
    {
        stage.Run(0.1);
        for (const Label* label : handle.AllBelow<Label>())
            if (!label->Fits()) faults += Localization::CurrentCode() + ": " + label->Plain() + "\n";
    };
    for (const Localization::Language& language : Localization::Languages)
    {
        if (Assets::Path("localization/lang_" + std::string(language.Code)).empty()) continue; // nobody has written it yet
        Localization::SetLanguage(language.Code);
        for (Data::Forage* spot : Data::Collection::GetGroup<Data::Forage>("forage"))
        {
            forage->Focus(spot);
            check(*forage->HandleView()->Object->Parent());
        }
        for (Data::Labor* place : Data::Collection::GetGroup<Data::Labor>("labor"))
        {
            labor->Focus(place);
            check(*labor->HandleView()->Object->Parent());
        }
    }
    Localization::SetLanguage("en");
    EXPECT_EQ(faults, "");
}

}
