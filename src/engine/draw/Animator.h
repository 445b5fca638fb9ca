#pragma once
#include "engine/draw/ClipPlayer.h"
#include <string>
#include <vector>

namespace Engine
{

// Named states with a clip each, and rules that lead from one to the other:
//
//   animator.State("idle", "birdIdle").State("fight", "birdFight").State("hit", "birdHit");
//   animator.Rule("idle", "fight").When("Fight");
//   animator.Rule("fight", "idle").Unless("Fight");
//   animator.Rule("", "hit").On("hit");          // from every state
//   animator.Rule("hit", "idle").AtEnd();
//
// The first state is where it begins. The first rule that holds wins, one a frame.
class Animator : public Component
{
public:
    class RuleBuilder
    {
    public:
        RuleBuilder When(std::string_view flag);
        RuleBuilder Unless(std::string_view flag);
        RuleBuilder On(std::string_view trigger);
        RuleBuilder Above(std::string_view number, float limit);
        RuleBuilder Below(std::string_view number, float limit);
        RuleBuilder AtEnd(); // when the state's clip is over, or has gone round once

    private:
        friend class Animator;
        RuleBuilder(Animator& animator, size_t rule) : animator(animator), rule(rule) {}
        Animator& animator;
        size_t rule;
    };

    Animator& State(std::string name, std::string clip = "", float speed = 1);
    RuleBuilder Rule(std::string from, std::string to);

    void SetBool(std::string_view name, bool on);
    void SetFloat(std::string_view name, float value);
    void SetTrigger(std::string_view name);             // on until a rule has used it
    void Restart(std::string_view state, float at = 0); // jumps there; `at` is a share of the clip, 0..1

    const std::string& Current() const; // the state's name; empty before the first frame
    bool IsReady() const;               // it is shown and has begun its first state

    float Speed = 1;
    Event<const std::string&> OnEnterState, OnLeaveState;

    void OnEnable() override;
    void Step(float seconds); // the stage does it, before the tweens

private:
    enum class Test : uint8_t
    {
        On,
        Off,
        Trigger,
        Above,
        Below,
        End
    };
    struct Condition
    {
        Test What;
        size_t Value;
        float Limit;
    };
    struct StateEntry
    {
        std::string Name, Clip;
        float Speed;
    };
    struct RuleEntry
    {
        std::string From, To;
        std::vector<Condition> Conditions;
    };
    struct Value
    {
        std::string Name;
        float Number;
    };
    size_t Slot(std::string_view name);
    bool Holds(const RuleEntry& rule) const;
    void Enter(size_t state, float at);

    std::vector<StateEntry> states;
    std::vector<RuleEntry> rules;
    std::vector<Value> values;
    ClipPlayer* player = nullptr;
    size_t current = SIZE_MAX;
};

}
