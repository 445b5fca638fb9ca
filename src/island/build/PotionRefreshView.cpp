#include "island/build/PotionRefreshView.h"

#include "content/language/Localization.h"
#include "content/records/items/Item.h"
#include "content/records/items/ResourceId.h"
#include "content/records/places/Build.h"
#include "content/store/Collection.h"
#include "engine/draw/Image.h"
#include "engine/input/Button.h"
#include "engine/letters/Label.h"
#include "island/build/BuildDialView.h"
#include "rules/buffs/BuffHelper.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/installation/Installation.h"
#include "rules/shop/MissingManager.h"
#include "rules/shop/ShopManager.h"
#include "rules/work/Hourglass.h"
#include "ui/game/Game.h"
#include "ui/messages/ToastView.h"
#include "ui/views/GameMember.h"

#include <fmt/format.h>

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Logic;
using Data::Collection;
using Data::Installation;
namespace Hourglass = Data::Hourglass;

static constexpr int GEM_COST = 25;
static constexpr double REFRESH_COOLDOWN = 6 * 3600;
static constexpr const char* POTION_REFRESH_SAVE = "potionRefresh";

static constexpr int GO_ONLINE_TID = 677, REFRESH_IN_TID = 712, REFRESH_SHOP_TID = 750, ALL_PAID_TID = 46121;

void PotionRefreshView::OnCreate()
{
    refreshButton->Clicked.Add(this, &PotionRefreshView::OnRefreshClick);
    Game::OnGameChanged.Add(this, [this](bool) { Initialize(); });
    Localization::OnUpdate.Add(this, &PotionRefreshView::Initialize);
}

void PotionRefreshView::OnDisable()
{
    ticker.Stop();
}

void PotionRefreshView::Initialize()
{
    if (!Object->IsShown()) return;
    refreshButton->Object->SetActive(false);
    UpdateText("");
    Run(ticker, Tick());
}

Routine PotionRefreshView::Tick()
{
    co_await Until([] { return Game::IsReady() && Installation::IsGameDataLoaded() && Hourglass::IsChecked(); });
    if (!Hourglass::IsEnforced())
    {
        UpdateText(Localization::Get(GO_ONLINE_TID));
        co_return;
    }
    std::optional<Text> stored = Collection::TryGetString(POTION_REFRESH_SAVE);
    lastRefreshTime = stored ? Hourglass::DateTimeFromString(*stored) : DateTime();
    refreshButton->Object->SetActive(true);
    for (;; co_await Wait(0.5f))
    {
        toggleFlavor = !toggleFlavor;
        Refresh();
    }
}

// ---- What it shows ----

TimeSpan PotionRefreshView::Remaining() const
{
    const TimeSpan since = Hourglass::ProjectedNow() - lastRefreshTime;
    if (since.Ticks < 0) return {}; // the clock was ahead: nobody waits until then
    return TimeSpan::FromSeconds(REFRESH_COOLDOWN) - since;
}

void PotionRefreshView::Refresh()
{
    TimeSpan remaining = Remaining();
    if (remaining.Ticks <= 0)
    {
        UpdateText("");
        UpdateButton(true, Localization::Get(REFRESH_SHOP_TID));
        return;
    }
    // Its colour always stands beside it: digits move closer together where nothing comes between them, and the line would hop.
    const char* colon = toggleFlavor ? "<color=#99ff9100>:</color>" : "<color=#99ff91>:</color>";
    std::string time = fmt::format("{:02}{}{:02}", remaining.Hours(), colon, remaining.Minutes());
    UpdateText(fmt::format("{} <color=#99ff91>{}</color>", Localization::Get(REFRESH_IN_TID), time));
    UpdateButton(false, std::to_string(GEM_COST));
}

void PotionRefreshView::UpdateText(const std::string& text)
{
    timerText->SetText(text);
    timerText->Object->SetActive(!text.empty());
}

void PotionRefreshView::UpdateButton(bool isFree, const std::string& text)
{
    (isFree ? normalButtonText : priceButtonText)->SetText(text);
    normalButtonText->Object->SetActive(isFree);
    price->SetActive(!isFree);
    refreshButton->Object->Get<Image>()->Picture = isFree ? freeSprite : gemSprite;
}

// ---- New prices ----

void PotionRefreshView::OnRefreshClick()
{
    if (offers.IsSeen()) Draw();
}

void PotionRefreshView::Draw()
{
    if (BuffHelper::UnpaidHealBuilds().empty()) return ToastView::AddToastMessage(Localization::Get(ALL_PAID_TID));
    if (Remaining().Ticks > 0)
    {
        auto* gems = Collection::GetObject<Data::Item>(ResourceId::GEM);
        MissingItem line{.Item = gems, .Available = ItemExtension::Available(gems), .Required = GEM_COST};
        if (!ShopManager::TryToPay(line, "Potion Refresh", POTION_REFRESH_SAVE))
        {
            MissingManager::Info missing = MissingManager::Buy(line, true);
            missing->GemsNow = [self = Ref(this)] { return self && self->Remaining().Ticks > 0 ? GEM_COST : 0; };
            missing->Callback = [self = Ref(this)]
            {
                if (self) self->Draw();
            };
            return;
        }
    }
    ChangeCost();
}

void PotionRefreshView::ChangeCost()
{
    lastRefreshTime = Hourglass::ProjectedNow();
    Collection::TrySetString(POTION_REFRESH_SAVE, Hourglass::DateTimeToString(lastRefreshTime));
    Game::ScheduleAutoSave();
    offers.Begin();
    Refresh();

    BuildDialView* dial = GameMember::Find<BuildDialView>();
    for (const Data::Build* build : BuffHelper::DrawNewPrices())
        if (BuildView* card = dial ? dial->Get(build) : nullptr) card->NewEffect();
    if (dial) dial->Refresh();
}

}
