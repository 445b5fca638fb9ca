#pragma once

#include "ui/dials/AnyDialView.h"

namespace Engine
{
class Canvas;
class CanvasGroup;
class VerticalLayout;
}

namespace ThornwakeIsland
{

class DarkInteractive;

// What the dials at the sides of the screen have in common: how they slide in, and how the card nearest to the middle is chosen
// while a finger moves the strip, and comes to rest there.
class AnyHorizontalDialView : public AnyDialView
{
public:
    // Set by the scene. The strip's content must move freely, because its first and its last card can be in the middle, too.
    Engine::Canvas* canvas = nullptr;                     // its camera slides aside when the dial opens, with all that it sees
    Engine::Canvas* handleCanvas = nullptr;               // both are drawn above other dials while it is open
    Engine::CanvasGroup* backgroundCanvasGroup = nullptr; // the dark ground behind the open strip …
    DarkInteractive* darkInteractive = nullptr;           // … which closes it
    Engine::VerticalLayout* scrollLayout = nullptr;       // of the cards

    void OnCreate() override;
    void Init() override;

protected:
    virtual const Engine::Node* CardAt(int index) const = 0;
    virtual int CurrentIndex() const = 0; // -1 when no card is chosen
    virtual void AutoSelectAt(int index) = 0;

    void UpdateState() override;
    void OnContainerStartDrag() override;
    void OnContainerEndDrag() override;
    void OnScrollValueChange() override;

    // Which card is nearest to the middle, and where the strip's content stands when a card is there.
    int AproximateIndex() const;
    float AproximatePosition(int index) const;
    void ScrollTo(int index);

    Engine::Routine OpenDialAnimation() override, CloseDialAnimation() override;
    Engine::Routine OpenHandleAnimation() override, CloseHandleAnimation() override;
    void OnDialMoved() override;
    Engine::Routine OpenEmptyAnimation() override, CloseEmptyAnimation() override;

private:
    bool isDialSnaped = false;    // a card stands in the middle, or glides there
    bool tryToAutoSelect = false; // whichever card is nearest to the middle is chosen
};

}
