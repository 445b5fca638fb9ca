#pragma once

#include "engine/core/Ref.h"
#include "engine/core/routines/Routine.h"

#include <concepts>
#include <coroutine>
#include <string_view>
#include <type_traits>

// How the compiler turns a function that answers Routine into something that can wait. Nobody who writes routines needs to
// read this.
namespace Engine
{

enum class WaitKind : uint8_t
{
    None,
    Seconds,
    EndOfFrame,
    Test,
    Routine
};

// Base of all that a routine can wait for.
struct RoutineWait
{
    bool await_ready() const { return false; }
    void await_resume() const {}

    static void Begin(RoutineFrame& waiting, WaitKind kind, double seconds);
    static void Begin(RoutineFrame& waiting, bool (*test)(void* self), void* self);
    static void Begin(RoutineFrame& waiting, RoutineHandle other);
};

struct HandleWait : RoutineWait
{
    RoutineHandle Other;
    template<class P> void await_suspend(std::coroutine_handle<P> waiting) const { Begin(waiting.promise(), Other); }
};

struct ChildWait : RoutineWait
{
    Routine Child;
    bool await_ready() const { return Child.IsEmpty(); } // then the parent goes on without a wait
    template<class P> void await_suspend(std::coroutine_handle<P> waiting) { Push(waiting.promise()); }

private:
    void Push(RoutineFrame& parent);
};

// The state of one routine between its steps. A running one is a stack of these, with its children on top.
struct RoutineFrame
{
    std::coroutine_handle<> Handle;
    Ref<Trackable> Owner; // whose member it is
    bool IsMember = false;
    RoutineTask* Task = nullptr;    // once it runs
    RoutineFrame* Parent = nullptr; // the routine that waits for this one
    Routine* Holder = nullptr;      // where it is kept while it runs

    bool IsOrphan() const { return IsMember && !Owner; }

    std::suspend_always initial_suspend() { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception();
    template<class T> T&& await_transform(T&& wait) { return std::forward<T>(wait); }
    ChildWait await_transform(Routine child) { return {{}, std::move(child)}; }
    HandleWait await_transform(RoutineHandle other) { return {{}, other}; }

    // Frames of equal size are used again.
    static void* operator new(size_t size);
    static void operator delete(void* memory, size_t size);
};

// What may be kept until after a wait.
template<class P> constexpr bool IsValue = !std::is_reference_v<P> && !std::same_as<std::remove_cv_t<P>, std::string_view>;

// The first parameter of a member is its object, that of a lambda its closure.
template<class First>
constexpr bool IsHome =
    IsValue<First> || std::derived_from<std::remove_cvref_t<First>, Trackable> || std::is_empty_v<std::remove_cvref_t<First>>;

template<class... P> struct RoutinePromise : RoutineFrame
{
    RoutinePromise() = default;
    template<class Self, class... Rest> explicit RoutinePromise(Self& self, Rest&...)
    {
        if constexpr (requires { static_cast<const Trackable&>(self); })
        {
            Owner = const_cast<Trackable*>(static_cast<const Trackable*>(&self));
            IsMember = true;
        }
    }

    Routine get_return_object()
    {
        // Here, because the closure's type is complete only now.
        static_assert((... && IsHome<P>),
                      "a routine is a member of something Trackable, a function with values, or a lambda without captures");
        Handle = std::coroutine_handle<RoutinePromise>::from_promise(*this);
        return Routine(this);
    }
};

}

template<class... P> struct std::coroutine_traits<Engine::Routine, P...>
{
    using promise_type = Engine::RoutinePromise<>;
};

template<class First, class... Rest> struct std::coroutine_traits<Engine::Routine, First, Rest...>
{
    static_assert((Engine::IsValue<Rest> && ...), "parameters of a routine are values: a reference dangles after the first wait");
    using promise_type = Engine::RoutinePromise<First>;
};
