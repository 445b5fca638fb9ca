#pragma once

#include "engine/core/Node.h"
#include "rules/shop/DailyReward.h"
#include "rules/shop/OfferSchedule.h"
#include "shop/offers/ValuePackDailyData.h"
#include "shop/offers/ValuePackGemData.h"
#include "shop/offers/ValuePacks.h"

namespace ThornwakeIsland
{

// What is offered now. Each but the daily parcel may be null.
struct Offers
{
    ValuePackData* Standard = nullptr;
    ValuePackDailyData* Daily = nullptr;
    ValuePackGemData* Gems = nullptr;
    DailyReward* Reward = nullptr;
    bool IsOnline = true; // without a network nothing can be bought or opened, and nobody knows how long offers last
};

// Decides what is offered when, and gives what was bought. It looks once a minute, and once a second when
// an offer is about to end. Everything goes by the game's clock, and by the day that DailyReward knows.
class ValuePackManager : public Engine::Component
{
public:
    static inline Engine::Ref<ValuePackManager> instance;

    bool shouldAutoShowPack = false; // once a day the pack that is cheaper now opens by itself

    void Load();
    void Unload();

    ValuePackData* GetValuePackBySku(std::string_view sku);   // or null
    ValuePackData* GetValuePackByName(std::string_view name); // or null

    const Offers& Current() const { return offers; }

    void ShowOfferView();
    void View(ValuePackData& pack);
    void Buy(ValuePackData& pack, ValuePackUseType from);

    // A product was paid for. Answers whether it is one of a pack, which is then given.
    bool OnPurchase(std::string_view sku);

    // Looks what is offered now. Answers how long the standard offer still lasts.
    Engine::TimeSpan UpdateContent();

    void OnCreate() override;
    void OnPause(bool isPaused) override;

private:
    Engine::Routine UpdateTime();
    static bool CheckConditions();
    void Show();
    void AutoShowPack();
    void UpdateButton(bool seen);
    void Welcome(ValuePackData& pack);

    std::vector<std::unique_ptr<LuggagePack>> packs;
    ValuePackDailyData daily;
    ValuePackGemData gems;
    DailyReward reward;
    OfferSchedule schedule;
    std::vector<ValuePackData*> catalog;
    Offers offers;
    bool isInitialized = false; // the first offers of this game are known
    Engine::RoutineHandle updateTime;
};

}
