#include "shop/packs/PackView.h"

#include "engine/core/tweens/Tweens.h"
#include "engine/draw/clips/ClipPlayer.h"
#include "engine/input/Button.h"
#include "engine/letters/Label.h"
#include "engine/sound/Sound.h"
#include "shop/GemPayment.h"
#include "ui/dialogs/GameNavigation.h"
#include "ui/game/Game.h"
#include "ui/views/GameMember.h"

namespace ThornwakeIsland
{

using namespace Engine;

void PackView::Show()
{
    Grow(height);
    enableBuying = done = true;
    Refresh();
}

void PackView::Refresh()
{
    SetSelling(true);
    price.Begin();
    buyText->SetText(WriteGems(Price()));
}

void PackView::SetSelling(bool isSelling)
{
    buyContainer->SetActive(isSelling);
    buyButton->Object->SetActive(isSelling);
    packContainer->SetActive(!isSelling);
    okButton->Object->SetActive(!isSelling);
    if (againButton) againButton->Object->SetActive(false);
    panel->SetActive(false);
}

void PackView::OnBuyClick()
{
    if (price.IsSeen()) Buy();
}

void PackView::Buy()
{
    if (!enableBuying || state == DialogState::CLOSED || state == DialogState::CLOSING) return;
    auto again = [self = Ref(this)]
    {
        if (self) self->Buy();
    };
    if (!PayGems(Price(), "Buy card pack", "buyCardPack", again)) return;
    Take();
    Game::ScheduleAutoSave(); // else players could end the program and draw again
    enableBuying = done = false;
    SetSelling(false);
    Run(opening, Flow());
}

Routine PackView::Flow()
{
    constexpr float BeforeCards = 1.2f, Growing = 0.5f;
    okButton->Object->SetActive(false);
    envelope->Object->SetActive(true);
    envelope->Play(clip);
    Sound::Play("card_pack_open");
    co_await Wait(BeforeCards);
    panel->SetActive(true);
    panel->SetScale({0.5f, 0.5f});
    co_await Ended(Tweens::Scale(panel, {1, 1}, Growing).SetEase(Ease::OutBack));
    done = true;
    okButton->Object->SetActive(true);
    enableBuying = againButton;
    if (againButton) againButton->Object->SetActive(true);
    GameMember::Redraw(Place::ShopView);
}

void PackView::Hide()
{
    if (done)
        DialogView::Hide();
    else
        GameNavigation::Blocked();
}

void PackView::OnHideEnd()
{
    DialogView::OnHideEnd();
    panel->SetActive(false);
}

void PackView::Unload()
{
    opening.Stop();
    Tweens::Kill(panel);
    done = true;
    if (IsVisible()) Hide();
}

}
