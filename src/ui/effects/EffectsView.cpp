#include "ui/effects/EffectsView.h"

#include "engine/core/Pool.h"
#include "ui/effects/BurnItemView.h"
#include "ui/effects/GenieEffect.h"

namespace ThornwakeIsland
{

using namespace Engine;

BurnItemView* EffectsView::Burn(Node* target)
{
    return Spawn<BurnItemView>("BurnItemView", target);
}

ThornwakeIsland::GenieEffect* EffectsView::GenieEffect(Node* target)
{
    return Spawn<ThornwakeIsland::GenieEffect>("GenieEffect", target);
}

template<class Effect> Effect* EffectsView::Spawn(const char* name, Node* target)
{
    if (!instance || !target) return nullptr;
    Effect* effect = Pool::Named("views").Spawn<Effect>(name, instance->Object);
    if (effect) effect->Snapshot(*target);
    return effect;
}

}
