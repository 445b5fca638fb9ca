#pragma once

#include "engine/core/Event.h"
#include "engine/input/Control.h"
#include "engine/input/Handlers.h"

#include <string>

namespace Engine
{

class Label;

// One line of text that the player types. A tap gives it the keyboard; Enter, Back or a tap elsewhere takes it away.
class TextField : public Control, public ClickHandler
{
public:
    Label* Shown = nullptr; // shows the text and, while typing, the caret
    int MostLetters = 200;
    Event<const std::string&> Changed;
    Event<const std::string&> Entered; // with Enter

    static constexpr Turn FrameTurn = Turn::First; // it uses the keys up before others ask for them

    const std::string& Content() const { return text; }
    void SetText(const std::string& text, bool tell = true);

    // The field that has the keyboard, or null.
    static TextField* Typing() { return typing.Get(); }

    void OnDisable() override { Leave(); }
    void OnFrame() override;
    void OnPointerClick(PointerEvent&) override;

private:
    void Edit();
    void Leave();
    void Show();

    static inline Ref<TextField> typing;
    std::string text;
    size_t caret = 0; // in bytes
};

}
