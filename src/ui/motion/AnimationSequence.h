#pragma once

#include "engine/core/Node.h"

#include <concepts>
#include <deque>
#include <string_view>
#include <utility>
#include <vector>

namespace Engine
{
struct Sprite;
}

namespace ThornwakeIsland
{
namespace Data
{
class Base;
}

// The icon that flies: that of an object, or the one of this id or name. It isn't looked up while there is no AnimationSequence.
struct FlyingIcon
{
    FlyingIcon(const Data::Base* object);
    FlyingIcon(std::string_view idOrName);
    FlyingIcon(const char* idOrName) : FlyingIcon(std::string_view(idOrName)) {}

    Engine::Sprite* Picture = nullptr;
};

// Plays what follows a change of the game: icons that fly from where something was gained to where it is shown, dials that
// close, views that show the new numbers. What is queued for one source, as a rule the view that it moves, runs one after the
// other; other sources don't wait for it. Without an instance, as while rules are tested, all of this does nothing.
//
//     AnimationSequence::AnimateIcon(resources, wood, handle, woodCounter, 5, 0.8f, 0, true);
//     AnimationSequence::Add(resources, resources->RefreshDelay(0, 0));
//
// Its node is the layer on which icons fly: they are thrown towards its middle, the further the higher it is.
class AnimationSequence : public Engine::Component
{
public:
    static inline Engine::Ref<AnimationSequence> instance;

    static void Add(Engine::Trackable* source, Engine::Routine routine);
    static void Add(Engine::Trackable* source, std::same_as<Engine::Routine> auto... routines) { (Add(source, std::move(routines)), ...); }
    static void Wait(Engine::Trackable* source, float duration);
    static void AnimateIcon(Engine::Trackable* source, FlyingIcon icon, Engine::Node* from, Engine::Node* to, int amount, float duration,
                            float delay, bool isResource);

    // The same for a queue of the caller's own. The flight begins after the delay, and the queue
    // then waits for the duration, however long the icons are under way.
    static Engine::Routine WaitEnumerator(float duration);
    static Engine::Routine AnimateIcons(FlyingIcon icon, Engine::Ref<Engine::Node> from, Engine::Ref<Engine::Node> to, int amount,
                                        float duration, float delay, bool isResource);

    // One icon, on a curve between two places in the world that bends towards its middle.
    static Engine::Routine AnimatePath(FlyingIcon icon, Engine::Vec2 from, Engine::Vec2 to, float duration, float delay, bool isResource);

    // At once, without a queue. Icons of things that are no resource get a ground of their own behind them.
    static void AnimateIconNoQueue(FlyingIcon icon, Engine::Node* from, Engine::Node* to, int amount, float delay, bool isResource);

    // Stops everything and forgets what is queued. Icons in the air still land.
    static void KillAll();

    void OnCreate() override { instance = this; }

private:
    struct Queue
    {
        Engine::Ref<Engine::Trackable> Source;
        std::vector<Engine::Routine> Waiting;
        Engine::RoutineHandle Runner;
    };
    Queue& QueueOf(Engine::Trackable* source);
    Engine::Routine AnimateQueue(Queue* queue);

    std::deque<Queue> queues; // those that have run empty serve other sources
};

}
