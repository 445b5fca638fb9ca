#pragma once

#include "engine/core/Node.h"

#include <string>

namespace Engine
{
class Button;
class Image;
class Label;
struct Sprite;
}

namespace ThornwakeIsland::Gardens
{

// Help that can be bought beside the bed. It shows its price, how many the player has of it, or when it opens.
class GardenButton : public Engine::Component
{
public:
    Engine::Sprite* disabledButton = nullptr;
    Engine::Button* button = nullptr;
    Engine::Image* buttonImage = nullptr;
    Engine::Label* textPrice = nullptr;
    Engine::Label* textLocked = nullptr;
    Engine::Image* iconReward = nullptr; // gems

    void SetData(int amount, int price, const std::string& whenUnlocked, bool unlocked, bool active);
};

}
