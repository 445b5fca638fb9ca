#pragma once

#include "engine/core/Event.h"

#include <string>
#include <string_view>

namespace ThornwakeIsland
{

// What players do that is counted.
enum class EventTrigger
{
    COLLECT,
    FIGHT_WIN,
    FIGHT_LOSE,
    PERFORM_TASK,
    FIND_PART,
    HEAL,
    CONSUME_PEARL,
    COMPLETE_EXPLORE,
    COMPLETE_BUILD,
    BUILD_TOOL,
    UPGRADE,
    HAVE_FRIEND,
    HUNT
};

// Something to be proud of: counts one kind of event up to a target, and then pays gems to whoever claims them.
class Achievement
{
public:
    std::string id;
    EventTrigger eventType{};
    std::string eventTargetFilter; // only events with this target count; empty: all
    float counter = 0, counterTarget = 1;
    const Achievement* displayCondition = nullptr; // shown once that one's reward was claimed
    bool hideCompleted = false;                    // no longer shown then
    int titleTranslationId = 0, descriptionTranslationId = 0;
    int stars = 0, starsCompleted = 0;
    int reward = 0;
    bool rewardClaimed = false;

    bool IsUnlocked() const { return counter >= 0; } // a counter below 0 holds it back
    bool IsCompleted() const { return counter >= counterTarget; }
    bool IsVisible() const;
    float Progress() const;

    bool TriggerEvent(EventTrigger event, std::string_view target, float amount, bool increments); // whether that has completed it
    void ClaimReward(); // once, when it is completed; whoever calls it pays

    Engine::Event<bool, bool> OnUpdate; // completed just now or before, and claimed
};

}
