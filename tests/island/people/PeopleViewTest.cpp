#include "People.h"

#include "content/records/Amount.h"
#include "content/records/people/Bird.h"
#include "engine/letters/Label.h"
#include "game/CardDrag.h"
#include "island/people/PersonView.h"
#include "rules/helpers/PersonExtension.h"
#include "scenes/templates/Effects.h"
#include "ui/messages/BubbleManagerView.h"
#include "ui/people/EnergyView.h"

namespace ThornwakeIsland
{

using namespace Engine;

TEST_F(People, LeafsThroughThoseWhoAreFree)
{
    EXPECT_EQ(Cards(), "dinah cain eve adam");
    EXPECT_EQ(stage.TextOf("people indicator"), "1/4");
    stage.Tap(*stage.Find("next person"));
    stage.Run(0.1);
    EXPECT_EQ(Cards(), "cain eve adam dinah");
    EXPECT_EQ(people->CurrentView()->Model(), Who("cain"));
    stage.Tap(*stage.Find("previous person"));
    stage.Tap(*stage.Find("previous person"));
    EXPECT_EQ(Cards(), "adam dinah cain eve");

    Send("adam", "palm");
    Play("<lock><one id='eve'/></lock><energyModifier current='-50'><one id='cain'/></energyModifier>");
    stage.Run(0.1);
    EXPECT_EQ(Cards(), "dinah");
    EXPECT_EQ(stage.TextOf("people indicator"), "1/1");
    EXPECT_EQ(people->CurrentView()->Model(), Who("dinah"));
}

static Data::Bird* NewBird(const std::string& id)
{
    Data::Bird* bird = New<Data::Bird>();
    bird->Id = id;
    bird->Energy = New<Data::Energy>();
    bird->Energy->RawCurrent = bird->Energy->Max = 1;
    return bird;
}

TEST_F(People, WhoComesHomeLeavesTheHeldCardInTheHand)
{
    for (const char* id : {"adam", "eve"}) Send(id, "palm");
    stage.Run(0.1);
    Data::Bird* bird = NewBird("bird");

    Data::Person* sent = nullptr;
    people->onUp.Add(people,
                     [&]
                     {
                         sent = people->CurrentModel();
                         Send(sent->Id.Value(), "reef");
                     });
    TakeTopCard();
    PersonView* held = people->CurrentView();
    CallHome("palm"); // one is seen flying, the other is not, and the bird comes from elsewhere
    people->AnimateBirds({bird}, nullptr, 0);
    stage.Run(2);
    EXPECT_EQ(Cards(), "dinah bird adam eve cain");
    for (const PersonView* card : people->Object->AllBelow<PersonView>()) EXPECT_EQ(card->Interact(), card == held);
    EXPECT_EQ(people->CurrentView(), held);

    stage.Release();
    EXPECT_EQ(sent, Who("dinah"));
    stage.Run(0.1);
    EXPECT_EQ(Cards(), "bird adam eve cain");
}

TEST_F(People, WhoIsSeenToComeHomeCoversTheOthers)
{
    for (const char* id : {"adam", "eve"}) Send(id, "palm");
    stage.Run(0.1);
    CallHome("palm");
    stage.Run(0.55);
    EXPECT_EQ(Cards(), "dinah cain");
    stage.Run(0.1);
    EXPECT_EQ(Cards(), "adam eve dinah cain");
}

// Four of them are seen to fly.
TEST_F(People, TheBirdThatIsSeenToLandLastStaysOnTop)
{
    people->AnimateBirds({NewBird("finch"), NewBird("rook"), NewBird("kiwi"), NewBird("owl"), NewBird("heron"), NewBird("wren")}, nullptr, 0);
    stage.Run(3);
    EXPECT_EQ(Cards(), "owl wren heron kiwi rook finch dinah cain eve adam");
}

TEST_F(People, WhatWasSaidStaysAboveTheCardsWhenSomebodyComesHome)
{
    stage.Add("effects", AddEffects);
    Send("adam", "palm");
    stage.Run(0.1);
    BubbleManagerView::AddBubble("No room there.", people->CurrentView()->Object);
    stage.Run(1);
    Vec2 place = stage.Find("SpeechBubble")->WorldPosition();
    CallHome("palm");
    stage.Run(1);
    EXPECT_EQ(Cards(), "adam dinah cain eve");
    EXPECT_TRUE(stage.Sees("No room there."));
    EXPECT_EQ(stage.Find("SpeechBubble")->WorldPosition(), place);
}

TEST_F(People, WhatWasSaidOnTheWayBackStaysAboveTheCardsWhenThePlayerLeafs)
{
    stage.Add("effects", AddEffects);
    Node* card = people->CurrentView()->Object;
    card->SetPosition({0, 90});
    BubbleManagerView::AddBubble("No room there.", card);
    people->CycleRight();
    stage.Run(1);
    card = people->CurrentView()->Object;
    EXPECT_EQ(stage.Find("SpeechBubble")->WorldPosition(), card->ToWorld({0, -0.95f * card->LocalRect().Y}));
}

// Lets the controller's part of a drag have its turn.
class Hand : public Component
{
public:
    CardDrag drag;
    void OnLateFrame() override { drag.LateStep(); }
};

// Let go too early, and caught again while it flies home.
TEST_F(People, ACaughtCardIsHeldAsAnyOther)
{
    people->Object->Add<Hand>().drag.ListenTo(*people);
    Send("adam", "palm");
    stage.Run(0.1);
    TakeTopCard();
    stage.Release();
    stage.Run(0.15);
    PersonView* held = people->CurrentView();
    stage.Press(held->Object->WorldPosition());
    stage.Move(held->Object->WorldPosition() + Vec2{0, 60}, 0.1);
    CallHome("palm");
    stage.Run(2);
    EXPECT_EQ(Cards(), "dinah adam cain eve");
    EXPECT_EQ(people->CurrentView(), held);
    stage.Release();
    stage.Run(2);
    EXPECT_EQ(held->Object->Position(), Vec2());
}

TEST_F(People, WhoComesHomeLeavesACardAloneThatFliesBack)
{
    people->Object->Add<Hand>().drag.ListenTo(*people);
    Send("adam", "palm");
    stage.Run(0.1);
    TakeTopCard();
    CallHome("palm");
    stage.Run(0.85);
    stage.Release();
    PersonView* thrown = people->CurrentView();
    stage.Run(0.1);
    EXPECT_EQ(Cards(), "dinah adam cain eve");
    EXPECT_EQ(people->CurrentView(), thrown);
    EXPECT_NE(thrown->Object->Position(), Vec2());
    stage.Run(2);
    EXPECT_EQ(thrown->Object->Position(), Vec2());
    EXPECT_FALSE(people->ShowBottomCard());
}

TEST_F(People, AnotherGameComesWhilePeopleFly)
{
    for (const char* id : {"adam", "eve", "cain"}) Send(id, "palm");
    stage.Run(0.1);
    CallHome("palm"); // all three come home together
    Send("dinah", "reef");
    stage.Run(0.2);
    Begin();
    stage.Run(3);
    EXPECT_EQ(Cards(), "dinah cain eve adam");
    for (const Data::Person* person : people->Group().VisibleModels())
        EXPECT_EQ(person, Who(person->Id.Value())) << "somebody of the game before";
}

TEST_F(People, TheSamePersonIsOnTopAfterARestart)
{
    people->CycleTo(Who("eve"));
    std::string save = Save();
    people->CycleTo(Who("adam"));
    Begin(save);
    stage.Run(0.1);
    EXPECT_EQ(people->CurrentModel(), Who("eve"));
    EXPECT_EQ(people->CurrentView()->Model(), Who("eve"));
}

TEST_F(People, WhoIsCalledAwayOnTheWayHomeTurnsBack)
{
    for (const char* id : {"adam", "eve"}) Send(id, "palm");
    stage.Run(0.1);
    CallHome("palm");
    stage.Run(0.2);
    for (const char* id : {"adam", "eve"}) Send(id, "reef");
    stage.Run(3);
    EXPECT_EQ(Cards(), "dinah cain");
    EXPECT_EQ(people->containerTransform->AllBelow<PersonView>().size(), 2u) << "nobody hangs in the air";
}

TEST_F(People, TheCardOfSomebodyWhoDiesIsTakenOutOfTheHand)
{
    int taken = 0, released = 0;
    people->OnCancel.Add(people, [&] { ++taken; });
    people->onUp.Add(people, [&] { ++released; });
    TakeTopCard();
    people->Kill();
    stage.Run(0.1);
    EXPECT_EQ(taken, 1);
    EXPECT_EQ(Cards(), "cain eve adam");
    stage.Release();
    EXPECT_EQ(released, 0);
}

TEST_F(People, ARestIsSeenWhenTheCardComesToTheTop)
{
    auto energy = [&] { return people->CurrentView()->energyView->statText->Plain(); };
    Play("<energyModifier current='-27'><one id='adam'/></energyModifier>"); // a share of 23 / 50 must not read 22
    Data::EnergyModifier rest;
    rest.Current = 20;
    Logic::PersonExtension::Add(Who("adam"), rest, true);
    stage.Run(3);
    people->CycleTo(Who("adam"));
    stage.Run(0.2);
    EXPECT_EQ(energy(), "23");
    stage.Run(3);
    EXPECT_EQ(energy(), "43");
}

TEST_F(People, AnEmptyStackSaysSo)
{
    int cleared = 0;
    people->OnPeopleCleared.Add(people, [&] { ++cleared; });
    for (const char* id : {"adam", "eve", "cain"}) Send(id, "palm");
    stage.Run(1);
    EXPECT_EQ(cleared, 0);
    Send("dinah", "reef");
    stage.Run(1);
    EXPECT_EQ(cleared, 1);
    EXPECT_FALSE(people->CurrentView());
    EXPECT_FALSE(stage.Sees("next person"));
}

}
