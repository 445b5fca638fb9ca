#pragma once

#include "engine/core/Node.h"

#include <string>

namespace Engine
{
class Label;
}

namespace ThornwakeIsland
{

// What somebody says: pops up above their card, follows it, and goes by itself. From the pool "views".
class SpeechBubble : public Engine::Component
{
public:
    Engine::Label* contentText = nullptr;

    void Open(const std::string& text, Engine::Node& target, float delay);
    void Close();
    void Remove(); // at once

    void OnLateFrame() override { Follow(); }

private:
    void Follow();

    Engine::Ref<Engine::Node> target, stack; // who speaks, and where their card lies with others
    float height = 0;                        // of the words above it
    uint32_t hiddenTimes = 0;                // of the target, when it began to speak
};

}
