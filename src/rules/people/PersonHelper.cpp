#include "rules/people/PersonHelper.h"

#include "content/records/Amount.h"
#include "content/records/DescriptionInfo.h"
#include "content/records/Equipment.h"
#include "content/records/IconInfo.h"
#include "content/records/people/Person.h"
#include "content/store/Collection.h"
#include "engine/device/App.h"
#include "rules/helpers/LockExtension.h"

namespace ThornwakeIsland::Logic
{

template<class T> static T* MakeFull(float max)
{
    T* amount = New<T>();
    amount->Max = amount->RawCurrent = max;
    return amount;
}

Data::Person* PersonHelper::GenerateConsumablePerson()
{
    constexpr float Charges = 3, Strength = 200;
    constexpr int Bamboo = 42832, Robot = 42833; // texts

    auto* robot = New<Data::Person>();
    robot->Id = "person_" + Engine::App::NewId();
    robot->Group = "person";
    robot->Generated = "consumable_person";
    robot->IsNew = true;
    robot->Lock = New<Data::Lock>();

    robot->DescriptionInfo = New<Data::DescriptionInfo>();
    robot->DescriptionInfo->TitleId = Bamboo;
    robot->DescriptionInfo->DescriptionId = Robot;
    robot->DescriptionInfo->Localize();
    robot->IconInfo = New<Data::IconInfo>();
    robot->IconInfo->IconId = robot->IconInfo->GroupIconId = "placeholder_robot";

    robot->Charge = MakeFull<Data::Amount>(Charges);
    robot->Energy = MakeFull<Data::Energy>(Strength);
    robot->Equipment = New<Data::Equipment>();
    robot->Equipment->CanEquipTool = robot->Equipment->CanEquipHat = false;
    for (Data::SkillType type : {Data::SkillType::Explore, Data::SkillType::Forage, Data::SkillType::Build, Data::SkillType::Fight})
    {
        auto* skill = robot->Skills.Add(MakeFull<Data::Skill>(Strength));
        skill->Type = type;
        skill->Underflow = true;
    }
    LockExtension::Unlock(robot);
    Data::Collection::AddObject(robot);
    return robot;
}

}
