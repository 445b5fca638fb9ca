#pragma once

#include "engine/core/Node.h"

#include <string>

namespace ThornwakeIsland
{

// The layer for what people say. Without one nobody says anything.
class BubbleManagerView : public Engine::Component
{
public:
    // Says it above the target, as soon as whoever asked has let go of the card.
    static void AddBubble(const std::string& text, Engine::Node* target);
    static void RemoveAllBubbles(); // at once

    void OnCreate() override { instance = this; }

private:
    static inline Engine::Ref<BubbleManagerView> instance;
};

}
