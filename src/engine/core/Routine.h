#pragma once
#include "engine/core/Ref.h"
#include "engine/core/Time.h"
#include <concepts>
#include <coroutine>
#include <cstddef>
#include <string_view>
#include <type_traits>

namespace Engine
{
class Component;
struct RoutineFrame;
struct RoutineTask;

// A resumable sequence. Calling the function runs nothing: give it to Run, or co_await it inside another one.
class [[nodiscard]] Routine
{
public:
    Routine() = default;
    explicit Routine(RoutineFrame* f) : frame(f) {}
    Routine(Routine&& o) noexcept : frame(std::exchange(o.frame, nullptr)) {}
    Routine& operator=(Routine&& o) noexcept
    {
        std::swap(frame, o.frame);
        return *this;
    }
    ~Routine() { Reset(); }
    void Reset();

    RoutineFrame* frame = nullptr;
};

class RoutineHandle
{
public:
    void Stop();
    bool IsRunning() const;
    RoutineTask* task = nullptr;
    uint32_t serial = 0;
};

// ---- what a routine can wait for ----
enum class WaitKind : uint8_t
{
    None,
    Seconds,
    Condition,
    EndOfFrame,
    Task
};

struct Pause // seconds, frames
{
    WaitKind kind;
    double seconds;
    bool await_ready() const { return false; }
    void await_resume() const {}
    template<class P> void await_suspend(std::coroutine_handle<P> h) { Set(h.promise(), kind, seconds, nullptr, nullptr); }
    static void Set(RoutineFrame& f, WaitKind kind, double seconds, bool (*test)(void*), void* data);
};
template<class F> struct Condition // the closure lives in the waiting routine's own frame
{
    F test;
    bool await_ready() const { return false; }
    void await_resume() const {}
    template<class P> void await_suspend(std::coroutine_handle<P> h)
    {
        Pause::Set(h.promise(), WaitKind::Condition, 0, [](void* d) { return bool(static_cast<Condition*>(d)->test()); }, this);
    }
};
inline Pause Wait(float seconds)
{
    return {WaitKind::Seconds, seconds};
}
inline Pause NextFrame()
{
    return {WaitKind::Seconds, 0};
}
inline Pause EndOfFrame()
{
    return {WaitKind::EndOfFrame, 0};
}
template<class F> Condition<F> Until(F f)
{
    return {std::move(f)};
}
template<class F> auto While(F f)
{
    return Until([f = std::move(f)]() mutable { return !f(); });
}
template<class H>
    requires requires(const H& h) {
        { h.IsRunning() } -> std::same_as<bool>;
    }
auto Ended(H handle)
{
    return Until([handle] { return !handle.IsRunning(); });
}

struct Child
{
    Routine routine;
    bool await_ready() const; // nothing to run, or its object has gone meanwhile
    void await_resume() const {}
    template<class P> void await_suspend(std::coroutine_handle<P> h) { Push(h.promise()); }
    void Push(RoutineFrame& parent);
};
struct Other
{
    RoutineHandle handle;
    bool await_ready() const { return false; }
    void await_resume() const {}
    template<class P> void await_suspend(std::coroutine_handle<P> h) { Set(h.promise()); }
    void Set(RoutineFrame& f);
};

struct RoutineFrame
{
    std::coroutine_handle<> handle;
    Ref<Trackable> owner; // whose member it is
    bool owned = false;
    Routine* holder = nullptr; // where the frame is kept: the task or the parent's co_await
    RoutineFrame* parent = nullptr;
    RoutineTask* task = nullptr;

    std::suspend_always initial_suspend() { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception();
    static void* operator new(size_t size);
    static void operator delete(void* p, size_t size);

    template<class T> T&& await_transform(T&& t) { return std::forward<T>(t); }
    Child await_transform(Routine r) { return {std::move(r)}; }
    Other await_transform(RoutineHandle h) { return {h}; }
};

inline bool IsOrphan(const Routine& r)
{
    return !r.frame || (r.frame->owned && !r.frame->owner);
}
inline bool Child::await_ready() const
{
    return IsOrphan(routine);
}

template<class P> constexpr bool IsRoutineValue = !std::is_reference_v<P> && !std::same_as<std::remove_cv_t<P>, std::string_view>;

template<class... P> struct RoutinePromise : RoutineFrame
{
    RoutinePromise() = default;
    template<class Self, class... Rest> explicit RoutinePromise(Self& self, Rest&...)
    {
        if constexpr (requires { static_cast<const Trackable&>(self); })
        {
            owner = const_cast<Trackable*>(static_cast<const Trackable*>(&self));
            owned = true;
        }
    }
    Routine get_return_object();
};
template<class... P> Routine RoutinePromise<P...>::get_return_object()
{
    handle = std::coroutine_handle<RoutinePromise>::from_promise(*this);
    return Routine(this);
}

// The first parameter of a member function is its object, that of a lambda the closure.
template<class First>
constexpr bool IsRoutineHome =
    IsRoutineValue<First> || std::derived_from<std::remove_cvref_t<First>, Trackable> || std::is_empty_v<std::remove_cvref_t<First>>;
template<class First, class... Rest> struct RoutinePromiseChecked : RoutinePromise<First, Rest...>
{
    using RoutinePromise<First, Rest...>::RoutinePromise;
    Routine get_return_object()
    {
        static_assert(IsRoutineHome<First>,
                      "a routine is a member of something Trackable, a plain function with values, or a lambda without captures");
        this->handle = std::coroutine_handle<RoutinePromiseChecked>::from_promise(*this);
        return Routine(this);
    }
};
}

template<class... P> struct std::coroutine_traits<Engine::Routine, P...>
{
    using promise_type = Engine::RoutinePromise<P...>;
};
template<class First, class... Rest> struct std::coroutine_traits<Engine::Routine, First, Rest...>
{
    static_assert((Engine::IsRoutineValue<Rest> && ...), "parameters of a routine are values: a reference dangles after the first wait");
    using promise_type = Engine::RoutinePromiseChecked<First, Rest...>;
};
