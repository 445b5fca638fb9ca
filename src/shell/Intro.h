#pragma once

#include "engine/core/Node.h"
#include "engine/input/Handlers.h"

#include <vector>

namespace Engine
{
class Label;
}

namespace ThornwakeIsland::Animation
{

// Tells a newcomer how it all began: pictures that drift slowly behind a window, with a line of text each. A tap goes on to the
// next. Then the loader goes on with the start.
class Intro : public Engine::Component, public Engine::ClickHandler
{
public:
    static constexpr float Seconds = 6; // each picture

    struct Page
    {
        Engine::Node* picture = nullptr; // hidden until its turn
        Engine::Vec2 from, to;           // of its drift: the upper left corner of the narrowest window, in the picture
        int text = 0;
        const char* sound = ""; // rings on into the next page
        float drifted = 0;      // the share of its way
    };

    // Set by the scene.
    std::vector<Page> pages;
    Engine::Node* window = nullptr; // holds the pictures
    Engine::Node* slot = nullptr;   // holds the words
    Engine::Label* words = nullptr;
    Engine::Node* hand = nullptr; // shows how to go on, until the player does

    void SkipAnimation();

    void OnCreate() override;
    void OnStart() override { Run(Tell()); }
    void OnFrame() override;
    void OnResize() override;
    void OnPointerClick(Engine::PointerEvent&) override;

private:
    Engine::Routine Tell();
    void GoOn();
    void Place(const Page& page);

    bool isTapped = false;
};

}
