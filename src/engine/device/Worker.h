#pragma once

#include "engine/core/routines/Waits.h"

#include <functional>
#include <memory>
#include <string>

namespace Engine
{

struct WorkerJob;

// A piece of work that was given to the worker. An empty one is done.
class Task
{
public:
    Task() = default; // none, which is done

    // Its result has reached the main thread, or it was cancelled before it began.
    bool IsDone() const;

    // Work that hasn't begun never will, and its `then` isn't called. Work that has begun is finished,
    // because stopping halfway gains nothing.
    void Cancel();
    bool WasCancelled() const;

    // What it threw; empty when all went well.
    std::string Failure() const;

private:
    friend class Worker;
    explicit Task(std::shared_ptr<WorkerJob> job) : job(std::move(job)) {}

    std::shared_ptr<WorkerJob> job;
};

// A thread beside the main one. It does one piece of work after the other, in the order they were given.
// It has a deep stack (16 MB), because saves follow references far.
class Worker
{
public:
    // Starts all three threads, which otherwise begin with their first work. Throws when the system gives none, as that work would:
    // at the start of the program the player can still be told.
    static void Begin();

    // Runs work there, then `then` on the main thread, in the input step of a frame; also when the work threw, which is logged.
    static Task Run(std::function<void()> work, std::function<void()> then = {});

    // The same on a second thread, for what may take as long as it likes: files on a network drive, questions to the desktop. No frame
    // waits for it, and the end of the program only for a second.
    static Task RunErrand(std::function<void()> work, std::function<void()> then = {});

    // On a third thread, for the sound device and its files: errands that take long don't keep the game silent.
    static Task RunForSound(std::function<void()> work, std::function<void()> then = {});

    // Calls `then` in the input step of the next frame.
    static void Later(std::function<void()> then);

    // Waits until no work is left, and hands over its results. Errands, and what is for later, stay as they are.
    static void Finish();

    // Waits until nothing at all is left. For the end of the program and tests.
    static void FinishAll();

    // Hands over the results that are ready. Called in each frame, and now and then while the program is paused.
    static void Step();

    // On: every frame waits for the work given before, so that a test sees the same each time.
    static void SetPatient(bool patient);
};

// co_await Finished(task);
inline auto Finished(Task task)
{
    return Until([task] { return task.IsDone(); });
}

}
