#pragma once

#include "engine/core/Node.h"

namespace ThornwakeIsland
{

class BurnItemView;
class GenieEffect;

// The layer for cards that burn, or are sucked away. It takes a picture of the card, which may then change or
// disappear at once while the picture goes. Without an instance, or without a target, there is no effect: null.
class EffectsView : public Engine::Component
{
public:
    static inline Engine::Ref<EffectsView> instance;

    static BurnItemView* Burn(Engine::Node* target);
    static ThornwakeIsland::GenieEffect* GenieEffect(Engine::Node* target);

    void OnCreate() override { instance = this; }

private:
    template<class Effect> static Effect* Spawn(const char* name, Engine::Node* target);
};

}
