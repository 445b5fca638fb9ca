#pragma once

#include "engine/core/Node.h"
#include "ui/widgets/FirstSight.h"

#include <string>

namespace Engine
{
class Image;
class Label;
struct Sprite;
}

namespace ThornwakeIsland
{

class LanguageView;

// A language to choose, written in its own letters.
class LanguageItem : public Engine::Component
{
public:
    // Set by the template.
    Engine::Label* text = nullptr;
    Engine::Image* stamp = nullptr;
    Engine::Node* chosen = nullptr; // seen on the one that was chosen

    void Init(LanguageView* view, std::string_view languageCode, int localizationId);
    void OnClick();

    static Engine::Sprite* StampOf(std::string_view code);

private:
    LanguageView* view = nullptr;
    std::string code;
    FirstSight list; // it comes where "Language" was tapped
};

}
