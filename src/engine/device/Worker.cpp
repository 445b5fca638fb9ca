#include "engine/device/Worker.h"

#include "engine/core/Log.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <pthread.h>

namespace Engine
{

enum class JobState
{
    Waiting,
    Running,
    Ready, // its result waits for the main thread
    Cancelled,
    Done
};

struct WorkerJob
{
    std::function<void()> Work, Then;
    std::string Failure;
    JobState State = JobState::Waiting;
};

namespace
{

// Its lock guards the jobs too. It is never destroyed, because the thread may outlive main.
struct WorkerThread
{
    std::mutex Lock;
    std::condition_variable Changed;
    std::deque<std::shared_ptr<WorkerJob>> Waiting;
    std::vector<std::shared_ptr<WorkerJob>> Ready;
    bool IsRunning = false, HasBegun = false;
    bool IsPatient = false; // the main thread's

    static WorkerThread& Get()
    {
        static auto& worker = *new WorkerThread;
        return worker;
    }

    void Begin()
    {
        constexpr size_t StackSize = 16 << 20;
        pthread_attr_t attributes;
        pthread_attr_init(&attributes);
        pthread_attr_setstacksize(&attributes, StackSize);
        pthread_attr_setdetachstate(&attributes, PTHREAD_CREATE_DETACHED);
        pthread_t thread;
        auto run = [](void* worker) -> void*
        {
            static_cast<WorkerThread*>(worker)->Loop();
            return nullptr;
        };
        HasBegun = pthread_create(&thread, &attributes, run, this) == 0;
        pthread_attr_destroy(&attributes);
    }

    [[noreturn]] void Loop()
    {
        std::unique_lock guard(Lock);
        for (;;)
        {
            Changed.wait(guard, [this] { return !Waiting.empty(); });
            auto job = std::move(Waiting.front());
            Waiting.pop_front();
            job->State = JobState::Running;
            IsRunning = true;
            guard.unlock();
            std::string failure = Do(*job);
            guard.lock();
            job->Failure = std::move(failure);
            job->State = JobState::Ready;
            Ready.push_back(std::move(job));
            IsRunning = false;
            Changed.notify_all();
        }
    }

    static std::string Do(WorkerJob& job)
    {
        auto work = std::move(job.Work); // what it holds goes on this thread too
        try
        {
            work();
        }
        catch (const std::exception& error)
        {
            return error.what();
        }
        catch (...)
        {
            return "unknown failure";
        }
        return "";
    }
};

}

bool Task::IsDone() const
{
    if (!job) return true;
    std::scoped_lock guard(WorkerThread::Get().Lock);
    return job->State == JobState::Done || job->State == JobState::Cancelled;
}

void Task::Cancel()
{
    if (!job) return;
    auto& worker = WorkerThread::Get();
    std::scoped_lock guard(worker.Lock);
    if (job->State == JobState::Waiting && std::erase(worker.Waiting, job)) job->State = JobState::Cancelled;
}

bool Task::WasCancelled() const
{
    if (!job) return false;
    std::scoped_lock guard(WorkerThread::Get().Lock);
    return job->State == JobState::Cancelled;
}

std::string Task::Failure() const
{
    if (!job) return "";
    std::scoped_lock guard(WorkerThread::Get().Lock);
    return job->Failure;
}

Task Worker::Run(std::function<void()> work, std::function<void()> then)
{
    Task task;
    task.job = std::make_shared<WorkerJob>(WorkerJob{std::move(work), std::move(then), "", JobState::Waiting});
    auto& worker = WorkerThread::Get();
    std::unique_lock guard(worker.Lock);
    if (!worker.HasBegun) worker.Begin();
    worker.Waiting.push_back(task.job);
    worker.Changed.notify_all();
    return task;
}

void Worker::Finish()
{
    auto& worker = WorkerThread::Get();
    for (;;)
    {
        {
            std::unique_lock guard(worker.Lock);
            worker.Changed.wait(guard, [&] { return worker.Waiting.empty() && !worker.IsRunning; });
            if (worker.Ready.empty()) return;
        }
        Step(); // may give it more to do
    }
}

void Worker::SetPatient(bool patient)
{
    WorkerThread::Get().IsPatient = patient;
}

void Worker::Step()
{
    auto& worker = WorkerThread::Get();
    std::vector<std::shared_ptr<WorkerJob>> ready;
    {
        std::unique_lock guard(worker.Lock);
        if (worker.IsPatient) worker.Changed.wait(guard, [&] { return worker.Waiting.empty() && !worker.IsRunning; });
        ready.swap(worker.Ready);
        for (auto& job : ready) job->State = JobState::Done;
    }
    for (auto& job : ready)
    {
        if (!job->Failure.empty()) Log::Error("the worker failed: " + job->Failure);
        try
        {
            if (job->Then) job->Then();
        }
        catch (...)
        {
            Log::CaughtIn("the result of the worker");
        }
    }
}

}
