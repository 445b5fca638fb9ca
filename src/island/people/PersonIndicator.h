#pragma once

#include "ui/views/ContainerView.h"

namespace ThornwakeIsland
{
namespace Data
{
class Person;
}

// A person's mark, which is on or off.
class PersonIndicator : public ContainerView<Data::Person>
{
public:
    // Set by the template.
    Engine::Node* imageOn = nullptr;
    Engine::Node* imageOff = nullptr;

    bool On() const { return on; }
    void SetOn(bool value);

private:
    bool on = false, init = false;
};

}
