#include "ui/motion/AnimationSequence.h"

#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "engine/core/Pool.h"
#include "engine/core/Random.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/sound/Sound.h"
#include "ui/effects/IconParticle.h"
#include "ui/game/Game.h"
#include "ui/widgets/IconView.h"

namespace ThornwakeIsland
{

using namespace Engine;

FlyingIcon::FlyingIcon(const Data::Base* object)
{
    if (AnimationSequence::instance) Picture = Data::Collection::GetIcon(object);
}

FlyingIcon::FlyingIcon(std::string_view idOrName)
{
    if (AnimationSequence::instance) Picture = Data::Collection::GetIcon(idOrName);
}

// ---- Queues ----

void AnimationSequence::Add(Trackable* source, Routine routine)
{
    if (!instance) return;
    Queue& queue = instance->QueueOf(source);
    queue.Waiting.push_back(std::move(routine));
    if (!queue.Runner.IsRunning()) instance->Run(queue.Runner, instance->AnimateQueue(&queue));
}

AnimationSequence::Queue& AnimationSequence::QueueOf(Trackable* source)
{
    Queue* free = nullptr;
    for (Queue& queue : queues)
    {
        if (queue.Runner.IsRunning() && queue.Source == source) return queue;
        if (!queue.Runner.IsRunning()) free = &queue;
    }
    if (!free) free = &queues.emplace_back();
    free->Source = source;
    return *free;
}

Routine AnimationSequence::AnimateQueue(Queue* queue)
{
    co_await Until([] { return !Game::Instance() || Game::IsReady(); }); // galleries and tests have no game
    while (!queue->Waiting.empty())
    {
        Routine next = std::move(queue->Waiting.front());
        queue->Waiting.erase(queue->Waiting.begin());
        co_await std::move(next);
    }
}

void AnimationSequence::KillAll()
{
    if (!instance) return;
    for (Queue& queue : instance->queues)
    {
        queue.Runner.Stop();
        queue.Waiting.clear();
    }
}

void AnimationSequence::Wait(Trackable* source, float duration)
{
    Add(source, WaitEnumerator(duration));
}

Routine AnimationSequence::WaitEnumerator(float duration)
{
    co_await Engine::Wait(duration);
}

// ---- Flights ----

void AnimationSequence::AnimateIcon(Trackable* source, FlyingIcon icon, Node* from, Node* to, int amount, float duration, float delay,
                                    bool isResource)
{
    Add(source, AnimateIcons(icon, from, to, amount, duration, delay, isResource));
}

Routine AnimationSequence::AnimateIcons(FlyingIcon icon, Ref<Node> from, Ref<Node> to, int amount, float duration, float delay,
                                        bool isResource)
{
    co_await EndOfFrame();
    co_await Engine::Wait(delay);
    AnimateIconNoQueue(icon, from.Get(), to.Get(), amount, 0, isResource);
    co_await Engine::Wait(duration);
}

Routine AnimationSequence::AnimatePath(FlyingIcon icon, Vec2 from, Vec2 to, float duration, float delay, bool isResource)
{
    co_await Engine::Wait(delay);
    if (instance && icon.Picture)
    {
        auto* view = Pool::Named("views").Spawn<IconView>(isResource ? "IconView" : "IconBoxView", instance->Object);
        view->SetSprite(icon.Picture);
        view->Object->SetWorldPosition(from);
        Random& chance = Random::Shared();
        Vec2 middle{float(chance.Range(-50, 50)), float(chance.Range(-50, 50))};
        auto land = [node = view->Object] // also when the queue is stopped meanwhile
        {
            Sound::Play("resource_add");
            Pool::Named("views").Return(node);
        };
        Tweens::MoveAlong(view->Object, {from, middle, to}, duration).SetEase(Ease::InOutQuad).OnEnd(view, land);
    }
    co_await Engine::Wait(duration);
    co_await NextFrame();
}

void AnimationSequence::AnimateIconNoQueue(FlyingIcon icon, Node* from, Node* to, int amount, float delay, bool isResource)
{
    if (!instance || !from || !to || amount <= 0) return;
    if (!icon.Picture) return Log::Warn("An icon without a picture can't fly.");

    Node& layer = *instance->Object;
    Vec2 source = from->WorldPosition(), target = to->WorldPosition();
    Vec2 away = layer.WorldPosition() - (source + target) / 2;
    Vec2 push = away == Vec2() ? away : away * (layer.Size().Y / 2 / away.Length());
    for (; amount > 0; --amount)
    {
        Random& chance = Random::Shared();
        delay += chance.Range(0.001f, 0.1f);
        Vec2 fanned = Turned(push, chance.Range(-60.0f, 60.0f));
        IconParticle::Spawn(layer, *icon.Picture, source, target, fanned * chance.Range(1.0f, 1.5f), delay, !isResource);
    }
}

}
