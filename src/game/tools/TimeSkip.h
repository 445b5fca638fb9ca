#pragma once

#include "engine/core/Node.h"

namespace Engine
{
class Label;
class Slider;
}

namespace ThornwakeIsland
{

// For developers: lets the game's clock jump ahead, by the slider's share of a day, an hour, a minute or a second.
class TimeSkip : public Engine::Component
{
public:
    // Set by the scene.
    Engine::Slider* slider = nullptr;
    Engine::Label* durationText = nullptr;

    void SkipDay() { Skip(24, 3'600'000); }
    void SkipHour() { Skip(60, 60'000); }
    void SkipMinute() { Skip(60, 1'000); }
    void SkipSecond() { Skip(1'000, 1); }

    void OnFrame() override;

private:
    void Skip(float units, int milliseconds); // whole units only
};

}
