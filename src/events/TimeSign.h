#pragma once

#include "engine/core/Node.h"

#include <string>

namespace Engine
{
class Image;
class Label;
}

namespace ThornwakeIsland
{

// A sign on the map, beside the place of something that comes and goes: how long that takes, or where to go first.
class TimeSign : public Engine::Component
{
public:
    // Set by the scene.
    Engine::Node* track = nullptr; // all of it
    Engine::Label *textDescription = nullptr, *textTime = nullptr;
    Engine::Label* textCondition = nullptr; // in place of both
    Engine::Node* bar = nullptr;
    Engine::Image* fullBar = nullptr; // its right anchor tells what is left

protected:
    void ShowTime(int caption, const std::string& time, double share);
    void ShowCondition(const std::string& condition);
};

}
