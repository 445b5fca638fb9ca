#pragma once
#include "engine/core/Action.h"
#include "engine/core/Log.h"
#include <memory>
#include <vector>

namespace Engine
{
template<class... A> class Event
{
public:
    Event() = default;
    Event(const Event&) = delete;
    ~Event()
    {
        if (gone) *gone = true;
    }

    template<class O, class C, class R, class... P> void Add(O* owner, R (C::*m)(P...)) { Put(Action<A...>(owner, m)); }
    template<class O, class C> void Add(O* owner, void (C::*m)(A...)) { Put(Action<A...>(owner, m)); } // picks one of several overloads
    template<class F> void Add(Trackable* owner, F&& f) { Put(Action<A...>(owner, std::forward<F>(f))); }
    void Add(void (*f)(A...)) { Put(Action<A...>(f)); }
    template<class O, class C, class R, class... P> void Remove(O* owner, R (C::*m)(P...))
    {
        using Mine = R (Trackable::*)(P...);
        AnyMethod key = reinterpret_cast<AnyMethod>(static_cast<Mine>(m));
        RemoveIf([&](Action<A...>& a) { return a.Is(owner, key); });
    }
    template<class O, class C> void Remove(O* owner, void (C::*m)(A...)) { Remove<O, C, void, A...>(owner, m); }
    void Remove(void (*f)(A...))
    {
        RemoveIf([&](Action<A...>& a) { return a.IsFunction(f); });
    }
    void RemoveAll(const Trackable* owner)
    {
        RemoveIf([&](Action<A...>& a) { return a.BelongsTo(owner); });
    }
    void Clear()
    {
        RemoveIf([](auto&) { return true; });
    }
    size_t Count() const { return list.size(); }

    void Raise(A... a)
    {
        if (list.empty()) return;
        bool over = false;
        bool* outer = std::exchange(gone, &over);
        ++depth;
        for (size_t i = 0, n = list.size(); i < n; ++i)
        {
            Listener& l = *list[i];
            if (l.removed) continue;
            if (!l.call.Alive())
            {
                l.removed = true;
                dirty = true;
                continue;
            }
            auto keep = list[i]; // stays while it runs, also when this event goes
            try
            {
                l.call(a...);
            }
            catch (...)
            {
                Log::CaughtIn("listener of " + (l.call.Owner() ? Log::NameOf(typeid(*l.call.Owner())) : std::string("a function")));
            }
            if (over)
            {
                if (outer) *outer = true;
                return;
            }
        }
        gone = outer;
        if (--depth == 0 && dirty) Sweep();
    }

private:
    struct Listener
    {
        Action<A...> call;
        bool removed = false;
    };
    void Put(Action<A...> a)
    {
        if (!depth && list.size() == list.capacity())
        {
            for (auto& l : list)
                if (!l->call.Alive()) l->removed = true;
            Sweep();
        }
        list.push_back(std::make_shared<Listener>(Listener{std::move(a)}));
    }
    template<class F> void RemoveIf(F f)
    {
        for (auto& l : list)
            if (!l->removed && f(l->call))
            {
                l->removed = true;
                dirty = true;
            }
        if (!depth && dirty) Sweep();
    }
    void Sweep()
    {
        dirty = false;
        std::erase_if(list, [](auto& l) { return l->removed; });
    }

    std::vector<std::shared_ptr<Listener>> list;
    int depth = 0;
    bool dirty = false;
    bool* gone = nullptr;
};
}
