#pragma once

#include "engine/core/Node.h"

#include <vector>

namespace Engine
{

class Toggle;

// Toggles of which one is on: turning one on turns the others off, and a tap on the one that is on leaves it on.
class ToggleGroup : public Component
{
public:
    // Null as long as none was turned on.
    Toggle* Current() const;

private:
    friend class Toggle;
    std::vector<Toggle*> toggles;
};

}
