#pragma once

#include "content/records/places/Explore.h"
#include "content/records/places/Slot.h"
#include "engine/input/Handlers.h"
#include "ui/views/LocationViews.h"

namespace Engine
{
class CanvasGroup;
class ClipPlayer;
}

namespace ThornwakeIsland
{

class EnemyAnimation;
class PeopleStatView;

// What there is to do at a place, as its marker shows it. None: everything was found that can be found for now.
enum class ExploreStage
{
    None,
    Discover,
    Search,
    Completed
};
ExploreStage StageOf(const Data::Explore* site);

// The marker of a place on the map. A press chooses the place, unless the finger then moves the map; a short tap also closes the
// map, for the handle to be used.
class ExploreView : public BasicLocationView<Data::Explore>, public Engine::PressHandler, public Engine::ClickHandler
{
public:
    // Set by the template.
    Engine::Image* image = nullptr; // overridden by that of the stage
    Engine::Sprite *discover = nullptr, *search = nullptr, *completed = nullptr;
    Engine::Node* selector = nullptr; // a frame that pulses around the chosen one
    Engine::CanvasGroup* tagHolder = nullptr;
    Engine::ClipPlayer* animation = nullptr; // plays "markerAppears"
    PeopleStatView* peopleStatView = nullptr;

    Data::Slot* Slot() const { return slot; } // where it stands on the map
    void SetSlot(Data::Slot* value);

    // A new place is all but unseen until the player is shown it.
    void Hide();
    void PlayShowNewAnimation();

    virtual Engine::Node* GetTagParent() const;

    void Init() override;
    void Clear() override;
    void Refresh() override;
    void OnPointerDown(Engine::PointerEvent& finger) override;
    void OnPointerUp(Engine::PointerEvent& finger) override;
    void OnPointerLost(Engine::PointerEvent& finger) override { OnPointerUp(finger); }
    void OnPointerClick(Engine::PointerEvent&) override;

protected:
    void OnModelChange() override { slot = nullptr; }

    bool FindSlot(); // false as long as it has no place on the map
    void ShowSelector();
    void ShowPeople(); // how many are there

private:
    void SetToNormal();
    bool ShowFigure(); // answers whether an enemy waits there, or a garden

    Data::Slot* slot = nullptr;
    EnemyAnimation *enemyAnimation = nullptr, *gardenAnimation = nullptr;
    bool hiding = false;
};

}
