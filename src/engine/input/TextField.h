#pragma once

#include "engine/core/Event.h"
#include "engine/core/Node.h"
#include "engine/input/Handlers.h"

#include <string>

namespace Engine
{

class Label;

// One line of text that the player types. A tap gives it the keyboard, Enter, Back or a tap elsewhere takes it away.
class TextField : public Component, public ClickHandler
{
public:
    Label* Shown = nullptr; // shows the text and, while typing, the caret
    int MostLetters = 200;
    Event<const std::string&> Changed;
    Event<const std::string&> Entered; // with Enter

    const std::string& Content() const { return text; }
    void SetText(const std::string& text, bool tell = true);

    bool IsTyping() const;

    void OnDisable() override;
    void OnFrame() override;
    void OnPointerClick(PointerEvent& pointer) override;

private:
    void Refresh();
    std::string text;
    size_t caret = 0; // in bytes
};

}
