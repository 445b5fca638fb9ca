#include "content/records/places/Forage.h"
#include "engine/core/Stage.h"
#include "support/Island.h"
#include "ui/views/BasicGridView.h"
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

// A row of cards as wide as the grid, or closer together.
TEST(Grid, SpreadsItsEntriesOverItsWidth)
{
    struct Ticket : BasicView
    {
        int cleared = 0;
        void Clear() override { ++cleared; }
    };
    Pool::Named("views").Register("Ticket", [](Node& node) { node.Add<Ticket>(); });
    Stage stage;
    BasicGridView<Ticket>* grid = nullptr;
    stage.Add("grid",
              [&](Node& node)
              {
                  grid = &node.Add<BasicGridView<Ticket>>();
                  grid->gridLayout = &node.Add<GridLayout>();
                  grid->itemName = "Ticket";
                  grid->calculateSpacing = true;
              });
    struct Case
    {
        float Width, Cell;
        int Items;
        float Spacing;
    };
    for (const Case& c : {Case{200, 60, 5, -25}, {205, 60, 4, -12}, {200, 50, 3, 3}, {100, 50, 1, 3}, {50, 50, 1, -200}})
    {
        grid->Object->SetSize({c.Width, 20});
        grid->gridLayout->CellSize = {c.Cell, 20};
        grid->totalItems = c.Items;
        grid->Refresh();
        EXPECT_EQ(grid->Object->LiveChildren().size(), size_t(c.Items));
        EXPECT_EQ(grid->gridLayout->Spacing.X, c.Spacing) << c.Items;
    }
    const Ticket* last = grid->Object->GetBelow<Ticket>();
    EXPECT_EQ(last->cleared, 0) << "those that are too many go as they are";
    grid->Clear();
    grid->Refresh();
    EXPECT_TRUE(grid->Object->LiveChildren().empty());
    EXPECT_EQ(last->cleared, 1);
}

}
