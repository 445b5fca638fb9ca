#pragma once

#include "engine/core/Event.h"
#include "ui/views/BasicView.h"

namespace Engine
{
class Button;
class Label;
}

namespace ThornwakeIsland
{

// Which of how many cards is on top, between two arrows that step to the one before and the next. Without cards it folds up.
class PeopleIndicator : public BasicView
{
public:
    Engine::Event<> OnNavigateLeft, OnNavigateRight;

    // Set by the scene.
    Engine::Label* peopleCountText = nullptr;
    Engine::Node* counter = nullptr; // the text with its ground
    Engine::Node* leftArrow = nullptr;
    Engine::Node* rightArrow = nullptr;
    Engine::Button* left = nullptr;
    Engine::Button* right = nullptr;

    void Set(int current, int count); // the current one is counted from 0

    void Refresh() override;
    void OnCreate() override;

private:
    int current = 0, count = 0;
};

}
