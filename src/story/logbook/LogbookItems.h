#pragma once

#include "engine/core/Node.h"
#include "engine/core/tweens/Sequence.h"
#include "story/StoryChoice.h"

#include <vector>

namespace Engine
{
class Image;
class Label;
class LayoutElement;
class LayoutGroup;
class RawImage;
struct Sprite;
}

namespace ThornwakeIsland
{

class CharacterView;
class LogbookButton;
class LogbookView;
struct LogbookData;

// One entry as it stands in the logbook. New ones slide in one after the other; those of earlier days stand there at once.
class LogbookViewItem : public Engine::Component
{
public:
    LogbookData* Data() const { return data; }

    virtual void SetData(LogbookView& view, LogbookData* data);
    void Init();
    void Show(float delay); // if it is still hidden
    bool IsHidden() const { return state == State::Hidden; }
    virtual void Destroy(); // before it goes back to its pool

    virtual bool HasChoices() const { return false; } // something for the player to answer
    virtual void RemoveChoices() {}

    virtual void SetSmaller(float) {} // letters by so many design pixels

protected:
    virtual void ShowAnimate(float delay) = 0;
    void OnShow();

    enum class State
    {
        Hidden,
        Appearing,
        Shown
    };
    State state = State::Hidden;
    LogbookData* data = nullptr;
    Engine::Ref<LogbookView> view;
    Engine::Sequence showTween;
};

// A bubble with a picture beside it: the place where something is said, or the pen with which the
// player answers. The bubble comes from the other side.
class LogbookBubble : public LogbookViewItem
{
public:
    static constexpr float IconSize = 40, IconRoom = 38;

    // Set by the template.
    Engine::LayoutGroup* layout = nullptr; // leaves room for the icon
    Engine::LayoutElement* room = nullptr; // of the whole entry
    Engine::Node* icon = nullptr;
    Engine::Label* text = nullptr;
    bool isPlayer = false; // the icon stands at the right

    void SetData(LogbookView& view, LogbookData* data) override;
    void OnResize() override;
    void SetSmaller(float by) override;

protected:
    void ShowAnimate(float delay) override;
    void ShowIcon(bool on);
    void ShowText(const Engine::Text& words); // absent or empty: none

private:
    void SetInset(float inset);

    float smaller = 0;
};

// What is told: words, a thing, or a person. The place stands beside the first bubble that comes from there.
class LogbookViewItemLocation : public LogbookBubble
{
public:
    // Set by the template.
    Engine::RawImage* iconImage = nullptr;
    Engine::Image* image = nullptr;
    Engine::LayoutElement* imageRoom = nullptr;
    Engine::Sprite* portrait = nullptr; // stands behind people

    void SetData(LogbookView& view, LogbookData* data) override;
    void Destroy() override;

private:
    void ShowImage();

    CharacterView* character = nullptr;
};

// A moving picture, with or without words.
class LogbookViewItemAnimation : public LogbookBubble
{
public:
    // Set by the template.
    Engine::RawImage* iconImage = nullptr;
    Engine::Node* storyHolder = nullptr;
    Engine::LayoutElement* storyRoom = nullptr;

    void SetData(LogbookView& view, LogbookData* data) override;
    void Destroy() override;

private:
    Engine::Node* anim = nullptr;
};

// The player's side: first the answers to choose from, then the one that was chosen.
class LogbookViewItemChoice : public LogbookBubble
{
public:
    // Set by the template.
    Engine::Node *bubble = nullptr, *buttonHolder = nullptr, *addonHolder = nullptr;

    void SetData(LogbookView& view, LogbookData* data) override;
    void Destroy() override;
    bool HasChoices() const override;
    void RemoveChoices() override;

private:
    void AddChoice(const std::shared_ptr<StoryChoice>& choice);
    template<class Addon, class T> void AddAddon(const char* name, T* value);
    void RemoveAddon();
    void OnChoice(LogbookButton& button);
    void OnResult(const StoryChoiceResult& result);
    void Fit();

    std::vector<LogbookButton*> buttons;
    Engine::Node* addonObject = nullptr;
};

// Another story begins.
class LogbookViewItemSeparator : public LogbookViewItem
{
public:
    Engine::Node* imageBar = nullptr;

protected:
    void ShowAnimate(float delay) override;
};

// The last line, when there is nothing left to answer: closes the logbook.
class LogbookViewItemClose : public LogbookViewItem
{
public:
    void OnClick();

protected:
    void ShowAnimate(float) override { OnShow(); }
};

}
