#include "content/records/Amount.h"
#include "content/records/items/Item.h"
#include "content/records/places/Forage.h"
#include "content/store/Collection.h"
#include "engine/core/Stage.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Image.h"
#include "engine/letters/Label.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/settings/GlobalSettings.h"
#include "scenes/Subjects.h"
#include "scenes/templates/Dialogs.h"
#include "scenes/templates/Stats.h"
#include "support/Castaways.h"
#include "ui/dialogs/ConfirmationView.h"
#include "ui/dials/DialHandles.h"
#include "ui/stats/PeopleStatView.h"
#include "ui/stats/RushStatView.h"
#include "ui/stats/TimeStatView.h"

using namespace Engine;

namespace ThornwakeIsland
{

namespace
{

class Handle : public HorizontalHandleView
{
public:
    void Init() override
    {
        HorizontalHandleView::Init();
        rushButton = mainStats->Add<RushStatView>();
    }
};

}

// The handle of a place where coal is gathered, as a player sees it.
class Handles : public Castaways
{
protected:
    Handles()
    {
        RegisterTemplates();
        Open(Shipped());
        stage.Add("game",
                  [this](Node& root)
                  {
                      root.AddChild("camera").Add<Camera>();
                      root.AddChild("handle", [this](Node& node) { Build(node); });
                      AddDialogs(root);
                  });
        handle->Init();
        Play("<unlock><one id='forage_seacoal'/></unlock>");
        place = Data::Collection::GetObject<Data::Forage>("forage_seacoal");
        handle->SetModel(place);
    }

    void Build(Node& node)
    {
        handle = &node.Add<Handle>();
        handle->statsContainer = &AddStats(node, {}, 60);
        handle->icon = &node.AddChild("icon").Add<Image>();
        handle->peopleView = &node.AddChild("badge").Add<PeopleStatView>();
        handle->peopleView->peopleText = &handle->peopleView->Object->Add<Label>();
    }

    void BeginWork()
    {
        ASSERT_TRUE(Send(Who("adam"), "forage_seacoal"));
        Tick();
        handle->Refresh();
        stage.Run(1);
    }

    static int Gems() { return int(Stock("resource_gem")); }

    Stage stage;
    Handle* handle = nullptr;
    Data::Forage* place = nullptr;
};

TEST_F(Handles, FinishTheWorkForGemsOnceHoweverOftenTheyAreTapped)
{
    EXPECT_FALSE(stage.Sees("rush"));
    BeginWork();
    EXPECT_TRUE(stage.Sees("rush"));
    int before = Gems(), price = std::stoi(stage.TextOf("rush"));
    stage.Tap(*stage.Find("rush"));
    stage.Tap(*stage.Find("rush"));
    EXPECT_EQ(Gems(), before - price);
    Tick();
    EXPECT_FALSE(Logic::LocationExtension::IsBusyWorking(place));
    stage.Run(1);
    EXPECT_FALSE(stage.Sees("rush"));
}

TEST_F(Handles, AskBeforeManyGemsGoAndThenOnlyIfTheWorkStillRuns)
{
    GlobalSettings::SetValue(GlobalSettings::RUSH_CONFIRM_THRESHOLD, 0);
    BeginWork();
    int before = Gems();
    stage.Tap(*stage.Find("rush"));
    stage.Run(1);
    ASSERT_TRUE(ConfirmationView::instance->IsVisible());
    EXPECT_EQ(Gems(), before);
    Logic::Work::Cancel(place);
    stage.Run(1);
    ConfirmationView::instance->OnClickOk();
    EXPECT_EQ(Gems(), before);
    GlobalSettings::Load();
}

TEST_F(Handles, GiveTheirClockAwayWithoutTheWordForWaiting)
{
    ASSERT_TRUE(Send(Who("adam"), "forage_seacoal"));
    Stats figures(&stage.Add("card", [](Node&) {}));
    auto* time = figures.Add<TimeStatView>();
    time->SetTime(place);
    std::string waiting = time->statText->Plain();
    figures.Clear();
    time = figures.Add<TimeStatView>();
    time->SetTime(TimeSpan::FromSeconds(30), TimeSpan::FromSeconds(60), false);
    EXPECT_NE(waiting, "00:30");
    EXPECT_EQ(time->statText->Plain(), "00:30");
}

TEST_F(Handles, CountWhoIsAtWorkAndShakeOffOthers)
{
    handle->Refresh();
    EXPECT_FALSE(handle->peopleView->Object->IsActive());
    BeginWork();
    EXPECT_TRUE(handle->peopleView->Object->IsActive());
    EXPECT_EQ(handle->peopleView->peopleText->Content(), "@x1");

    Vec2 home = handle->Object->Position();
    handle->BounceBack();
    stage.Run(0.1);
    handle->BounceBack();
    stage.Run(0.05);
    EXPECT_NE(handle->Object->Position(), home);
    stage.Run(1);
    EXPECT_EQ(handle->Object->Position(), home);
}

}
