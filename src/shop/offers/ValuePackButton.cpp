#include "shop/offers/ValuePackButton.h"

#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Image.h"
#include "engine/draw/pictures/Sprites.h"
#include "shell/game/Game.h"
#include "shop/offers/ValuePackManager.h"
#include "ui/widgets/CounterView.h"

namespace ThornwakeIsland
{

using namespace Engine;

void ValuePackButton::OnCreate()
{
    instance = this;
    Object->SetActive(false);
}

void ValuePackButton::UpdateContent(std::vector<std::string> offers, int counter)
{
    signs = std::move(offers);
    Object->SetActive(true);
    counterView->UpdateCount(this, counter);
    Ring(counter > 0);
}

void ValuePackButton::OnClick()
{
    if (Game::TutorialCanOpen("buyer_pack")) ValuePackManager::instance->ShowOfferView();
}

void ValuePackButton::Ring(bool on)
{
    if (on == effectAnim.IsRunning()) return;
    effectAnim.Kill();
    bell->SetAngle(0);
    if (!on) return;
    effectAnim = Tweens::Sequence(this);
    effectAnim.Interval(5);
    for (float angle : {12.0f, -10.0f, 6.0f, 0.0f}) effectAnim.Append(Tweens::Rotate(bell, angle, 0.09f));
    effectAnim.SetLoops(-1);
}

Routine ValuePackButton::ShowSigns()
{
    for (size_t shown = 0;; ++shown)
    {
        co_await Wait(3);
        if (signs.empty()) continue;
        const std::string sign = "offer_" + signs[shown % signs.size()];
        bell->Get<Image>()->Picture = Sprites::Get(sign);
    }
}

void ValuePackButton::OnEnable()
{
    Run(show, ShowSigns());
}

void ValuePackButton::OnDisable()
{
    show.Stop();
    Ring(false);
}

}
