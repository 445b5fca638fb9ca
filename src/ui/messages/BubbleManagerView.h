#pragma once

#include "engine/core/Node.h"

#include <string>

namespace ThornwakeIsland
{

// The layer for people's speech bubbles. Without an instance there are none.
class BubbleManagerView : public Engine::Component
{
public:
    // Shows the bubble above the target, a moment later: then the player has let go of that card.
    static void AddBubble(const std::string& text, Engine::Node* target);
    static void RemoveAllBubbles(); // at once

    void OnCreate() override { instance = this; }

private:
    static inline Engine::Ref<BubbleManagerView> instance;
};

}
