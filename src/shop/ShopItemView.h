#pragma once

#include "content/records/recipes/ShopItem.h"
#include "engine/core/Log.h"
#include "rules/shop/ShopManager.h"
#include "ui/views/ContainerView.h"
#include "ui/widgets/CardTaps.h"
#include "ui/widgets/FirstSight.h"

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
    void OnLateFrame() override { taps.Follow(*this->Object); }

protected:
    virtual void HandleCostGain(Logic::CostGain*) {} // its offer was bought

    // Whether a tap buys.
    bool TakeClick() { return EnableBuying() && m_CostGain && offer.IsSeen() && taps.TakeInTurn(); }

    void OnModelChange() override
    {
        m_CostGain = nullptr;
        if (!this->model) return;
        enableBuying = true;
        offer.Begin();
        m_CostGain = ShopManager::Get(this->model);
        if (!m_CostGain) Engine::Log::Error("CostGain is null");
    }

    bool enableBuying = true;
    Logic::ShopCostGain* m_CostGain = nullptr;
    FirstSight offer;

private:
    CardTaps taps;
};

using ShopTile = ShopItemView<Data::ShopItem>;

}
