#include "engine/input/Keys.h"

#include "engine/core/Stage.h"

namespace Engine
{

namespace
{

// A bit for each key.
struct Keyboard
{
    uint32_t Down = 0, WentDown = 0, Coming = 0, Leaving = 0;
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

bool Keys::IsDown(Key key)
{
    return Keyboard::Get().Down & Bit(key);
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
    Keyboard::Get().Coming |= Bit(key);
}

void Keys::Release(Key key)
{
    Keyboard::Get().Leaving |= Bit(key);
}

void Keys::Type(const std::string& text)
{
    Keyboard::Get().ComingText += text;
}

void Keys::Step()
{
    Keyboard& keys = Keyboard::Get();
    keys.WentDown = std::exchange(keys.Coming, 0);
    keys.Down = (keys.Down | keys.WentDown) & ~std::exchange(keys.Leaving, 0);
    keys.Typed = std::exchange(keys.ComingText, {});
}

}
