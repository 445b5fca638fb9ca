#pragma once

#include "ui/text/DisplayUtil.h"
#include "ui/views/BasicView.h"

namespace Engine
{
class Label;
}

namespace ThornwakeIsland
{

// How many people, or birds, are somewhere.
class PeopleStatView : public BasicView
{
public:
    Engine::Label* peopleText = nullptr; // set by the template

    void SetText(int count, PeopleStatType type);
};

}
