#pragma once

#include "engine/input/Handlers.h"
#include "engine/sound/Sound.h"
#include "rules/work/Hourglass.h"
#include "ui/dials/BasicDialView.h"

#include <optional>

namespace Engine
{
class Canvas;
}

namespace ThornwakeIsland
{

// A dial that covers the screen: buildings and the map. Each has its own movements.
template<class M, class V> class VerticalDialView : public BasicDialView<M, V>
{
    using Dial = BasicDialView<M, V>;

public:
    Engine::Canvas *canvas = nullptr, *handleCanvas = nullptr; // set by the scene

    // A finger that touches a card chooses it at once. If it then moves the map or the list, or a second finger comes to pinch the
    // map, the card that was chosen before is chosen again.
    void Press(V* card, const Engine::PointerEvent& finger);
    void Release(const Engine::PointerEvent& finger); // also for a finger that was lost
    bool WasTapped() const;                           // whether the last press was short, and its card is still chosen

protected:
    void TakeBack(); // chooses again what was chosen before the finger came that still touches a card
    virtual void ChooseAgain(M* model);

    // The sound comes with the call, before the routine runs.
    Engine::Routine OpenDialAnimation() override
    {
        Engine::Sound::Play("dial_open_vertical");
        return Dial::OpenDialAnimation();
    }
    Engine::Routine CloseDialAnimation() override
    {
        Engine::Sound::Play("dial_close_vertical");
        return Dial::CloseDialAnimation();
    }

private:
    struct Pressed
    {
        int Finger;
        M *Chosen, *Before;
    };
    std::optional<Pressed> pressed;
    Engine::DateTime pressTime; // on the game's clock
};

template<class M, class V> void VerticalDialView<M, V>::Press(V* card, const Engine::PointerEvent& finger)
{
    if (pressed) return TakeBack();
    pressed = {finger.Id, card->Model(), this->currentModel};
    pressTime = Data::Hourglass::ProjectedNow();
    bool isNew = card->Model()->IsNew;
    this->Select(card);
    card->Model()->IsNew = isNew; // the finger may be on the mark that says so, which must stay until it leaves
    this->Focus(card);
}

template<class M, class V> void VerticalDialView<M, V>::Release(const Engine::PointerEvent& finger)
{
    if (!pressed || pressed->Finger != finger.Id) return;
    if (finger.HasMoved()) return TakeBack();
    if (this->Get(pressed->Chosen)) pressed->Chosen->IsNew = false;
    pressed.reset();
    this->UpdateTags();
}

template<class M, class V> bool VerticalDialView<M, V>::WasTapped() const
{
    constexpr double Tap = 0.3; // seconds
    return (Data::Hourglass::ProjectedNow() - pressTime).TotalSeconds() < Tap;
}

template<class M, class V> void VerticalDialView<M, V>::TakeBack()
{
    if (!pressed) return;
    const Pressed last = *std::exchange(pressed, std::nullopt);
    pressTime = {};
    if (last.Chosen != this->currentModel || last.Before == last.Chosen || !this->Get(last.Before)) return;
    ChooseAgain(last.Before);
}

template<class M, class V> void VerticalDialView<M, V>::ChooseAgain(M* model)
{
    this->Select(model);
    this->Focus(model);
    this->UpdateTags();
}

}
