#include "content/records/Modifier.h"
#include "content/records/people/Person.h"
#include "content/store/Collection.h"
#include "engine/input/Onlooker.h"
#include "island/people/PeopleView.h"
#include "island/people/PersonView.h"
#include "rules/helpers/PersonExtension.h"
#include "rules/language/Gain.h"
#include "support/Playing.h"
#include "ui/views/GameMember.h"

namespace ThornwakeIsland
{

using Data::Collection;

class TopCard : public Playing
{
};

TEST_F(TopCard, TellsItsNewsWhenThePopupBeforeItIsClosed)
{
    ASSERT_EQ(Start(), "");
    AnswerStories();
    Logic::Gain::Parse("<gain><world useSteamEngine='true'/><energyModifier current='-15'><one id='person_adam'/></energyModifier></gain>",
                       nullptr);
    stage.Run(8);
    auto energy = [] { return Engine::Onlooker().TextOf(*Engine::Onlooker().Find("PersonView/energy")); };
    const std::string before = energy();
    stage.Tap(*stage.Find("camp/steam engine"));
    stage.Run(2);
    Data::EnergyModifier meal;
    meal.Current = 10;
    Logic::PersonExtension::Add(Collection::GetObject<Data::Person>("person_adam"), meal, true);
    GameMember::Find<PeopleView>()->Refresh();
    stage.Run(2);
    EXPECT_EQ(energy(), before);
    stage.Tap(*stage.Find("steam engine/close"));
    stage.Run(4);
    EXPECT_NE(energy(), before);
}

}
