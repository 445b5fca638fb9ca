#include "scenes/templates/Widgets.h"
#include "content/records/Amount.h"
#include "content/records/game/Tutorial.h"
#include "content/records/places/Build.h"
#include "content/store/Collection.h"
#include "engine/core/Stage.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Graphic.h"
#include "engine/draw/clips/ClipPlayer.h"
#include "engine/input/Button.h"
#include "support/Island.h"
#include "ui/widgets/ButtonToggle.h"
#include "ui/widgets/CampViewReminderController.h"
#include "ui/widgets/Progress.h"

#include <gmock/gmock.h>

namespace ThornwakeIsland
{

using namespace Engine;
using testing::ElementsAre;

TEST(ButtonToggle, TellsOfEachChangeAndShowsIt)
{
    Stage stage;
    ButtonToggle* sound = nullptr;
    std::vector<bool> heard;
    stage.Add("settings", [&](Node& root) { sound = &AddSwitch(root, "sound", {}, {100, 30}); });
    sound->onValueChanged.Add(sound, [&](bool on) { heard.push_back(on); });
    sound->SetText("Sound on", "Sound off");
    EXPECT_EQ(stage.TextOf("sound"), "Sound off");

    stage.Tap(*sound->Object);
    sound->Set(true);
    stage.Run(0.2);
    EXPECT_EQ(stage.TextOf("sound"), "Sound on");
    EXPECT_EQ(sound->graphicOff->Color.A, 0);
    sound->Set(false, false);
    sound->Interactable = false;
    stage.Tap(*sound->Object);
    sound->OnSubmit();
    EXPECT_THAT(heard, ElementsAre(true));
    sound->Interactable = true;
    sound->OnSubmit(); // without a finger
    EXPECT_THAT(heard, ElementsAre(true, true));
    sound->Set(false, false);

    sound->toggleTransition = ButtonToggle::ToggleTransition::None;
    sound->Set(true, false);
    EXPECT_EQ(sound->graphic->Color.A, 1) << "at once";
}

TEST(ButtonToggle, StaysOnWhateverAClipMakesOfItsPicture)
{
    Stage stage;
    ButtonToggle* sound = nullptr;
    ClipPlayer* player = nullptr;
    std::vector<bool> heard;
    stage.Add("settings",
              [&](Node& root)
              {
                  player = &root.Add<ClipPlayer>();
                  sound = &AddSwitch(root, "sound", {}, {100, 30});
                  sound->graphic->Object->Name = "shown while on";
              });
    sound->Set(true);
    stage.Run(0.2);
    sound->onValueChanged.Add(sound, [&](bool on) { heard.push_back(on); });
    Clip::Make("gone", 0.05f).Alpha("sound/shown while on", {{0, 0}});
    player->Play("gone");
    EXPECT_THAT(heard, ElementsAre(true)) << "it may have looked as if it were off";
    stage.Run(0.3);
    EXPECT_TRUE(sound->isOn());
    EXPECT_EQ(sound->graphic->Color.A, 1);
}

TEST(Progress, IsSeenUntilTheSceneIsThere)
{
    Stage stage;
    Scenes::Register("Harbour", [](Scene& scene) { scene.Add("quay"); });
    Progress* bar = nullptr;
    stage.Add("loading",
              [&](Node& root)
              {
                  Node& strip = root.AddChild("strip");
                  strip.SetSize({200, 8});
                  bar = &root.Add<Progress>();
                  bar->target = &strip;
                  bar->camera = &root.AddChild("eye").Add<Camera>();
                  bar->camera->SetEnabled(false);
              });
    SceneLoad load = Scenes::Load("Harbour");
    load.SetMayActivate(false);
    Progress::instance->Animate(load);
    stage.Run(1);
    EXPECT_EQ(bar->target->Size(), Vec2(180, 8));
    EXPECT_TRUE(bar->camera->Enabled());

    load.SetMayActivate(true);
    stage.Run(0.1);
    EXPECT_EQ(bar->target->Size(), Vec2(200, 8));
    EXPECT_FALSE(bar->camera->Enabled());
}

class CampReminder : public Island
{
};

TEST_F(CampReminder, WaitsForTheFireAndTheEndOfTheTutorialAndStaysAwayFromTheCamp)
{
    Start(Compile("<build id='build_campfire'><amount max='1'/></build>"));
    Stage stage;
    CampViewReminderController* reminder = nullptr;
    stage.Add("island", [&](Node& root) { reminder = &AddCampReminder(root, {}); });
    auto isSeen = [&]
    {
        stage.Run(0.5);
        return reminder->graphic->Enabled() && reminder->graphic->Color.A == 1;
    };

    reminder->ShowReminder();
    EXPECT_FALSE(isSeen());
    EXPECT_FALSE(reminder->button->Interactable);
    Data::Collection::Tutorial()->Enabled = false;
    stage.Step();
    EXPECT_TRUE(reminder->button->Interactable);
    reminder->ShowReminder();
    EXPECT_FALSE(isSeen()) << "above empty sand";
    Data::Collection::GetObject<Data::Build>("build_campfire")->Amount->RawCurrent = 1;
    reminder->ShowReminder();
    EXPECT_TRUE(isSeen());

    reminder->MoveDown();
    reminder->ShowReminder();
    EXPECT_FALSE(isSeen());
    reminder->MoveUp();
    EXPECT_TRUE(isSeen());
}

}
