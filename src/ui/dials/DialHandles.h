#pragma once

#include "content/records/Modifier.h"
#include "content/records/people/Person.h"
#include "content/records/places/Location.h"
#include "engine/input/Handlers.h"
#include "ui/stats/Stats.h"
#include "ui/text/DisplayUtil.h"
#include "ui/views/ContainerView.h"

#include <functional>
#include <optional>

namespace Engine
{
class Image;
class Label;
}

namespace ThornwakeIsland
{

class EmptyHandleView;
class PeopleStatView;
class RushStatView;

// The card at the edge of the screen that belongs to a dial and shows its chosen place. People are dropped on it to work
// there, a tap opens the dial, and gems finish the work at once.
class BasicHandleView : public ContainerView<Data::Location>, public Engine::PressHandler
{
public:
    // Set by the scene.
    Engine::Node* statsContainer = nullptr;
    PeopleStatView* peopleView = nullptr;   // how many are at work
    EmptyHandleView* emptyHandle = nullptr; // stands in for it while the dial has no places; may be missing
    float bounceBackDuration = 0.4f;
    Engine::Vec2 bounceBackDistance{-12, 0};

    Engine::Node* handleTitle = nullptr; // says what people would do here; may be missing
    bool isTitleBelow = false;           // it slides out downwards

    std::function<void(Engine::PointerEvent&)> onDown; // set by the dial

    // Where flights of icons begin.
    virtual Engine::Node* AnimationTarget() const { return Object; }

    // Shakes the handle, to say that nobody can be dropped here now.
    void BounceBack();

    // The title is shown while the player drags a person's card. OnPersonCardHover gets the person
    // who would start here, or null while the card is held towards another dial.
    void ShowHandleTitle();
    void HideHandleTitle();
    virtual void OnPersonCardHover(Data::Person*) {}

    virtual bool IsRushing() const { return false; }
    const RushStatView* RushButton() const { return rushButton; }

    void Init() override;
    void Clear() override;
    void OnPointerDown(Engine::PointerEvent& pointer) override;
    void OnFrame() override;

protected:
    void OnModelChange() override;

    virtual bool CanRush() const; // gems could finish what goes on there

    // Pays, and finishes the work.
    virtual void OnRush(const Data::ItemModifier& price);

    std::optional<Stats> mainStats, changableStats; // those that stay, and those that the place decides on
    RushStatView* rushButton = nullptr;             // each handle adds its own
};

// A handle with the icon and the name of the place, and a badge that counts who is at work.
class HorizontalHandleView : public BasicHandleView
{
public:
    // Set by the scene.
    Engine::Image *icon = nullptr, *iconShadow = nullptr;
    Engine::Label* name = nullptr;

    Engine::Node* AnimationTarget() const override;
    void Init() override;
    void Refresh() override;

protected:
    void OnModelChange() override;
    void ShowName();
    void ShowPeople(int count, PeopleStatType type, bool pops);
    int numOfPeople = 0; // as the badge says
};

// What a dial without places shows at the edge of the screen. The dial moves it.
class EmptyHandleView : public Engine::Component
{
};

}
