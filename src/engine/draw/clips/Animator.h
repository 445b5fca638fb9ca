#pragma once

#include "engine/draw/clips/ClipPlayer.h"

#include <string>
#include <vector>

namespace Engine
{

// Named states with a clip each, and rules that lead from one to the other:
//
//   animator.State("idle", "birdIdle").State("fight", "birdFight").State("hit", "birdHit");
//   animator.Rule("idle", "fight").When("Fight");
//   animator.Rule("fight", "idle").Unless("Fight");
//   animator.Rule("", "hit").On("hit");    // from every state
//   animator.Rule("hit", "idle").AtEnd();
//
// The first rule that holds wins, one a frame. Each time it is shown it begins anew with the first state, and all values
// are off.
class Animator : public ClipPlayer
{
public:
    class RuleEntry
    {
    public:
        RuleEntry& When(std::string flag) { return Add(Test::On, std::move(flag)); }
        RuleEntry& Unless(std::string flag) { return Add(Test::Off, std::move(flag)); }
        RuleEntry& On(std::string trigger) { return Add(Test::Trigger, std::move(trigger)); }
        RuleEntry& Above(std::string number, float limit) { return Add(Test::Above, std::move(number), limit); }
        RuleEntry& Below(std::string number, float limit) { return Add(Test::Below, std::move(number), limit); }
        RuleEntry& AtEnd() { return Add(Test::End, ""); } // the state's clip is over, or has gone round once

    private:
        friend class Animator;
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
            std::string Value;
            float Limit;
        };
        RuleEntry& Add(Test what, std::string value, float limit = 0)
        {
            conditions.push_back({what, std::move(value), limit});
            return *this;
        }

        std::string from, to;
        std::vector<Condition> conditions;
    };

    Animator& State(std::string name, std::string clip = "");
    RuleEntry& Rule(std::string from, std::string to); // good until the next rule is made

    void SetBool(std::string_view name, bool on) { Value(name) = on; }
    void SetFloat(std::string_view name, float value) { Value(name) = value; }
    void SetTrigger(std::string_view name) { Value(name) = 1; } // on until a rule has used it
    void Restart(std::string_view state, float at = 0);         // jumps there; `at` is a share of its clip, 0 to 1

    bool IsReady() const { return current >= 0; } // it is in a state
    const std::string& Current() const;           // its name; empty before that
    Event<const std::string&> OnEnterState, OnLeaveState;

    void OnEnable() override;

protected:
    void Step(float seconds) override;

private:
    struct StateEntry
    {
        std::string Name, Clip;
    };
    struct ValueEntry
    {
        std::string Name;
        float Number;
    };
    float& Value(std::string_view name);
    bool Holds(const RuleEntry& rule);
    void Enter(std::string_view state, float at);

    std::vector<StateEntry> states;
    std::vector<RuleEntry> rules;
    std::vector<ValueEntry> values;
    int current = -1;
};

}
