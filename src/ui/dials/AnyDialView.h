#pragma once

#include "engine/core/tweens/Tween.h"
#include "engine/input/Handlers.h"
#include "ui/views/AnyGroupView.h"

namespace Engine
{
class ScrollView;
struct Sprite;
}

namespace ThornwakeIsland::Data
{
class Person;
}

namespace ThornwakeIsland
{

class BasicHandleView;

class AnyDialView;

// A part of a dial that opens and closes by itself: two movements, and how it stands. When it is to
// open or close while it moves, that waits until it stands still.
struct DialPart
{
    enum States
    {
        Closed,
        Opening,
        Open,
        Closing
    };
    using Movement = Engine::Routine (AnyDialView::*)();

    bool IsOpen() const { return State == Open; }
    bool IsClosed() const { return State == Closed; }

    Movement ToOpen, ToClose;
    States State = Closed;
    Engine::RoutineHandle Moving{};
};

// What all dials have in common, whichever places they show. A dial has three parts: the strip of its cards, the handle at the
// edge of the screen, and an empty handle that stands in for it while there are no cards.
//
// UpdateState tells what is wanted of each part, and starts the movement that brings it there. Dials replace the movements, and
// call the base's before anything moves: it waits for the part's delay.
class AnyDialView : public AnyGroupView
{
public:
    // Set by the scene, or in OnCreate or Init of the dial.
    BasicHandleView* baseHandleView = nullptr;
    Engine::ScrollView* scrollRect = nullptr;                                       // of the strip
    Engine::Sprite* fullSprite = nullptr;                                           // for the bars of its cards and its handle
    float handleStartDistance = 0, handleEndDistance = 0, handleHiddenDistance = 0; // the handle: shown, beside the open strip, hidden
    float dialStartDistance = 0, dialEndDistance = 0;                               // the strip: closed, open
    Engine::Rgba outlineColor{1, 1, 1, 1};                                          // laid over the frame of the chosen card

    BasicHandleView* HandleView() const { return baseHandleView; }

    virtual void Open();
    virtual void Close();
    bool IsOpen() const { return isShown; } // also while its strip moves

    // Whether there is an empty handle, as after the tutorial.
    bool UseEmpty() const { return useEmpty; }
    void SetUseEmpty(bool use);
    bool IsEmptyOpen() const { return empty.IsOpen(); }
    bool IsEmptyClosed() const { return empty.IsClosed(); } // neither while it moves

    // CanAssign: whether somebody may start at the chosen place; if not, the player is told why. Assign puts them to work there.
    virtual bool CanAssign(Data::Person* person) = 0;
    virtual void Assign(Data::Person* person) = 0;

    // Only the movement: the dial still takes its handle for as open or closed as it was.
    void HideHandle() { Run(CloseHandleAnimation()); }
    void ShowHandle() { Run(OpenHandleAnimation()); }

    void UpdateStatePublic() { UpdateState(); } // for others who have changed what it depends on

    virtual void OnHandleDown(Engine::PointerEvent&); // a tap on the handle opens or closes the strip, but not while another dial is open

    // Open and Close after a delay, for queues of AnimationSequence.
    Engine::Routine OpenDelay(float delay);
    Engine::Routine CloseDelay(float delay);

    // For queues, too. Dials whose places are used up let a picture of the handle burn, and
    // override this to take the handle itself away at once.
    virtual Engine::Routine CloseHandleForBurn(float preDelay, float postDelay);

    void Init() override;
    void OnCreate() override;
    void OnFrame() override;

protected:
    virtual int CardCount() const = 0;
    virtual void Tick() = 0; // redraws the cards of places where people work; a few times a second

    void UpdateState() override;
    virtual void OnNavigation(Engine::Node* view);

    // A finger takes the strip, moves it, and lets it go.
    virtual void OnContainerStartDrag() { isDialDraging = true; }
    virtual void OnContainerEndDrag() { isDialDraging = false; }
    virtual void OnScrollValueChange() { UpdateTags(); }

    void BurnHandle(float seconds, Engine::Vec2 way, Engine::Ease::Kind ease); // burns a picture of the handle, which moves that way
    void TakeHandleAway(Engine::Vec2 hidden);                                  // puts the handle there at once

    virtual Engine::Routine OpenDialAnimation(), CloseDialAnimation(); // the strip
    virtual Engine::Routine OpenHandleAnimation(), CloseHandleAnimation();
    virtual Engine::Routine OpenEmptyAnimation(), CloseEmptyAnimation();
    virtual void OnDialMoved(); // the strip has opened or closed

    DialPart strip{&AnyDialView::OpenDialAnimation, &AnyDialView::CloseDialAnimation};
    DialPart handle{&AnyDialView::OpenHandleAnimation, &AnyDialView::CloseHandleAnimation};
    DialPart empty{&AnyDialView::OpenEmptyAnimation, &AnyDialView::CloseEmptyAnimation};
    bool isDialDraging = false;

    // Seconds.
    float durationDialShow = 0.4f, durationDialHide = 0.3f, durationHandleShow = 0.4f, durationHandleHide = 0.3f;
    float delayDialShow = 0, delayDialHide = 0, delayHandleShow = 0, delayHandleHide = 0, delayEmptyShow = 0, delayEmptyHide = 0;

private:
    void Want(DialPart& part, bool isOpen);
    Engine::Routine Move(DialPart* part, bool opens);

    bool isOpenWanted = false; // whether the strip is to be open, as it was last asked for
    bool isShown = false;      // from when it begins to come in until it is closed
    bool useEmpty = false;
    double lastUpdate = 0;
};

}
