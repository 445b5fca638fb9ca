#pragma once

#include "engine/core/Component.h"

#include <bit>
#include <concepts>

namespace Engine
{

// Base of the components that layouts are made of. Their fields may be set at any time: the layout step compares them with
// what they were.
class LayoutPart : public Component
{
public:
    LayoutPart();
    ~LayoutPart() override;

protected:
    // One number for all that the layout depends on here.
    virtual uint64_t Fingerprint() const = 0;
    template<class... V> static uint64_t Mix(V... values)
    {
        uint64_t mixed = 0;
        auto add = [&](float value) { mixed = (mixed ^ std::bit_cast<uint32_t>(value)) * 0x9E3779B97F4A7C15ull; };
        (add(float(values)), ...);
        return mixed;
    }

private:
    friend class LayoutStep;
    uint64_t seen = 0;
    size_t place = 0; // in the layout step's list
};

}
