#pragma once

#include "services/outside/Answer.h"

#include <functional>

namespace ThornwakeIsland
{

// Does the work on a thread, Worker::Run or RunErrand, and answers with what it brought. Not at once: saves take in the worker's
// results, too.
template<class T, class Work>
void AnswerWith(Engine::Task (*run)(std::function<void()>, std::function<void()>), Answer<T> answer, Work work)
{
    auto who = std::make_shared<Answer<T>>(std::move(answer));
    auto result = std::make_shared<Result<T>>(Result<T>::Failed("it went wrong"));
    run([result, work = std::move(work)] { *result = work(); },
        [result, who] { Engine::Worker::Later([result, who] { (*who)(*result); }); });
}

}
