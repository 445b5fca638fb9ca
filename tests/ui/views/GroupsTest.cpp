#include "content/records/places/Forage.h"
#include "engine/core/Stage.h"
#include "support/Island.h"
#include "ui/views/BasicGroupView.h"
#include "ui/views/ContainerView.h"

#include <gmock/gmock.h>

using namespace Engine;
using testing::ElementsAre;

namespace ThornwakeIsland
{

namespace
{

class PlaceCard : public ContainerView<Data::Forage>
{
public:
    int drawn = 0;
    void Refresh() override { ++drawn; }
    void Clear() override { drawn = 0; }
};

// Shows the places that are open.
class Places : public BasicGroupView<Data::Forage, PlaceCard>
{
public:
    int evaluations = 0;

    void OnStateChange() override
    {
        ++evaluations;
        BasicGroupView::OnStateChange();
    }
    bool VisibiltyChecker(Data::Forage* place) override { return !Logic::LockExtension::IsLocked(place); }

    std::vector<std::string> Shown() const
    {
        std::vector<std::string> ids;
        for (PlaceCard* card : viewList) ids.push_back(card->Object->IsShown() ? card->Model()->Id.Value() : "hidden");
        return ids;
    }
};

}

class Groups : public Island
{
protected:
    static void SetUpTestSuite()
    {
        Pool::Named("views").Register("PlaceCard", [](Node& node) { node.Add<PlaceCard>(); });
    }

    Groups()
    {
        Start(content);
        stage.Add("group",
                  [&](Node& node)
                  {
                      group = &node.Add<Places>();
                      group->containerTransform = &node.AddChild("cards");
                      group->groupId = "forage";
                      group->groupViewName = "PlaceCard";
                  });
        group->Init();
        Play("<unlock><one id='beach'/></unlock><unlock><one id='reef'/></unlock>");
        group->Load();
        stage.Step();
    }

    static Data::Forage* Place(const char* id) { return Data::Collection::GetObject<Data::Forage>(id); }

    std::string content = Compile("<forage id='beach'/><forage id='cave'/><forage id='reef'/>");
    Stage stage;
    Places* group = nullptr;
};

TEST_F(Groups, LookAtEverythingOnceHoweverOftenTheyAreAsked)
{
    EXPECT_THAT(group->Shown(), ElementsAre("beach", "reef"));
    EXPECT_EQ(group->evaluations, 1);
    for (int i = 0; i < 100; ++i) group->Refresh();
    EXPECT_EQ(group->evaluations, 1);
    stage.Run(0.1);
    EXPECT_EQ(group->evaluations, 2);
}

TEST_F(Groups, HideCardsOfLockedPlacesAndPutThemLastWhenTheyOpenAgain)
{
    PlaceCard* beach = group->Get(Place("beach"));
    Play("<lock><one id='beach'/></lock><unlock><one id='cave'/></unlock>");
    group->Refresh();
    stage.Step();
    EXPECT_THAT(group->Shown(), ElementsAre("reef", "cave"));
    EXPECT_EQ(group->Get(Place("beach")), beach);

    Play("<unlock><one id='beach'/></unlock>");
    group->Refresh();
    stage.Step();
    EXPECT_THAT(group->Shown(), ElementsAre("reef", "cave", "beach"));
}

TEST_F(Groups, GiveTheCardsOfSealedPlacesBack)
{
    PlaceCard* reef = group->Get(Place("reef"));
    group->Select(reef);
    Place("reef")->Lock = New<Data::Lock>();
    group->Refresh();
    stage.Step();
    EXPECT_THAT(group->Shown(), ElementsAre("beach"));
    EXPECT_EQ(group->CurrentView(), nullptr);
    EXPECT_FALSE(Pool::Named("views").IsSpawned(reef->Object));
    EXPECT_EQ(reef->Model(), nullptr);
}

TEST_F(Groups, RememberWhatWasChosenOnlyInItsOwnGame)
{
    Place("reef")->IsNew = true;
    group->Select(Place("reef"));
    EXPECT_FALSE(Place("reef")->IsNew);
    group->Select(Place("reef"));
    EXPECT_THAT(stage.Sounds(), ElementsAre("select_item"));
    EXPECT_EQ(Data::Collection::GetSelected<Data::Forage>("forage"), Place("reef"));

    group->Unload();
    EXPECT_THAT(group->Shown(), ElementsAre());
    Start(content);
    group->Load();
    EXPECT_EQ(group->CurrentModel(), nullptr);

    group->groupId = "nobody has heard of it";
    group->Load();
    stage.Step();
    EXPECT_THAT(group->Shown(), ElementsAre());
}

}
