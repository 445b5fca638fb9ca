#include "events/seasons/XmasRewardView.h"

#include "content/language/Localization.h"
#include "content/records/DescriptionInfo.h"
#include "content/records/people/Person.h"
#include "content/records/recipes/ShopItem.h"
#include "content/store/Collection.h"
#include "engine/draw/Image.h"
#include "engine/letters/Label.h"
#include "engine/sound/Sound.h"
#include "events/seasons/LiveEventManager.h"
#include "rules/events/LiveEvents.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/helpers/PersonExtension.h"
#include "rules/shop/ShopManager.h"
#include "shop/GemPayment.h"
#include "shop/packs/CardPackXmasView.h"
#include "shop/tiles/CharacterTile.h"
#include "ui/game/Game.h"
#include "ui/text/DisplayUtil.h"
#include "ui/views/GameMember.h"

#include <algorithm>

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;
using Logic::XmasLiveEvent;
using Logic::XmasRewards;
namespace LiveEvents = Logic::LiveEvents;

static constexpr float Height = 350;

void XmasRewardView::OnCreate()
{
    DialogView::OnCreate();
    instance = this;
    auto close = [this]
    {
        if (IsVisible()) Hide();
    };
    Collection::OnBeforeLoaded.Add(this, close);
    LiveEvents::OnUpdate.Add(this,
                             [close](const Logic::LiveEventTrigger& event)
                             {
                                 if (&event == &LiveEvents::Xmas && !event.IsActive()) close(); // nobody takes socks until next year
                             });
}

void XmasRewardView::Show()
{
    if (LiveEvents::Xmas.IsOn()) Open();
}

void XmasRewardView::Open()
{
    Grow(Height);
    Run(counting, Count());
}

void XmasRewardView::OnHideEnd()
{
    counting.Stop();
    previous->Clear();
    current->Clear();
    DialogView::OnHideEnd();
}

Routine XmasRewardView::Count()
{
    while (true)
    {
        Refresh();
        co_await Wait(1);
    }
}

// ---- Who is next ----

static Data::Person* ElfOf(const Data::ShopItem* item)
{
    const Logic::ShopCostGain* offer = item ? ShopManager::Get(item) : nullptr;
    return offer ? Collection::GetObject<Data::Person>(offer->GainId.View()) : nullptr;
}

// They come in the order of the catalog; null when all are there.
static const Data::ShopItem* NextElf()
{
    const auto& items = ShopManager::ShopItems();
    auto isNext = [](const Data::ShopItem* item)
    { return item->Type == Data::ShopItemType::Sock && Logic::LockExtension::IsSealed(ElfOf(item)); };
    auto found = std::ranges::find_if(items, isNext);
    return found == items.end() ? nullptr : *found;
}

void XmasRewardView::Refresh()
{
    auto count = [](const char* sock) { return std::to_string(Logic::ItemExtension::Available(Collection::GetObject<Data::Item>(sock))); };
    normalSockCount->SetText(count(XmasLiveEvent::NORMAL_SOCK));
    goldenSockCount->SetText(count(XmasLiveEvent::GOLDEN_SOCK));
    currentShopItem = NextElf();
    if (currentShopItem) return ShowOffer(*currentShopItem);

    constexpr int AllHaveStarted = 650;
    timerDescription->SetText(Localization::Get(AllHaveStarted));
    if (state != DialogState::OPEN) return;
    Hide();
    if (auto* seasons = GameMember::Find<LiveEventManager>()) seasons->Load(); // Christmas is done
}

void XmasRewardView::ShowOffer(const Data::ShopItem& item)
{
    constexpr int Welcome = 541, OneMore = 686, CouldStart = 12894, HasMentioned = 12895, BagOfSocks = 42808;
    Data::Person *elf = ElfOf(&item), *before = ElfOf(ShopManager::Get(item.Dependency.View()));
    previousCard->SetActive(before);
    if (before) previous->SetModel(before);
    current->SetModel(elf);
    current->Object->SetPosition({before ? 70.0f : -30.0f, current->Object->Position().Y});
    skills->SetPosition({before ? 0.0f : 48.0f, 0});
    using enum Data::SkillType;
    for (size_t i = 0; Data::SkillType skill : {Explore, Forage, Build, Fight})
        skillTexts[i++]->SetText(std::to_string(int(Logic::PersonExtension::CurrentSkill(elf, skill))));
    const int upgrades = XmasRewards::GetNumberOfUpgrades();
    prevGainsText->SetText(XmasRewards::GetSockPercentText(upgrades));
    currGainsText->SetText(XmasRewards::GetSockPercentText(upgrades + 1));
    const Data::Person* named = before ? before : elf;
    timerDescription->SetText(Localization::Format(before ? HasMentioned : CouldStart, {named->DescriptionInfo->Title.View()}));

    Logic::ShopCostGain* offer = ShopManager::Get(&item);
    std::string price = DisplayUtil::ToUpper(Localization::Get(before ? OneMore : Welcome)) + " ";
    for (const ShopManager::PriceTag& tag : ShopManager::GetPriceTags(offer)) price += " " + DisplayUtil::ToString(tag, false);
    priceText->SetText(price);
    packText->SetText(Localization::Get(BagOfSocks) + "  " + WriteGems(LiveEvents::Xmas.rewards.CardPackPrice));
    const bool canPay = ShopManager::CanPay(offer);
    buyImage->Picture = canPay ? leads : waits;
    packImage->Picture = canPay ? waits : leads;
}

// ---- Socks ----

void XmasRewardView::OnBuyClick()
{
    Logic::ShopCostGain* offer = currentShopItem ? ShopManager::Get(currentShopItem) : nullptr;
    if (!offer || state != DialogState::OPEN || !hires.Take()) return;
    if (!ShopManager::TryToPay(offer)) return ShowBuyPack();
    Sound::Play("reward_collect");
    Game::ScheduleAutoSave();
    Refresh();
}

void XmasRewardView::ShowBuyPack()
{
    if (CardPackXmasView::instance) CardPackXmasView::instance->Show();
}

}
