#include "rules/pirates/PirateFight.h"

#include "rules/hunt/HuntSettings.h"
#include "rules/people/PeopleHelper.h"

#include <algorithm>
#include <cmath>

namespace ThornwakeIsland::PirateFight
{

int Level(float fightSkill)
{
    return fightSkill < 200 ? 1 : int(std::min(std::nearbyint(double(fightSkill * 0.04f)), 200.0));
}

// What is set for hunts from outside doesn't change the pirates, and their first fight is like any other.
static Logic::HuntSettings BuiltInHunt()
{
    Logic::HuntSettings settings;
    settings.PremadeFights.clear();
    return settings;
}

EnemySettings MakeEnemy(int tier)
{
    using namespace Data;
    static const Logic::HuntSettings hunt = BuiltInHunt();
    float fightSkill = PeopleHelper::SkillAvgCurrent(SkillType::Fight) * float(PeopleHelper::VanillaPeople().size());
    return hunt.Create(std::clamp(tier, 1, Logic::HuntSettings::Tiers), Level(fightSkill));
}

}
