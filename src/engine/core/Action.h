#pragma once
#include "engine/core/Ref.h"
#include <cstddef>
#include <cstring>
#include <new>
#include <type_traits>

namespace Engine
{
// A method's identity: its pointer as one of Trackable, so that the same virtual method named through base or derived class is equal.
using AnyMethod = void (Trackable::*)();

// Something to call later, with the object it belongs to. It is skipped when that object is gone. Up to 48 bytes live inside.
template<class... A> class Action
{
public:
    Action() = default;
    Action(const Action&) = delete;
    Action(Action&& o) noexcept { Take(o); }
    Action& operator=(Action&& o) noexcept
    {
        if (this != &o)
        {
            Clear();
            Take(o);
        }
        return *this;
    }
    ~Action() { Clear(); }

    template<class F>
        requires(!std::same_as<std::remove_cvref_t<F>, Action> && (std::invocable<F&, A...> || std::invocable<F&>))
    Action(F&& f)
    {
        Put(std::forward<F>(f));
    }
    template<class F>
        requires(std::invocable<F&, A...> || std::invocable<F&>)
    Action(Trackable* o, F&& f) : owner(o), owned(true)
    {
        Put(std::forward<F>(f));
    }
    template<class O, class C, class R, class... P>
        requires(std::derived_from<O, C> && (sizeof...(P) == 0 || std::invocable<R (C::*)(P...), C&, A...>))
    Action(O* o, R (C::*m)(P...)) : owner(o), owned(true)
    {
        using Mine = R (Trackable::*)(P...);
        Mine mine = static_cast<Mine>(m);
        method = reinterpret_cast<AnyMethod>(mine);
        C* self = o;
        if constexpr (sizeof...(P) == 0)
            Put([self, m](A...) { (self->*m)(); });
        else
            Put([self, m](A... a) { (self->*m)(a...); });
    }

    explicit operator bool() const { return call; }
    bool Alive() const { return call && (!owned || owner); }
    void operator()(A... a)
    {
        if (Alive()) call(Data(), a...);
    }
    bool Is(const Trackable* o, AnyMethod m) const { return owned && owner == o && method == m; }
    bool BelongsTo(const Trackable* o) const { return owned && owner == o; }
    bool IsFunction(void (*f)(A...)) const { return function == reinterpret_cast<void (*)()>(f); }
    const Trackable* Owner() const { return owner.Get(); }
    void Clear()
    {
        if (call)
        {
            move(nullptr, Data());
            call = nullptr;
        }
        owner = nullptr;
    }

private:
    template<class F> void Put(F&& f)
    {
        using G = std::decay_t<F>;
        if constexpr (std::is_convertible_v<F, void (*)(A...)> && std::is_pointer_v<G>) function = reinterpret_cast<void (*)()>(+f);
        if constexpr (sizeof(G) <= Room && alignof(G) <= alignof(std::max_align_t) && std::is_nothrow_move_constructible_v<G>)
        {
            new (room) G(std::forward<F>(f));
            call = [](void* d, A... a) { Call(*static_cast<G*>(d), a...); };
            move = [](void* to, void* from)
            {
                auto* g = static_cast<G*>(from);
                if (to) new (to) G(std::move(*g));
                g->~G();
            };
        }
        else
        {
            G* g = new G(std::forward<F>(f));
            std::memcpy(room, &g, sizeof g);
            call = [](void* d, A... a) { Call(**static_cast<G**>(d), a...); };
            move = [](void* to, void* from)
            {
                if (to)
                    std::memcpy(to, from, sizeof(G*));
                else
                    delete *static_cast<G**>(from);
            };
        }
    }
    template<class G> static void Call(G& g, A... a)
    {
        if constexpr (std::invocable<G&, A...>)
            g(a...);
        else
            g();
    }
    void Take(Action& o)
    {
        owner = std::move(o.owner);
        owned = o.owned;
        method = o.method;
        function = o.function;
        call = std::exchange(o.call, nullptr);
        move = o.move;
        if (call) move(room, o.room);
    }
    void* Data() { return room; }

    static constexpr size_t Room = 48;
    alignas(std::max_align_t) std::byte room[Room];
    void (*call)(void*, A...) = nullptr;
    void (*move)(void*, void*) = nullptr;
    Ref<Trackable> owner;
    bool owned = false;
    AnyMethod method = nullptr;
    void (*function)() = nullptr;
};
}
