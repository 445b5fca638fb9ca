#pragma once

#include "ui/views/BasicView.h"

namespace ThornwakeIsland
{

// Base of the screens that look after their entries themselves: the healing screen and the stack of people. All others are
// a BasicGroupView.
class GroupView : public BasicView
{
public:
    Engine::Node* containerTransform = nullptr; // holds the entries; set by the scene

    virtual void Load() {} // a game is there: take its models
};

// One whose entries can be chosen.
template<class T, class U> class SelectableGroupView : public GroupView
{
public:
    virtual U* CurrentView() const { return nullptr; }
    virtual T* CurrentModel() const { return nullptr; }
};

}
