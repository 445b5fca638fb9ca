/*
 * Decides what becomes of a tile when something falls on it or when it is left to itself.
 * GetTransition goes through the state's own steps in their order, asking Fits about the addition
 * and the repeats and then Happens about the chance, and turns to the rules of the season when
 * none is taken. It returns pointers into the state or into Growth, so both must outlive the
 * result. GardenChain follows the same steps to list the stages of a plant.
 */
#include "rules/garden/GardenState.h"

#include "content/language/Localization.h"
#include "engine/core/Random.h"
#include "rules/garden/Growth.h"

#include <algorithm>
#include <fmt/format.h>

namespace ThornwakeIsland::Gardens
{

using enum GardenAdditionType;

// A chance of 1 or more draws no random number. Each step draws for itself: of two fitting steps
// with 0.25 and 1, the first is taken about one time in four and the second otherwise.
static bool Happens(const GardenStateTransition& transition)
{
    return transition.chanceTrigger >= 1 || Engine::Random::Shared().Value() <= transition.chanceTrigger;
}

// A target other than -1 replaces the limit of the step. With loopTrigger 3 the step fits at 0, 1
// and 2 repeats and no longer at 3; with a target of 5 it fits up to 4. Automatic steps never fit
// here, as nothing has to fall for them.
static bool Fits(const GardenStateTransition& transition, GardenAdditionType addition, int repeats, int target)
{
    if (transition.addition != addition || transition.autoTrigger) return false;
    int limit = target != -1 ? target : transition.loopTrigger;
    return limit <= 0 || repeats < limit;
}

// Where a state has no step of its own for what falls on it.

static const GardenStateTransition* OtherwiseInSummer(const Growth& garden, const GardenState& state, GardenAdditionType addition)
{
    // GetDestinationState looks at neither limits nor chance. So vermin come only where the barren
    // ground has no step at all for the addition; one that merely failed its chance goes on to the
    // shovel's transition below.
    const bool isBarren = state.id == GardenStateIds::DESERT || state.id == GardenStateIds::MUD;
    if (isBarren && addition != SHOVEL && !state.GetDestinationState(addition)) return &garden.transitionVermin;
    if (state.id == GardenStateIds::VERMIN) return addition == SHOVEL ? &garden.transitionShovel : nullptr;
    if (addition == SHOVEL) return &garden.transitionNone;
    return GardenStateIds::IsSpecial(state.id) ? nullptr : &garden.transitionShovel;
}

static const GardenStateTransition* OtherwiseInWinter(const Growth& garden, const GardenState& state, GardenAdditionType addition)
{
    if (GardenStateIds::IsSpecial(state.id) || GardenStateIds::IsTree(state.id)) return nullptr;
    // The kettle takes its first step for whatever falls on it except sun, without asking that
    // step for its addition, limit or chance.
    if (state.id == GardenStateIds::KETTLE && addition != SUN && !state.transitions.empty()) return &state.transitions.front();
    if (state.id == GardenStateIds::HOLE || addition == CLICK) return &garden.transitionNone;
    return &garden.transitionReset;
}

const GardenStateTransition* GardenState::GetTransition(const Growth& garden, GardenAdditionType addition, int repeats, int target) const
{
    // Fits has to be asked before Happens, so that no random number is spent on a step that
    // couldn't be taken anyway.
    for (const GardenStateTransition& transition : transitions)
        if (Fits(transition, addition, repeats, target) && Happens(transition)) return &transition;
    return garden.IsWinter() ? OtherwiseInWinter(garden, *this, addition) : OtherwiseInSummer(garden, *this, addition);
}

// Without chance and without the rules of the season, this gives the same answer each time for the
// same arguments.
const GardenStateTransition* GardenState::GetInherentTransition(GardenAdditionType addition, int repeats, int target) const
{
    for (const GardenStateTransition& transition : transitions)
        if (Fits(transition, addition, repeats, target)) return &transition;
    return nullptr;
}

const GardenStateTransition* GardenState::GetAutoTransition() const
{
    for (const GardenStateTransition& transition : transitions)
        if (transition.autoTrigger && Happens(transition)) return &transition;
    return nullptr;
}

const GardenStateTransition* GardenState::GetAutoTransition(const Growth& garden, int repeats, int target) const
{
    // GetLoopCount is 0 where no step has a limit, so such a winter tile is ready at once.
    const bool isReady = !garden.IsWinter() || repeats >= GetLoopCount(target);
    return isReady ? GetAutoTransition() : nullptr;
}

const GardenStateTransition* GardenState::GetNextTransition() const
{
    auto leadsOn = [](const GardenStateTransition& step) { return step.loopTrigger == -1 && step.chanceTrigger >= 1; };
    auto next = std::ranges::find_if(transitions, leadsOn);
    return next == transitions.end() ? nullptr : &*next;
}

int GardenState::GetLoopCount(int target) const
{
    auto limited = std::ranges::find_if(transitions, [](const GardenStateTransition& step) { return step.loopTrigger > 0; });
    // A target counts only in a state that has a limited step; without one there is nothing to
    // repeat.
    if (limited == transitions.end()) return 0;
    return target > 0 ? target : limited->loopTrigger;
}

const std::string* GardenState::GetDestinationState(GardenAdditionType addition) const
{
    auto found = std::ranges::find(transitions, addition, &GardenStateTransition::addition);
    return found == transitions.end() ? nullptr : &found->state;
}

std::string GardenState::ToString() const
{
    return fmt::format("[GardenState id={} transtions={}]", id, transitions.size());
}

std::string GardenStateTransition::ToString(Season season) const
{
    return fmt::format("[GardenStateTranstition addition={} state={} reward={}]", NameOf(season, addition), state, reward.size());
}

const GardenState* GardenChain::GetState(std::string_view id) const
{
    auto found = std::ranges::find(states, id, [](const GardenState* state) -> std::string_view { return state->id; });
    return found == states.end() ? nullptr : *found;
}

std::vector<const GardenState*> GardenChain::Stages() const
{
    std::vector<const GardenState*> stages;
    // GetState searches the plant's own states, so the walk ends where a step leads out of the
    // plant, for instance back to the ground.
    const GardenState* state = GetState(sourceTransition.state);
    while (state && stages.size() < states.size()) // a plant may grow in a circle
    {
        stages.push_back(state);
        const GardenStateTransition* next = state->GetNextTransition();
        state = next ? GetState(next->state) : nullptr;
    }
    return stages;
}

const std::string& GardenChain::Name() const
{
    return i18n == -1 ? name : Localization::Get(i18n);
}

}
