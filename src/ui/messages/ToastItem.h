#pragma once

#include "engine/core/Node.h"
#include "engine/input/Handlers.h"

#include <functional>
#include <string>

namespace Engine
{
class Label;
}

namespace ThornwakeIsland
{

// One short message: grows in, can be read for a while, shrinks and goes back to its pool. One that isn't needed any more goes at
// once, and so does one that is tapped: it may hide what the player is looking for.
class ToastItem : public Engine::Component, public Engine::ClickHandler
{
public:
    // Set by the template.
    Engine::Label* text = nullptr;
    bool animateIntro = true, animateOutro = true;

    void Init(std::string words, float seconds, bool enableWordWrap, std::function<bool()> isOver = {});
    void Remove();

    void OnPointerClick(Engine::PointerEvent&) override { Remove(); }

private:
    Engine::Routine Live(float seconds);
    Engine::Routine GiveWay(std::function<bool()> isOver);
};

}
