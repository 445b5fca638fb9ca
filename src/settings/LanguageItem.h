#pragma once

#include "engine/core/Node.h"

#include <string>

namespace Engine
{
class Label;
}

namespace ThornwakeIsland
{

class LanguageView;

// A language to choose, written in its own letters.
class LanguageItem : public Engine::Component
{
public:
    Engine::Label* text = nullptr;

    void Init(LanguageView* view, std::string_view languageCode, int localizationId);
    void OnClick();

private:
    LanguageView* view = nullptr;
    std::string code;
};

}
