#pragma once

#include "rules/garden/CardInfo.h"
#include "shop/packs/PackView.h"

namespace ThornwakeIsland
{

class CardPackAnimation;

// Three cards from the garden, each with a bird or with essence.
class CardPackView : public PackView
{
public:
    static inline Engine::Ref<CardPackView> instance;

    CardPackAnimation* cards = nullptr;

    void OnCreate() override;

protected:
    int Price() const override;
    void Take() override;
};

}
