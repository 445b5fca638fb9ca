#pragma once

#include "garden/board/pool/Poolable.h"

#include <functional>
#include <string>

namespace Engine
{
class Label;
}

namespace ThornwakeIsland::Gardens
{

// A button among the words of a note. It does once what it is for.
class GardenPopupButton : public Poolable
{
public:
    Engine::Label* text = nullptr;

    void Init(const std::string& words, std::function<void()> does);
    void OnClick();
    void Destroy() override;

private:
    std::function<void()> callback;
};

}
