#include "garden/popups/GardenPopupScore.h"

#include "engine/draw/Image.h"
#include "engine/layout/LayoutElement.h"
#include "engine/letters/Label.h"
#include "garden/GameGarden.h"

#include <algorithm>
#include <fmt/format.h>

namespace ThornwakeIsland::Gardens
{

using namespace Engine;

void GardenPopupScore::Init(const GameGarden& garden)
{
    constexpr float Widest = 52;
    std::vector<std::pair<Sprite*, int>> all;
    const GardenLevel& level = *garden.model->level;
    for (const GardenLevelGoal& goal : level.goals)
        if (const GardenProduceConfig* produce = garden.growth.GetProduce(goal.produce)) all.emplace_back(produce->iconMini, goal.amount);
    if (level.movesMax > 0) all.emplace_back(Sprites::Get("garden_moves"), std::max(level.moves, 0));

    const size_t count = std::min(all.size(), entries.size());
    const float step = std::min(Widest, Object->Size().X / float(count));
    const bool isCrowded = step < Widest;
    const Vec2 ofIcon = isCrowded ? Vec2{0, 8} : Vec2{-8, 0}, ofText = isCrowded ? Vec2{0, -8} : Vec2{10, 0};
    room->Preferred.Y = isCrowded ? 34 : 20;
    for (size_t i = 0; i < entries.size(); ++i)
    {
        auto& [icon, text] = entries[i];
        icon->Object->SetActive(i < count);
        text->Object->SetActive(i < count);
        if (i >= count) continue;
        const Vec2 middle{step * (float(i) - float(count - 1) / 2), 0};
        icon->Picture = all[i].first;
        icon->SetNativeSize();
        icon->Object->SetPosition(middle + ofIcon);
        text->SetText(fmt::format("{}", all[i].second));
        text->Object->SetPosition(middle + ofText);
    }
}

}
