#pragma once

#include <concepts>
#include <utility>

namespace Engine
{

// A function that a higher room puts in, so that lower ones can call it. Until then it does nothing, and answers a new value.
//
//     inline Engine::Asked<void(int floor)> GoTo;   below
//     GoTo = [](int floor) { … };                   above
template<class> class Asked;

template<class R, class... A> class Asked<R(A...)>
{
public:
    constexpr Asked() = default;
    template<std::convertible_to<R (*)(A...)> F> constexpr Asked(F who) : who(who) {}

    R operator()(A... arguments) const
    {
        if (!who) return R();
        return who(std::forward<A>(arguments)...);
    }

private:
    R (*who)(A...) = nullptr;
};

}
