#pragma once

#include "content/records/recipes/ShopItem.h"
#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "rules/shop/ShopManager.h"
#include "ui/views/ContainerView.h"

namespace ThornwakeIsland
{

// An entry of the shop. It knows its offer in the catalog, and hears when that is bought.
template<class T> class ShopItemView : public ContainerView<T>
{
public:
    virtual bool EnableBuying() const { return enableBuying; }
    virtual void SetEnableBuying(bool enable) { enableBuying = enable; }
    Logic::ShopCostGain* CostGain() const { return m_CostGain; } // null until it has an item

    void Init() override
    {
        ShopManager::onBuy.RemoveAll(this);
        ShopManager::onBuy.Add(this,
                               [this](Logic::CostGain* bought)
                               {
                                   if (bought == m_CostGain) HandleCostGain(bought);
                               });
    }
    void Clear() override { ShopManager::onBuy.RemoveAll(this); }

protected:
    virtual void HandleCostGain(Logic::CostGain*) {} // its offer was bought

    // Whether a tap buys: not the second half of a double tap, nor one that was meant for the entry that was here a moment ago.
    bool TakeClick()
    {
        constexpr double Pause = 1;
        if (!EnableBuying() || !m_CostGain || Engine::Time::Now() - lastClicked < Pause) return false;
        lastClicked = Engine::Time::Now();
        return true;
    }

    void OnModelChange() override
    {
        m_CostGain = nullptr;
        if (!this->model) return;
        enableBuying = true;
        lastClicked = Engine::Time::Now();
        m_CostGain = ShopManager::Get(this->model);
        if (!m_CostGain) Engine::Log::Error("CostGain is null");
    }

    bool enableBuying = true;
    Logic::ShopCostGain* m_CostGain = nullptr;

private:
    double lastClicked = 0;
};

using ShopTile = ShopItemView<Data::ShopItem>;

}
