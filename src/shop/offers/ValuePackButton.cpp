#include "shop/offers/ValuePackButton.h"

#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Image.h"
#include "shop/offers/ValuePackManager.h"
#include "ui/game/Game.h"
#include "ui/widgets/CounterView.h"

#include <algorithm>

namespace ThornwakeIsland
{

using namespace Engine;

void ValuePackButton::OnCreate()
{
    instance = this;
    Object->SetActive(false);
}

void ValuePackButton::OnEnable()
{
    Run(turns, TakeTurns());
}

void ValuePackButton::OnDisable()
{
    turns.Stop();
    Ring(false);
}

void ValuePackButton::UpdateContent(std::vector<Sprite*> newSigns, int counter)
{
    signs = std::move(newSigns);
    Object->SetActive(true);
    counterView->UpdateCount(this, counter);
    Ring(counter > 0);
}

Routine ValuePackButton::TakeTurns()
{
    while (true)
    {
        co_await Wait(3);
        auto shown = std::ranges::find(signs, sign->Picture);
        if (shown != signs.end()) ++shown;
        if (shown == signs.end()) shown = signs.begin();
        if (!signs.empty()) sign->Picture = *shown;
    }
}

void ValuePackButton::Ring(bool on)
{
    if (on == effectAnim.IsRunning()) return;
    effectAnim.Kill();
    sign->Object->SetAngle(0);
    sign->Object->SetScale({1, 1});
    if (!on) return;
    effectAnim = Tweens::Sequence(this);
    effectAnim.Interval(5);
    for (float angle : {12.0f, -10.0f, 6.0f, 0.0f}) effectAnim.Append(Tweens::Rotate(sign->Object, angle, 0.09f));
    effectAnim.Interval(5).Append(Tweens::PunchScale(sign->Object, {0.25f, 0.25f}, 0.5f, 4));
    effectAnim.SetLoops(-1);
}

void ValuePackButton::OnClick()
{
    if (Game::TutorialCanOpen("buyer_pack")) ValuePackManager::instance->ShowOfferView();
}

}
