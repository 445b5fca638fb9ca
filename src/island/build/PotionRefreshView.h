#pragma once

#include "engine/core/Node.h"
#include "engine/core/values/DateTime.h"
#include "ui/widgets/FirstSight.h"

namespace Engine
{
class Button;
class Label;
struct Sprite;
}

namespace ThornwakeIsland
{

// Draws new prices for all medicine that can be made: once in a while for nothing, before that for
// gems. It needs the server's time, which players can't turn forward.
class PotionRefreshView : public Engine::Component
{
public:
    // Set by the scene.
    Engine::Label* timerText = nullptr;        // when the next free draw is due
    Engine::Label* normalButtonText = nullptr; // while it is free
    Engine::Node* price = nullptr;             // else
    Engine::Label* priceButtonText = nullptr;
    Engine::Button* refreshButton = nullptr;
    Engine::Sprite *freeSprite = nullptr, *gemSprite = nullptr; // its ground

    void OnCreate() override;
    void OnEnable() override { Initialize(); }
    void OnDisable() override;

private:
    void Initialize();
    Engine::Routine Tick();
    void Refresh();
    void UpdateText(const std::string& text);
    void UpdateButton(bool isFree, const std::string& text);

    void OnRefreshClick();
    void Draw();
    void ChangeCost();

    Engine::TimeSpan Remaining() const; // of the wait for a free draw; nothing or less: it is due

    Engine::DateTime lastRefreshTime;
    bool toggleFlavor = false; // the colon blinks
    FirstSight offers;         // of two quick draws nobody would see the first
    Engine::RoutineHandle ticker;
};

}
