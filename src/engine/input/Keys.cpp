#include "engine/input/Keys.h"

#include "engine/core/Stage.h"

namespace Engine
{

namespace
{

// A bit for each key.
struct Keyboard
{
    uint32_t WentDown = 0, Coming = 0;
    std::string Typed, ComingText;

    static Keyboard& Get() { return Stage::Current()->Part<Keyboard>(); }
};

uint32_t Bit(Key key)
{
    return 1u << int(key);
}

}

bool Keys::WentDown(Key key)
{
    return Keyboard::Get().WentDown & Bit(key);
}

const std::string& Keys::Typed()
{
    return Keyboard::Get().Typed;
}

void Keys::Use()
{
    Keyboard::Get().WentDown = 0;
    Keyboard::Get().Typed.clear();
}

void Keys::Press(Key key)
{
    Keyboard::Get().Coming |= Bit(key) | (key == Key::Escape ? Bit(Key::Back) : 0);
}

void Keys::Type(const std::string& text)
{
    Keyboard::Get().ComingText += text;
}

void Keys::Step()
{
    Keyboard& keys = Keyboard::Get();
    keys.WentDown = std::exchange(keys.Coming, 0);
    keys.Typed = std::exchange(keys.ComingText, {});
}

}
