#pragma once

#include "engine/core/Ref.h"

#include <cstddef>
#include <cstring>
#include <new>
#include <type_traits>

namespace Engine
{

// Something to call later: a function, or a method or closure together with the object it belongs to. It is skipped
// when that object has gone. A closure may take no arguments. Closures of up to 48 bytes need no memory of their own.
template<class... A> class Action
{
public:
    Action() = default;
    Action(const Action&) = delete;
    Action(Action&& other) noexcept { Take(other); }
    Action& operator=(Action&& other) noexcept
    {
        if (this == &other) return *this;
        Clear();
        Take(other);
        return *this;
    }
    ~Action() { Clear(); }

    template<class F>
        requires(!std::same_as<std::remove_cvref_t<F>, Action> && (std::invocable<F&, A...> || std::invocable<F&>))
    Action(F&& function)
    {
        Put(std::forward<F>(function));
    }

    template<class F>
        requires(std::invocable<F&, A...> || std::invocable<F&>)
    Action(Trackable* owner, F&& function) : owner(owner), owned(true)
    {
        Put(std::forward<F>(function));
    }

    template<class O, class C, class R, class... P>
        requires(std::derived_from<O, C> && (sizeof...(P) == 0 || std::invocable<R (C::*)(P...), C&, A...>))
    Action(O* owner, R (C::*method)(P...)) : owner(owner), owned(true), method(KeyOf(method))
    {
        C* self = owner;
        if constexpr (sizeof...(P) == 0)
            Put([self, method](A...) { (self->*method)(); });
        else
            Put([self, method](A... a) { (self->*method)(a...); });
    }

    explicit operator bool() const { return call != nullptr; }
    bool IsAlive() const { return call && (!owned || owner); }
    void operator()(A... a)
    {
        if (IsAlive()) call(room, a...);
    }
    void Clear();

    // Tells methods apart, so that an event finds a listener again.
    using MethodKey = void (Trackable::*)();
    template<class C, class R, class... P> static MethodKey KeyOf(R (C::*method)(P...))
    {
        // As methods of Trackable, &BasicView::OnUpdate and its override are equal, and unrelated ones differ.
        return reinterpret_cast<MethodKey>(static_cast<R (Trackable::*)(P...)>(method));
    }
    const Trackable* Owner() const { return owner.Get(); }
    bool BelongsTo(const Trackable* someone) const { return owned && owner == someone; }
    bool Is(const Trackable* someone, MethodKey key) const { return BelongsTo(someone) && method == key; }
    bool Is(void (*other)(A...)) const { return function == reinterpret_cast<void (*)()>(other); }

private:
    template<class F> void Put(F&& f);
    void Take(Action& other);
    template<class F> static void Call(F& f, A... a)
    {
        if constexpr (std::invocable<F&, A...>)
            f(a...);
        else
            f();
    }

    static constexpr size_t Room = 48;
    alignas(std::max_align_t) std::byte room[Room]; // the closure, or a pointer to a large one
    void (*call)(void* room, A...) = nullptr;       // null: nothing to call
    void (*move)(void* to, void* from) = nullptr;   // moves the closure; without `to` it is destroyed
    Ref<Trackable> owner;
    bool owned = false;
    MethodKey method = nullptr;
    void (*function)() = nullptr;
};

template<class... A> template<class F> void Action<A...>::Put(F&& f)
{
    using Closure = std::decay_t<F>;
    if constexpr (std::is_pointer_v<Closure> && std::is_convertible_v<F, void (*)(A...)>) function = reinterpret_cast<void (*)()>(+f);
    if constexpr (sizeof(Closure) <= Room && alignof(Closure) <= alignof(std::max_align_t) && std::is_nothrow_move_constructible_v<Closure>)
    {
        new (room) Closure(std::forward<F>(f));
        call = [](void* room, A... a) { Call(*static_cast<Closure*>(room), a...); };
        move = [](void* to, void* from)
        {
            Closure* closure = static_cast<Closure*>(from);
            if (to) new (to) Closure(std::move(*closure));
            closure->~Closure();
        };
    }
    else
    {
        Closure* closure = new Closure(std::forward<F>(f));
        std::memcpy(room, &closure, sizeof closure);
        call = [](void* room, A... a) { Call(**static_cast<Closure**>(room), a...); };
        move = [](void* to, void* from)
        {
            if (to)
                std::memcpy(to, from, sizeof(Closure*));
            else
                delete *static_cast<Closure**>(from);
        };
    }
}

template<class... A> void Action<A...>::Take(Action& other)
{
    owner = std::move(other.owner);
    owned = other.owned;
    method = other.method;
    function = other.function;
    call = std::exchange(other.call, nullptr);
    move = other.move;
    if (call) move(room, other.room);
}

template<class... A> void Action<A...>::Clear()
{
    if (std::exchange(call, nullptr)) move(nullptr, room);
    owner = nullptr;
}

}
