#include "island/SideDials.h"

#include "content/records/Assignment.h"
#include "content/records/items/Item.h"
#include "content/records/people/Mech.h"
#include "rules/helpers/LockExtension.h"
#include "rules/helpers/PersonExtension.h"

namespace ThornwakeIsland
{

using namespace Engine;
using Logic::LockExtension::IsLocked;

class Labor : public SideDials
{
protected:
    Labor()
    {
        std::string people;
        for (auto& [id, name] : {std::pair{"adam", "30200"}, {"eve", "30208"}, {"cain", "30204"}})
            people += std::string("<person id='") + id + "'><energy current='9' max='9'/><skill type='forage' current='2' max='9'/>" +
                      "<descriptionInfo><title i18n='" + name + "'/></descriptionInfo></person>";
        Begin(people + R"(
            <resource id='resource_rope'/><resource id='resource_food'/><resource id='resource_gem'/><resource id='oddity'/>
            <mech id='mech_2'><energy current='9' max='9'/></mech>
            <labor id='labor_mech_2' type='Mech'><tier slots='3' limit='3'/></labor>
            <labor id='mine' type='Resource'><itemModifier id='resource_gem'/><tier slots='1' limit='1'/></labor>
            <labor id='walk' type='Resource'><itemModifier id='resource_rope'/><tier slots='3' limit='3'/><factor base='10' skill='5'/></labor>
            <labor id='pier' type='Resource'><itemModifier id='resource_food'/><tier slots='1' limit='1'/></labor>
            <labor id='attic' type='Resource'><itemModifier id='oddity'/><tier slots='1' limit='1'/></labor>
            <labor id='cage' type='Bird'><tier slots='1' limit='5'/></labor>)");
    }

    void Send(const char* person, const char* place)
    {
        ASSERT_TRUE(Castaways::Send(Who(person), place));
        Look();
    }

    std::string Handle(const char* place)
    {
        labor->Focus(Get<Data::Labor>(place));
        for (bool tellsTime : {true, false}) stage.RunUntil([=] { return LaborDialView::ShowTime() == tellsTime; }, 5);
        stage.Run(0.5);
        return stage.TextOf("labor handle");
    }
};

TEST_F(Labor, CagesComeFirstThenWorkshopsAsInTheResourceBarThenMechs)
{
    EXPECT_EQ(Strip(*labor), "cage attic pier walk mine labor_mech_2");
    EXPECT_FALSE(IsLocked(Get<Data::Item>("resource_rope"))) << "what is made here has its place in the bar";
}

TEST_F(Labor, TakesPeopleInForAsLongAsAPlaceIsOpen)
{
    auto* walk = Get<Data::Labor>("walk");
    Send("adam", "walk");
    Logic::LockExtension::Lock(walk);
    labor->Refresh();
    Look();
    EXPECT_EQ(walk->Assignment, nullptr);
    EXPECT_FALSE(Logic::PersonExtension::IsBusy(Who("adam")));
    Logic::LockExtension::Unlock(walk);
    labor->Refresh();
    Look();
    Send("adam", "walk");
}

TEST_F(Labor, ShowsWhoWorksAndWhatThatBringsAndATapSendsThemHome)
{
    EXPECT_EQ(Handle("walk"), "Brings 0/h");
    Send("adam", "walk");
    Send("eve", "walk");
    EXPECT_EQ(Handle("walk"), "@x2 Brings 30/h AMBROSE QUILL MAUD FERRIBY");
    stage.Tap(*stage.Find("labor handle/stats/PersonSlotStatView/well/out"));
    Look();
    EXPECT_FALSE(Logic::PersonExtension::IsBusy(Who("adam")));
    EXPECT_EQ(Handle("walk"), "@x1 Brings 20/h MAUD FERRIBY");
}

TEST_F(Labor, ACrewClimbsIntoItsMechAndOut)
{
    auto* mech = Get<Data::Mech>("mech_2");
    Logic::LockExtension::Lock(mech);
    auto press = [&]
    {
        stage.Tap(*stage.Find("labor handle/stats/ConfirmStatView"));
        Look();
    };
    Send("adam", "labor_mech_2");
    Send("eve", "labor_mech_2");
    EXPECT_EQ(Handle("labor_mech_2"), "@x2 AMBROSE QUILL MAUD FERRIBY 2/3");
    press();
    EXPECT_TRUE(IsLocked(mech)) << "somebody is missing";

    Send("cain", "labor_mech_2");
    EXPECT_EQ(Handle("labor_mech_2"), "@x3 AMBROSE QUILL MAUD FERRIBY RUFUS TANSY Climb in");
    press();
    EXPECT_FALSE(IsLocked(mech));
    EXPECT_EQ(mech->Crew.Count(), 3);
    EXPECT_EQ(Handle("labor_mech_2"), "@x3 AMBROSE QUILL MAUD FERRIBY RUFUS TANSY Climb out");
    stage.Tap(*stage.Find("labor handle/stats/PersonSlotStatView"));
    Look();
    EXPECT_TRUE(Logic::PersonExtension::IsBusy(Who("adam"))) << "nobody leaves while it is manned";
    press();
    EXPECT_TRUE(IsLocked(mech));
    EXPECT_EQ(mech->Crew.Count(), 0);

    auto* card = static_cast<MechAssemblyView*>(labor->Get(Get<Data::Labor>("labor_mech_2")));
    card->EnterMech();
    EXPECT_EQ(mech->Crew.Count(), 3) << "by a button on the card";
    card->ExitMech();
    EXPECT_TRUE(IsLocked(mech));
}

}
