#pragma once

#include "engine/core/Action.h"
#include "engine/device/Worker.h"

#include <memory>
#include <optional>
#include <string>

namespace ThornwakeIsland
{

// What an outside service answers: a value, or why there is none.
template<class T> struct Result
{
    Result(T value) : Value(std::move(value)) {}
    static Result Failed(std::string error)
    {
        Result result{T()};
        result.Value.reset();
        result.Error = std::move(error);
        return result;
    }

    explicit operator bool() const { return Value.has_value(); }
    const T& operator*() const { return *Value; }
    const T* operator->() const { return &*Value; }

    std::optional<T> Value;
    std::string Error; // for the log
};

// The value of an answer that says only that it is done.
struct Done
{
};

// The function that gets the answer. It isn't called when its owner has gone: backend.Time({this, &Clock::OnTime}).
template<class T> using Answer = Engine::Action<const Result<T>&>;

// Gives an answer in the next frame, as all services do.
template<class T> void Tell(Answer<T> answer, std::type_identity_t<Result<T>> result = T())
{
    auto who = std::make_shared<Answer<T>>(std::move(answer));
    Engine::Worker::Later([who, result = std::move(result)] { (*who)(result); });
}

// An answer that a routine waits for:
//
//     Awaited<Done> start;
//     Outside::Ads->Start(start);
//     co_await Ended(start);
template<class T> class Awaited
{
public:
    void operator()(const Result<T>& answer) const { *result = answer; }
    bool IsRunning() const { return !*result; }
    const Result<T>& operator*() const { return **result; }

private:
    std::shared_ptr<std::optional<Result<T>>> result = std::make_shared<std::optional<Result<T>>>();
};

}
