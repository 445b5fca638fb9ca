#pragma once

#include "engine/core/Action.h"
#include "engine/core/Log.h"

#include <memory>
#include <vector>

namespace Engine
{

// Listeners that are called in the order they were added. The key of a listener is its owner and method, its owner, or its function; adding
// one twice calls it twice. While an event is raised, listeners that are added wait for the next time, those that are removed or destroyed
// are skipped, and the event itself may be destroyed.
template<class... A> class Event
{
public:
    Event() = default;
    Event(const Event&) = delete;
    ~Event()
    {
        if (gone) *gone = true;
    }

    template<class O, class C, class R, class... P> void Add(O* owner, R (C::*method)(P...)) { Put(Action<A...>(owner, method)); }
    template<class O, class C> void Add(O* owner, void (C::*method)(A...)) { Put(Action<A...>(owner, method)); } // for overloads
    template<class F> void Add(Trackable* owner, F&& function) { Put(Action<A...>(owner, std::forward<F>(function))); }
    void Add(void (*function)(A...)) { Put(Action<A...>(function)); }

    // Nothing happens when there is no such listener.
    template<class O, class C, class R, class... P> void Remove(O* owner, R (C::*method)(P...))
    {
        RemoveIf([=](const Action<A...>& call) { return call.Is(owner, Action<A...>::KeyOf(method)); });
    }
    template<class O, class C> void Remove(O* owner, void (C::*method)(A...)) { Remove<O, C, void, A...>(owner, method); }
    void Remove(void (*function)(A...))
    {
        RemoveIf([=](const Action<A...>& call) { return call.Is(function); });
    }
    void RemoveAll(const Trackable* owner)
    {
        RemoveIf([=](const Action<A...>& call) { return call.BelongsTo(owner); });
    }
    void Clear()
    {
        RemoveIf([](const Action<A...>&) { return true; });
    }

    // Calls all listeners. A listener that throws is logged with its owner's name, and the others still run.
    void Raise(A... a);

    size_t Count() const { return listeners.size(); }

private:
    struct Listener
    {
        Action<A...> Call;
        bool Removed = false;
    };

    void Put(Action<A...> call)
    {
        if (depth == 0 && listeners.size() == listeners.capacity()) Sweep(); // rather than grow
        listeners.push_back(std::make_shared<Listener>(Listener{std::move(call)}));
    }
    template<class Test> void RemoveIf(Test test)
    {
        for (auto& listener : listeners)
            if (!listener->Removed && test(listener->Call)) listener->Removed = dirty = true;
        if (depth == 0 && dirty) Sweep();
    }
    void Sweep()
    {
        dirty = false;
        std::erase_if(listeners, [](auto& listener) { return listener->Removed || !listener->Call.IsAlive(); });
    }

    std::vector<std::shared_ptr<Listener>> listeners; // each stays where it is while it runs
    int depth = 0;                                    // how many Raise are under way
    bool dirty = false;                               // a listener was removed or has gone
    bool* gone = nullptr;                             // tells the innermost Raise that this event was destroyed
};

template<class... A> void Event<A...>::Raise(A... a)
{
    if (listeners.empty()) return;
    bool destroyed = false;
    bool* outer = std::exchange(gone, &destroyed);
    ++depth;
    for (size_t i = 0, count = listeners.size(); i < count; ++i)
    {
        std::shared_ptr<Listener> listener = listeners[i];
        if (listener->Removed) continue;
        if (!listener->Call.IsAlive())
        {
            dirty = true;
            continue;
        }
        try
        {
            listener->Call(a...);
        }
        catch (...)
        {
            Log::CaughtIn("listener of ", listener->Call.Owner());
        }
        if (destroyed)
        {
            if (outer) *outer = true;
            return;
        }
    }
    gone = outer;
    if (--depth == 0 && dirty) Sweep();
}

}
