#pragma once

#include "engine/core/Event.h"
#include "engine/core/Node.h"
#include "ui/widgets/FirstSight.h"

#include <memory>

namespace Engine
{
class Image;
class Label;
struct Sprite;
}

namespace ThornwakeIsland
{

class StoryChoice;

// One of the answers that the player has. Its look tells what comes of it.
class LogbookButton : public Engine::Component
{
public:
    Engine::Event<LogbookButton&> OnClick;

    // Set by the template.
    Engine::Label* textField = nullptr;
    Engine::Image* buttonImage = nullptr;
    Engine::Sprite *spriteDefault = nullptr, *spriteFight = nullptr, *spriteEscape = nullptr, *spriteClose = nullptr,
                   *spriteDisabled = nullptr;

    const std::shared_ptr<StoryChoice>& Data() const { return data; }
    void SetData(std::shared_ptr<StoryChoice> choice);

    void UpdateLook(); // a choice may change while it is offered
    void OnButtonClick();
    void OnCreate() override;
    void OnFrame() override;

private:
    std::shared_ptr<StoryChoice> data;
    bool isPriceOld = false; // a stock has changed
    FirstSight page;         // the last answer always stands at the same place
};

}
