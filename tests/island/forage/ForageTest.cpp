#include "island/SideDials.h"

#include "content/records/items/Item.h"
#include "engine/core/Random.h"
#include "engine/draw/Image.h"
#include "engine/letters/Label.h"
#include "ui/dialogs/GameNavigation.h"
#include "ui/stats/AmountStatView.h"

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;

// One spot for each kind of thing that can lie about.
class Forage : public SideDials
{
protected:
    Forage()
    {
        Begin(R"(
            <tool id='rake'><skillModifier type='forage' current='2'/></tool>
            <hat id='straw'><skillModifier type='explore' current='3'/></hat>
            <buff id='soup'><energyModifier current='5'/><skillModifier type='build' current='1'/></buff>
            <buff id='bead'><skillModifier type='build' current='1'/></buff><buff id='pill'><energyModifier current='5'/></buff>
            <buff id='red'><energyModifier current='9'/></buff><key id='opener'/>
            <person id='adam'><energy current='9' max='9'/><skill type='forage' current='3' max='9'/></person>
            <forage id='door'><gain><itemAmount id='opener' current='1'/></gain></forage>
            <forage id='palm'><amount max='9'/><duration seconds='50'/><gain><itemAmount id='wood' current='7'/></gain></forage>
            <forage id='stand'><gain><itemAmount id='straw' current='1'/></gain></forage>
            <forage id='shed'><gain><itemAmount id='rake' current='1'/></gain></forage>
            <forage id='pot'><gain><itemAmount id='soup' current='1'/></gain></forage>
            <forage id='shell'><gain><itemAmount id='bead' current='1'/></gain></forage>
            <forage id='tin'><gain><itemAmount id='pill' current='1'/></gain></forage>
            <forage id='flask'><gain><itemAmount id='red' current='1'/></gain></forage>
            <forage id='bottle'><gain><itemAmount id='red' current='1'/></gain></forage>
            <labor id='pier' type='Resource'><itemModifier id='food'/></labor>
            <forage id='forage_adams_medicine'><amount max='9'/><duration seconds='50'/></forage>)");
        for (auto& [thing, kind] :
             {std::pair{"bead", "pearl"}, {"pill", "Pill"}, {"red", "Potion"}, {"flask", "Potion"}, {"bottle", "Potion"}})
            Get<Data::Base>(thing)->Generated = kind;
        forage->Unload();
        forage->Load();
        Look();
    }

    // What the handle says of a spot.
    std::string Handle(const char* spot)
    {
        forage->Focus(Get<Data::Forage>(spot));
        stage.Run(1);
        return stage.TextOf("forage handle");
    }
};

TEST_F(Forage, PutsWhatIsNeededMostFirst)
{
    EXPECT_EQ(Strip(*forage), "forage_adams_medicine flask tin shell pot shed stand door palm");
}

TEST_F(Forage, PotionsShareACardUntilTheLastIsGone)
{
    EXPECT_EQ(forage->PotionCount(), 2);
    EXPECT_EQ(forage->CurrentPotion(), Get<Data::Forage>("flask"));
    forage->Select(Get<Data::Forage>("flask"));

    Collection::RemoveObject(Get<Data::Base>("flask"));
    Look();
    EXPECT_EQ(forage->CurrentPotion(), Get<Data::Forage>("bottle"));
    EXPECT_EQ(Strip(*forage), "forage_adams_medicine bottle tin shell pot shed stand door palm");

    Collection::RemoveObject(Get<Data::Base>("bottle"));
    Look();
    EXPECT_EQ(forage->PotionCount(), 0);
    EXPECT_EQ(forage->CurrentPotion(), nullptr);
    EXPECT_EQ(Strip(*forage), "forage_adams_medicine tin shell pot shed stand door palm");
    int chosen = 0;
    for (const ForageView* card : forage->containerTransform->AllBelow<ForageView>()) chosen += card->Selected();
    EXPECT_EQ(chosen, 1) << "nobody stays chosen whose potion has gone";
}

TEST_F(Forage, ASpotStaysAsLongAsThereIsAnythingLeft)
{
    Get<Data::Forage>("palm")->Amount->RawCurrent = 9;
    Get<Data::Forage>("shed")->Amount->RawCurrent = Get<Data::Forage>("shed")->Amount->Max;
    Get<Data::Forage>("stand")->ItemAmount->RawCurrent = 0;
    forage->Refresh();
    Look();
    EXPECT_EQ(Strip(*forage), "forage_adams_medicine flask tin shell pot shed door");
}

TEST_F(Forage, TheHandleTellsWhatASpotGives)
{
    struct
    {
        const char *Spot, *Says, *Title;
    } cases[] = {
        {"palm", "Brings +7 0/9 00:50", "Forage"}, {"shed", "Brings +2", "Wear"}, {"stand", "Brings +3", "Wear"},
        {"pot", "Brings +5 +1", "Take"},           {"door", "", "Take"},          {"forage_adams_medicine", "00:50", "Forage"},
    };
    for (auto& [spot, says, title] : cases)
    {
        EXPECT_EQ(Handle(spot), says) << spot;
        forage->HandleView()->ShowHandleTitle(); // somebody is picked up
        EXPECT_EQ(forage->HandleView()->handleTitle->GetBelow<Label>()->Plain(), title) << spot;
        forage->HandleView()->handleTitle->SetActive(false);
    }
}

TEST_F(Forage, TheBarShowsWhatAHeldPersonWouldAdd)
{
    Handle("palm");
    const Node& hint = *forage->HandleView()->Object->GetBelow<AmountStatView>()->hintBarImage->Object;
    forage->HandleView()->OnPersonCardHover(Who("adam"));
    stage.Run(1);
    EXPECT_NEAR(hint.AnchorMax().X, 3 / 9.0, 0.03);
    forage->HandleView()->OnPersonCardHover(nullptr);
    stage.Run(1);
    EXPECT_EQ(hint.AnchorMax().X, 0);
}

// Whoever plays with the handles finds both dials as they should be.
TEST_F(Forage, DialsAtBothSidesOpenAndCloseInEveryOrder)
{
    Random chance(4);
    const char* touched[] = {"forage handle/ground/icon", "labor handle/ground/icon", "forage dial/strip/back", "labor dial/strip/back"};
    for (int i = 0; i < 300; ++i)
    {
        const char* name = touched[chance.Range(0, 4)];
        if (stage.Sees(name)) stage.Tap(*stage.Find(name));
        if (GameNavigation::Count() && chance.Range(0, 4) == 0) GameNavigation::Back();
        stage.Run(chance.Range(0.0f, 0.7f));
        EXPECT_FALSE(forage->IsOpen() && labor->IsOpen());
    }
    Look();
    if (GameNavigation::Count()) GameNavigation::Back();
    Look();
    EXPECT_FALSE(forage->IsOpen() || labor->IsOpen());
    for (AnyDialView* dial : std::initializer_list<AnyDialView*>{forage, labor})
    {
        EXPECT_NEAR(std::abs(dial->HandleView()->Object->Position().X), 2, 0.01);
        stage.Tap(*dial->HandleView()->AnimationTarget());
        Look();
        EXPECT_TRUE(dial->IsOpen());
        GameNavigation::Back();
        Look();
    }
}

}
