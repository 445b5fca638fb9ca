#pragma once

#include "ui/views/BasicView.h"

#include <unordered_map>

namespace Engine
{
class Label;
}

namespace ThornwakeIsland
{

// The red badge that says how much waits behind a button. Several sources can add to it; at 0 it is hidden.
class CounterView : public BasicView
{
public:
    Engine::Label* countText = nullptr;

    void UpdateCount(const Engine::Trackable* source, int value);
    int GetCount(const Engine::Trackable* source) const; // 0 for a source that never said anything

    void Refresh() override;

private:
    std::unordered_map<const Engine::Trackable*, int> counts;
};

}
