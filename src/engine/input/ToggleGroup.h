#pragma once

#include "engine/core/Node.h"

namespace Engine
{

class Toggle;

// Toggles of which one is on: turning one on turns off the one before, and a tap on the one that is on leaves it on.
class ToggleGroup : public Component
{
public:
    // Null as long as none was turned on.
    Toggle* Current() const { return current.Get(); }

private:
    friend class Toggle;
    Ref<Toggle> current;
};

}
