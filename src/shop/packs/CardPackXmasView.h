#pragma once

#include "shop/packs/PackView.h"

#include <array>

namespace Engine
{
class Label;
}

namespace ThornwakeIsland
{

// A bag of socks, while it is Christmas: some golden ones, and many others.
class CardPackXmasView : public PackView
{
public:
    static inline Engine::Ref<CardPackXmasView> instance;

    Engine::Label* rangeTxt = nullptr;     // how many there may be
    std::array<Engine::Label*, 2> texts{}; // and how many there were: golden, normal

    void ShowPackAgain();
    void Refresh() override;
    void OnCreate() override;

protected:
    int Price() const override;
    void Take() override;
};

}
