#include "engine/device/Worker.h"

#include "engine/core/Log.h"

#include <array>
#include <chrono>
#include <condition_variable>
#include <cstring>
#include <deque>
#include <mutex>
#include <pthread.h>
#include <stdexcept>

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

struct WorkerThread;

struct WorkerJob
{
    WorkerThread& Home;
    std::function<void()> Work, Then;
    std::string Failure = "";
    JobState State = JobState::Waiting;
};

// Its lock guards its jobs too. It is never destroyed, because the thread may outlive main.
struct WorkerThread
{
    std::mutex Lock;
    std::condition_variable Changed;
    std::deque<std::shared_ptr<WorkerJob>> Waiting;
    std::vector<std::shared_ptr<WorkerJob>> Ready;
    bool IsRunning = false, HasBegun = false;

    bool IsIdle() const { return Waiting.empty() && !IsRunning; } // with the lock

    // Nothing is left, and nobody waits for a result.
    bool IsDone()
    {
        std::scoped_lock guard(Lock);
        return IsIdle() && Ready.empty();
    }

    std::shared_ptr<WorkerJob> Take(std::function<void()> work, std::function<void()> then)
    {
        auto job = std::make_shared<WorkerJob>(WorkerJob{*this, std::move(work), std::move(then)});
        std::scoped_lock guard(Lock);
        Begin();
        Waiting.push_back(job);
        Changed.notify_all();
        return job;
    }

    // Answers whether all is done that was given before.
    bool WaitUntilIdle(std::chrono::seconds longest)
    {
        std::unique_lock guard(Lock);
        return Changed.wait_for(guard, longest, [this] { return IsIdle(); });
    }

    // Answers whether there were any results.
    bool HandOverResults()
    {
        std::vector<std::shared_ptr<WorkerJob>> ready;
        {
            std::scoped_lock guard(Lock);
            ready.swap(Ready);
            for (auto& job : ready) job->State = JobState::Done;
        }
        for (auto& job : ready)
        {
            if (!job->Failure.empty()) Log::Error("the worker failed: " + job->Failure);
            Call(job->Then);
        }
        return !ready.empty();
    }

    static void Call(const std::function<void()>& then)
    {
        try
        {
            if (then) then();
        }
        catch (...)
        {
            Log::CaughtIn("the result of the worker");
        }
    }

    // With the lock.
    void Begin()
    {
        if (HasBegun) return;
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
        int error = pthread_create(&thread, &attributes, run, this);
        pthread_attr_destroy(&attributes);
        if (error) throw std::runtime_error(std::string("the system gives no thread: ") + std::strerror(error));
        HasBegun = true;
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

enum Beside
{
    Work,
    Errands,
    Sounds
};

static WorkerThread& Thread(Beside which)
{
    static auto& threads = *new std::array<WorkerThread, 3>;
    return threads[which];
}

// Only for the main thread.
static bool isPatient = false;
static auto& forLater = *new std::vector<std::function<void()>>;

static constexpr std::chrono::seconds AsLongAsItTakes = std::chrono::hours(24);

bool Task::IsDone() const
{
    if (!job) return true;
    std::scoped_lock guard(job->Home.Lock);
    return job->State == JobState::Done || job->State == JobState::Cancelled;
}

void Task::Cancel()
{
    if (!job) return;
    WorkerThread& worker = job->Home;
    std::scoped_lock guard(worker.Lock);
    if (job->State == JobState::Waiting && std::erase(worker.Waiting, job)) job->State = JobState::Cancelled;
}

bool Task::WasCancelled() const
{
    if (!job) return false;
    std::scoped_lock guard(job->Home.Lock);
    return job->State == JobState::Cancelled;
}

std::string Task::Failure() const
{
    if (!job) return "";
    std::scoped_lock guard(job->Home.Lock);
    return job->Failure;
}

void Worker::Begin()
{
    for (Beside which : {Work, Errands, Sounds})
    {
        std::scoped_lock guard(Thread(which).Lock);
        Thread(which).Begin();
    }
}

Task Worker::Run(std::function<void()> work, std::function<void()> then)
{
    return Task(Thread(Work).Take(std::move(work), std::move(then)));
}

Task Worker::RunErrand(std::function<void()> work, std::function<void()> then)
{
    return Task(Thread(Errands).Take(std::move(work), std::move(then)));
}

Task Worker::RunForSound(std::function<void()> work, std::function<void()> then)
{
    return Task(Thread(Sounds).Take(std::move(work), std::move(then)));
}

void Worker::Later(std::function<void()> then)
{
    forLater.push_back(std::move(then));
}

void Worker::Finish()
{
    do Thread(Work).WaitUntilIdle(AsLongAsItTakes);
    while (Thread(Work).HandOverResults()); // which may have given it more to do
}

void Worker::FinishAll()
{
    do {
        Finish();
        for (Beside which : {Sounds, Errands})
            if (!Thread(which).WaitUntilIdle(std::chrono::seconds(1))) return Log::Warn("an errand takes too long, and is left behind");
        Step();
    } while (!forLater.empty() || !Thread(Work).IsDone() || !Thread(Errands).IsDone() || !Thread(Sounds).IsDone());
}

void Worker::SetPatient(bool patient)
{
    isPatient = patient;
}

void Worker::Step()
{
    auto due = std::exchange(forLater, {});
    for (Beside which : {Work, Errands, Sounds})
    {
        if (isPatient) Thread(which).WaitUntilIdle(AsLongAsItTakes);
        Thread(which).HandOverResults();
    }
    for (auto& then : due) WorkerThread::Call(then);
}

}
