#pragma once

#include "engine/core/Event.h"
#include "engine/core/Node.h"

namespace Engine
{
class Label;
}

namespace ThornwakeIsland
{
namespace Data
{
class Person;
}

class CharacterTile;
class OfferBuyButtonView;
class ValuePackData;

// The person with luggage who is on offer for a while, above those for hire: who it is, what the pack costs now, and a look inside.
class ValuePackShopItem : public Engine::Component
{
public:
    static inline Engine::Ref<ValuePackShopItem> instance;

    // Set by the template.
    CharacterTile* tile = nullptr;
    Engine::Label *bundleTitleText = nullptr, *bundleDescriptionText = nullptr;
    OfferBuyButtonView* buyButton = nullptr;

    Engine::Event<ValuePackData&> onBuy, onMore; // it was tapped

    void UpdateContent(ValuePackData* pack); // null, or a pack without a person, hides the card
    void OnBuyClick();
    void OnMoreClick();
    void StartBuyAnimation(Data::Person* person); // from here down to the beach

    void OnCreate() override;

private:
    ValuePackData* data = nullptr;
};

}
