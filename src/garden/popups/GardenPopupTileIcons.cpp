#include "garden/popups/GardenPopupTileIcons.h"

#include "engine/draw/Image.h"
#include "engine/layout/LayoutElement.h"
#include "garden/GameGarden.h"
#include "garden/board/pool/Pooler.h"
#include "garden/board/tiles/GardenTileIcon.h"

#include <algorithm>
#include <utility>

namespace ThornwakeIsland::Gardens
{

using namespace Engine;

void GardenChainIcon::Init(Sprite* sprite, const std::vector<Sprite*>& wants)
{
    icon->Picture = sprite;
    icon->SetNativeSize();
    for (Sprite* wanted : wants)
    {
        auto* hint = wanted ? Pooler::Spawn<GardenTileIcon>("GardenTileIcon", Object) : nullptr;
        if (!hint) continue;
        hint->Object->SetPosition({16, 14 - 12.0f * float(icons.size())});
        icons.push_back(hint->Show(wanted));
    }
    for (Image* arrow : {arrowLeft, arrowRight, arrowDown}) arrow->SetEnabled(false);
}

void GardenChainIcon::Destroy()
{
    for (GardenTileIcon* hint : std::exchange(icons, {})) hint->Destroy();
    Poolable::Destroy();
}

void GardenChainIcon::PointTo(const GardenChainIcon& next)
{
    const Vec2 way = next.Object->Position() - Object->Position();
    (way.X > 1 ? arrowRight : way.X < -1 ? arrowLeft : arrowDown)->SetEnabled(true);
}

// All that a stage has a use for; in winter only what leads on.
static std::vector<Sprite*> WantsOf(const GardenState& stage, bool isWinter)
{
    const GardenStateTransition* next = stage.GetNextTransition();
    std::vector<Sprite*> wants;
    for (const GardenStateTransition& step : stage.transitions)
        if (step.icon && (!isWinter || (next && step.state == next->state))) wants.push_back(step.icon);
    return wants;
}

void GardenPopupTileIcons::Init(GameGarden& garden, const GardenChain& chain)
{
    if (const GardenState* ground = garden.growth.GetState(chain.sourceState)) Add(ground->sprite, {chain.addition.spriteMini});
    for (const GardenState* stage : chain.Stages())
        if (stage->showInChain) Add(stage->sprite, WantsOf(*stage, garden.growth.IsWinter()));
    Place();
}

void GardenPopupTileIcons::Add(Sprite* sprite, const std::vector<Sprite*>& wants)
{
    auto* item = Pooler::Spawn<GardenChainIcon>("GardenChainIcon", Object);
    if (!item) return;
    item->Init(sprite, wants);
    items.push_back(item);
}

void GardenPopupTileIcons::Place()
{
    constexpr Vec2 Step{54, 54};
    const int count = int(items.size()), columns = std::clamp(count, 1, count > 4 ? 3 : 4), rows = (count + columns - 1) / columns;
    room->Preferred.Y = float(rows) * Step.Y;
    for (int i = 0; i < count; ++i)
    {
        const int row = i / columns, column = row % 2 ? columns - 1 - i % columns : i % columns;
        items[size_t(i)]->Object->SetPosition(
            {(float(column) - float(columns - 1) / 2) * Step.X, (float(rows - 1) / 2 - float(row)) * Step.Y});
        if (i > 0) items[size_t(i) - 1]->PointTo(*items[size_t(i)]);
    }
}

void GardenPopupTileIcons::Destroy()
{
    for (GardenChainIcon* item : std::exchange(items, {})) item->Destroy();
    Poolable::Destroy();
}

}
