#include "engine/input/TextField.h"

#include "engine/draw/Sight.h"
#include "engine/input/Keys.h"
#include "engine/input/Touches.h"
#include "engine/letters/Label.h"

#include <algorithm>

namespace Engine
{

// Letters have one byte that begins them, and up to three that follow.
static bool Begins(char byte)
{
    return (byte & 0xc0) != 0x80;
}

static size_t Before(const std::string& text, size_t place)
{
    while (place > 0 && !Begins(text[--place])) {}
    return place;
}

static size_t Behind(const std::string& text, size_t place)
{
    while (place < text.size() && !Begins(text[++place])) {}
    return std::min(place, text.size());
}

void TextField::SetText(const std::string& to, bool tell)
{
    if (to == text) return;
    text = to;
    caret = text.size();
    Show();
    if (tell) Changed.Raise(text);
}

void TextField::OnPointerClick(PointerEvent&)
{
    if (!IsInteractable() || typing == this) return;
    if (typing) typing->Leave();
    typing = this;
    caret = text.size();
    Show();
}

void TextField::OnFrame()
{
    if (typing != this) return;
    for (const Touch& touch : Touches())
    {
        if (touch.Phase != TouchPhase::Began) continue;
        Graphic* touched = Sight::Under(touch.Position).What;
        if (!touched || touched->Object->GetAbove<TextField>() != this) return Leave();
    }
    Edit();
    bool isEntered = Keys::WentDown(Key::Enter);
    if (isEntered || Keys::WentDown(Key::Back)) Leave();
    Keys::Use();
    if (isEntered) Entered.Raise(text);
}

void TextField::Edit()
{
    std::string before = text;
    size_t caretBefore = caret;
    if (Keys::WentDown(Key::Left)) caret = Before(text, caret);
    if (Keys::WentDown(Key::Right)) caret = Behind(text, caret);
    if (Keys::WentDown(Key::Home)) caret = 0;
    if (Keys::WentDown(Key::End)) caret = text.size();
    if (Keys::WentDown(Key::Delete)) text.erase(caret, Behind(text, caret) - caret);
    if (Keys::WentDown(Key::Erase))
    {
        size_t from = Before(text, caret);
        text.erase(from, caret - from);
        caret = from;
    }
    const std::string& typed = Keys::Typed();
    if (std::ranges::count_if(text, Begins) + std::ranges::count_if(typed, Begins) <= MostLetters)
    {
        text.insert(caret, typed);
        caret += typed.size();
    }
    if (text != before || caret != caretBefore) Show();
    if (text != before) Changed.Raise(text);
}

void TextField::Leave()
{
    if (typing != this) return;
    typing = nullptr;
    Show();
}

void TextField::Show()
{
    if (!Shown) return;
    std::string shown = text;
    if (typing == this) shown.insert(caret, "|");
    Shown->SetText(shown);
}

}
