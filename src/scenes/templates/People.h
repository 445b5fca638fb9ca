#pragma once

#include "engine/core/Maths.h"
#include "ui/people/SkillListView.h"

namespace ThornwakeIsland
{

class EnergyView;

// A window with a beach behind it. A person in it stands on the lower edge of the node that is answered.
Engine::Node& AddPortrait(Engine::Node& parent, Engine::Vec2 place);

// A person's energy and skills, a bar for each; the layout of the node places them.
EnergyView& AddEnergyBar(Engine::Node& bars);
std::vector<SkillListItem> AddSkillBars(Engine::Node& bars);

}
