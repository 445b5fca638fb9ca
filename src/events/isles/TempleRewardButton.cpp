#include "events/isles/TempleRewardButton.h"

#include "content/language/Localization.h"
#include "content/records/items/Item.h"
#include "content/store/Collection.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/input/Button.h"
#include "engine/letters/Label.h"
#include "events/isles/TempleManager.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/work/Hourglass.h"
#include "ui/game/Game.h"
#include "ui/text/DisplayUtil.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;
using Data::Hourglass::ProjectedNow;

static constexpr const char* TimePattern = "MM/dd/yyyy HH:mm:ss";

void TempleRewardButton::OnCreate()
{
    collectButton->Clicked.Add(this, &TempleRewardButton::OnClick);
    Game::OnGameChanged.Add(this, [this](bool) { Refresh(); });
}

void TempleRewardButton::OnEnable()
{
    Refresh();
}

void TempleRewardButton::Begin(const Logic::TempleRewardSettings& settings)
{
    pool = &settings;
    LoadLastTime();
    Object->SetActive(true);
    Refresh();
}

void TempleRewardButton::Refresh()
{
    constexpr int GoOnline = 677;
    if (!pool || !Game::IsReady()) return;
    const bool isTimeSure = Data::Hourglass::IsEnforced();
    if (isTimeSure) lastCollected = std::min(lastCollected, ProjectedNow()); // the clock may have been ahead
    barBack->SetActive(isTimeSure);
    collectButton->Object->SetActive(isTimeSure);
    goOnlineText->Object->Parent()->SetActive(!isTimeSure);
    goOnlineText->SetText(Localization::Get(GoOnline));
    ticking.Stop();
    if (isTimeSure && Object->IsShown()) Run(ticking, TickEverySecond());
}

Routine TempleRewardButton::TickEverySecond()
{
    for (;; co_await Wait(1))
    {
        if (isEmptying) continue;
        ShowAmount();
        collectButton->Interactable = currentAmount > 0;
        if (currentAmount >= pool->MaxAmount) co_return;
    }
}

void TempleRewardButton::ShowAmount()
{
    constexpr int Full = 593;
    const TimeSpan since = ProjectedNow() - lastCollected;
    currentAmount = pool->AmountAfter(since);
    ShowBar(currentAmount);
    const int whole = int(std::ceil(currentAmount));
    if (currentAmount >= pool->MaxAmount)
        amountText->SetText(fmt::format("{} - {}", whole, Localization::Get(Full)));
    else if (std::abs(since.Seconds()) % 20 >= 10) // amount and time take turns
        amountText->SetText(fmt::format("{} / {}", whole, pool->MaxAmount));
    else
    {
        double left = std::floor((pool->MaxAmount - currentAmount) * pool->SecondsPerCoral);
        amountText->SetText(DisplayUtil::ToString(TimeSpan::FromSeconds(left), false, true, true));
    }
}

void TempleRewardButton::ShowBar(double amount)
{
    bar->SetAnchors({0, 0}, {float(std::floor(amount * 100 / pool->MaxAmount) / 100), 1});
}

// ---- Emptying it ----

void TempleRewardButton::OnClick()
{
    auto* coral = Collection::GetObject<Data::Item>(TempleManager::Coral);
    if (!coral || !pool || currentAmount <= 0) return;
    const double amount = std::exchange(currentAmount, 0);
    collectButton->Interactable = false;
    lastCollected = ProjectedNow();
    Save();

    isEmptying = true;
    Tweens::Run(this, 1, 0, 1,
                {this,
                 [this, amount](float left)
                 {
                     double rest = std::floor(amount * left);
                     ShowBar(rest);
                     amountText->SetText(fmt::format("{} / {}", rest, pool->MaxAmount));
                 }})
        .OnEnd(this, [this] { isEmptying = false; });

    if (Logic::LockExtension::IsLocked(coral)) Logic::LockExtension::Unlock(coral);
    Logic::ItemExtension::Change(coral, {.Current = float(std::ceil(amount))}, Logic::ResourceChangeType::Gain, "Collect Coral",
                                 TempleManager::Coral);
    if (TempleManager::instance) TempleManager::instance->CheckCorals();
    Refresh();
}

void TempleRewardButton::LoadLastTime()
{
    auto stored = Collection::TryGetString(pool->id);
    auto time = stored ? DateTime::Read(stored->View(), TimePattern) : std::nullopt;
    lastCollected = time.value_or(ProjectedNow());
    if (!time) Save();
}

void TempleRewardButton::Save() const
{
    if (Data::Hourglass::IsEnforced()) Collection::TrySetString(pool->id, lastCollected.Write(TimePattern));
}

}
