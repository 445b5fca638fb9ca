#include "ui/stats/RushStatView.h"

#include "content/language/Localization.h"
#include "content/records/game/CookBook.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Image.h"
#include "engine/layout/LayoutElement.h"
#include "engine/letters/Label.h"
#include "engine/sound/Sound.h"
#include "rules/Show.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/settings/GlobalSettings.h"
#include "rules/shop/MissingManager.h"
#include "rules/shop/ShopManager.h"
#include "ui/dialogs/ConfirmationView.h"
#include "ui/game/Game.h"

#include <cmath>
#include <fmt/format.h>

namespace ThornwakeIsland
{

using namespace Engine;

void RushStatView::OnCreate()
{
    Localization::OnUpdate.Add(this, &RushStatView::Refresh);
}

void RushStatView::Init()
{
    Clear();
}

void RushStatView::Clear()
{
    Vanish();
    rushingInProgress = false;
    target = nullptr;
    calculate = nullptr;
    rush = nullptr;
    price.reset();
}

void RushStatView::Offer(const Data::Base* what, std::function<Price()> newCalculate,
                         std::function<void(const Data::ItemModifier&)> newRush, Data::RushType type)
{
    if (what != target) rushingInProgress = false;
    target = what;
    calculate = std::move(newCalculate);
    rush = std::move(newRush);
    rushType = type;
    Refresh();
}

// ---- Coming and going ----

static constexpr float Height = 23;

void RushStatView::ShowWhile(bool isBusy)
{
    bool isWanted = isBusy && Game::TutorialCanUse("rush");
    if (isWanted != shown) isWanted ? Show() : Hide();
}

void RushStatView::Show()
{
    shown = true;
    rushingInProgress = false;
    Object->SetActive(true);
    if (!canAnimate) return;
    Sound::Play("rush_button_show");
    Tweens::Kill(content);
    content->SetScale({0, 0});
    Tweens::Scale(content, {1, 1}, 0.3f).SetEase(Ease::OutBack).SetDelay(0.2f);
    if (!layout || layout->Ignore) return;
    Tweens::Kill(layout);
    layout->Preferred.Y = 0;
    Tweens::Preferred(layout, {layout->Preferred.X, Height}, 0.4f).SetEase(Ease::OutBack);
}

void RushStatView::Hide()
{
    shown = false;
    auto end = [this] { Object->SetActive(false); };
    if (!canAnimate) return end();
    Tweens::Kill(content);
    Tween last = Tweens::Scale(content, {0, 0}, 0.3f).SetEase(Ease::InBack);
    if (layout && !layout->Ignore)
    {
        Tweens::Kill(layout);
        last = Tweens::Preferred(layout, {layout->Preferred.X, 0}, 0.4f).SetEase(Ease::InBack).SetDelay(0.2f);
    }
    last.OnEnd(this, end);
}

void RushStatView::Vanish()
{
    shown = false;
    Tweens::Kill(content);
    Tweens::Kill(layout);
    Object->SetActive(false);
}

// ---- The price ----

void RushStatView::OnEnable()
{
    rushingInProgress = false; // what was paid may have ended unseen
    button.Begin();
    Run(UpdatePrice());
}

Routine RushStatView::UpdatePrice()
{
    for (;;)
    {
        Refresh();
        co_await Wait(3);
    }
}

void RushStatView::Refresh()
{
    price = calculate ? calculate() : std::nullopt;
    if (!price)
    {
        if (shown) Hide();
        return;
    }
    iconImage->Object->SetActive(rushType != Data::RushType::Half);
    fullImage->Object->SetActive(rushType == Data::RushType::Half);
    if (rushingInProgress) return;
    constexpr int Free = 651;
    if (float gems = std::abs(price->Current); gems == 0)
        WriteWords(Localization::Get(Free));
    else
        WriteNumber(fmt::format("{} <b><i><sprite name=icons_diamond{}></i></b>", gems, smallText ? "_min" : ""));
}

// ---- Paying ----

void RushStatView::OnClick()
{
    if (!shown || rushingInProgress || !button.IsSeen()) return;
    Sound::Play("rush_button_click");
    Refresh();
    if (!price) return;

    // What is asked now may be answered when the button is about something else, or has gone.
    auto again = [self = Ref(this), what = target](void (RushStatView::*act)())
    {
        if (self && self->shown && self->target == what) (self.Get()->*act)();
    };
    auto gems = [self = Ref(this), what = target]
    { return self && self->shown && self->target == what && self->price ? int(std::abs(std::floor(self->price->Current))) : 0; };
    if (!ShopManager::CanPay(Logic::ItemExtension::ToMissingItem(*price)))
    {
        MissingManager::Info missing = MissingManager::Buy(&*price, false);
        missing->GemsNow = gems;
        missing->Callback = [again] { again(&RushStatView::Buy); }; // the player has said yes by then
        Show::Missing(missing);
        return;
    }
    if (gems() <= GlobalSettings::GetValue(GlobalSettings::RUSH_CONFIRM_THRESHOLD)) return Buy();
    ConfirmationView::Show(
        [again](bool yes)
        {
            if (yes) again(&RushStatView::Buy);
        },
        gems, target);
}

void RushStatView::Buy()
{
    Refresh();
    if (!price || rushingInProgress || !ShopManager::CanPay(Logic::ItemExtension::ToMissingItem(*price))) return;
    rushingInProgress = true;
    auto call = rush; // the button may be about something else before it ends
    call(Data::ItemModifier(*price));
    Refresh();
}

}
