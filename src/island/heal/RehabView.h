#pragma once

#include "content/groups/NavigatableGroup.h"
#include "content/records/Modifier.h"
#include "content/records/places/Rehab.h"
#include "ui/stats/Stats.h"
#include "ui/views/GroupView.h"

#include <optional>

namespace Engine
{
class Button;
class Label;
}

namespace ThornwakeIsland
{

class CharacterTile;
class CounterView;
class PeopleIndicator;
class RushStatView;
class TimeStatView;

// The rest house, on the castaways' page of the shop: who lies there, one at a time, and for how
// long. Gems get all of them up at once, and a postcard makes it shorter for everybody.
class RehabView : public GroupView
{
public:
    // Set by the scene.
    Engine::Node* openRehabButton = nullptr; // leads here; may be missing
    CounterView* counterView = nullptr;      // on that button: how many lie down; may be missing
    CharacterTile* tile = nullptr;
    PeopleIndicator* indicator = nullptr;
    Engine::Node* stats = nullptr; // for time and price
    Engine::Button* watchAdButton = nullptr;
    Engine::Label* watchAdText = nullptr;

    std::vector<Data::Rehab*> Guests() const { return modelGroup.Order(); }
    Engine::Node* AnimationTarget() const { return openRehabButton; }

    // For buttons: show the whole house, or leave it out of the page.
    void Open();
    void Close();
    void OnVideoAvailable(bool isAvailable); // a postcard can be written

    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnLateFrame() override;

    void Init() override;
    void Load() override;
    void Unload();
    void Refresh() override; // shown anew at the end of the frame

private:
    static bool IsListed(Data::Rehab* place);
    void OnChanged(Data::Base* object);
    void LookAgain();
    void OnStateChange();
    Engine::Routine RefreshEachSecond();

    std::optional<Data::ItemModifier> PriceOfAll() const;
    void GetAllUp(const Data::ItemModifier& price);
    void OnWatchClick();
    void OnVideoLoaded();

    Data::NavigatableGroup<Data::Rehab> modelGroup;
    std::optional<Stats> figures;
    TimeStatView* timeStatView = nullptr;
    RushStatView* rushButton = nullptr;
    Engine::RoutineHandle refreshing;
    bool shouldRefresh = false;
};

}
