#pragma once

#include "engine/core/Node.h"
#include "tutorial/TutorialPart.h"

namespace Engine
{
class Image;
struct Sprite;
}

namespace ThornwakeIsland
{

class TutorialMessageItem;

// The hand that shows newcomers what to do, again and again, with a bubble that says why.
class TutorialHand : public Engine::Component
{
public:
    // Set by the scene.
    Engine::Image* icon = nullptr;
    Engine::Sprite* press = nullptr;
    Engine::Image* shade = nullptr; // over the camp, as long as something is said: only what is needed is bright

    void Show(const TutorialHint& wanted); // what it shows already goes on
    bool IsSpeaking() const { return message; }
    void Insist(); // the player tried something else: the bubble with its words bounces

private:
    void Say(int text);
    void MoveMessage(Engine::Vec2 target);
    Engine::Vec2 PlaceOf(const Engine::Node& target) const; // on this canvas, whichever camera looks at the target

    TutorialHint shown;
    double since = 0;
    TutorialMessageItem* message = nullptr;
};

}
