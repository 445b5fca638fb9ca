#include "garden/host/GardenButton.h"

#include "content/records/game/World.h"
#include "content/store/Collection.h"
#include "engine/core/tweens/Sequence.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/input/Button.h"
#include "engine/sound/Sound.h"
#include "garden/host/DialogGarden.h"
#include "ui/game/Game.h"

#include <algorithm>

namespace ThornwakeIsland
{

using namespace Engine;

void GardenButton::OnCreate()
{
    instance = this;
    button->Object->SetActive(false);
    button->Clicked.Add(this, &GardenButton::OnClick);
}

void GardenButton::OnStart()
{
    Run(Appear());
}

void GardenButton::OnResize()
{
    constexpr float Home = -138, FromEdge = 18;
    place->SetPosition({std::max(Home, FromEdge - Object->Size().X / 2), place->Position().Y});
}

bool GardenButton::CheckValidity()
{
    return Game::IsReady() && Data::Collection::World()->UseGarden;
}

Routine GardenButton::Appear()
{
    co_await Until(&GardenButton::CheckValidity);
    button->Object->SetActive(true);
    bubble->SetScale({0, 0});
    Tweens::Sequence(bubble)
        .Interval(5)
        .Append(Tweens::Scale(bubble, {1, 1}, 1.3f).SetEase(Ease::OutElastic))
        .Interval(4)
        .Append(Tweens::Scale(bubble, {0, 0}, 0.4f).SetEase(Ease::InBack))
        .SetLoops(-1);
}

void GardenButton::OnClick()
{
    if (!Game::TutorialCanOpen("buyer_pack")) return;
    Sound::Play("button_click");
    DialogGarden::instance->Show();
}

}
