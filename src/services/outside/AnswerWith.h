#pragma once

#include "services/outside/Answer.h"

#include <functional>

namespace ThornwakeIsland
{

// Runs the work on another thread (run is Worker::Run or RunErrand), and gives its result as an answer in a later frame: Worker::Finish,
// which saves call, may hand over results in the middle of one.
template<class T, class Work>
void AnswerWith(Engine::Task (*run)(std::function<void()>, std::function<void()>), Answer<T> answer, Work work)
{
    auto who = std::make_shared<Answer<T>>(std::move(answer));
    auto result = std::make_shared<Result<T>>(Result<T>::Failed("it went wrong"));
    run([result, work = std::move(work)] { *result = work(); },
        [result, who] { Engine::Worker::Later([result, who] { (*who)(*result); }); });
}

}
