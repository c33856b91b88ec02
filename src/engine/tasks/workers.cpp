/*
 * Runs jobs on a pool of threads and brings their results back to the thread that calls Deliver.
 * Submit queues a job, a pool thread calls its Work without holding the lock, and Deliver takes
 * the worked jobs out and calls Finish on them. Posted actions travel through a separate list with
 * its own mutex and run after those jobs. Drain waits for the jobs too, but drops results and
 * actions.
 */
#include "engine/tasks/workers.h"

#include <algorithm>
#include <atomic>
#include <condition_variable>
#include <list>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/core/global.h"
#include "engine/core/log.h"
#include "engine/tasks/waiting_work.h"

namespace engine {
namespace {

class WorkerPool {
public:
    ~WorkerPool() {
        TakeWorked(true);
        EndThreads();
    }

    void EndThreads() {
        {
            std::unique_lock lock(_mutex);
            // A thread leaves its loop once it sees the flag, even with jobs queued, so the flag
            // may go up only when all are worked.
            _changed.wait(lock, [this] { return _unworked == 0; });
            _closing = true;
        }
        _changed.notify_all();
        for (auto& thread : _threads) thread.join();
        _threads.clear();
        // All threads are joined by now. Left up, the flag would end the next thread that Submit
        // starts before it took a job.
        _closing = false;
    }

    void Submit(std::unique_ptr<WorkerJob> job) {
        const std::scoped_lock lock(_mutex);
        _entries.push_back({std::move(job)});
        // The pool grows only when unworked jobs outnumber threads: with two threads, a third
        // unworked job starts another. At 32 threads, further jobs stay queued.
        if (++_unworked > _threads.size() && _threads.size() < MaxThreads) _threads.emplace_back([this] { Serve(); });
        _changed.notify_all();
    }

    bool IsBusy() {
        const std::scoped_lock lock(_mutex);
        return _unworked > 0;
    }

    std::vector<std::unique_ptr<WorkerJob>> TakeWorked(bool waitForAll) {
        std::unique_lock lock(_mutex);
        if (waitForAll) _changed.wait(lock, [this] { return _unworked == 0; });

        std::vector<std::unique_ptr<WorkerJob>> worked;
        for (auto& entry : _entries) {
            if (entry.Progress == Stage::Worked) worked.push_back(std::move(entry.Job));
        }
        _entries.remove_if([](const Entry& entry) { return !entry.Job; });
        return worked;
    }

private:
    static constexpr std::size_t MaxThreads = 32;

    enum class Stage { Queued, Working, Worked };
    struct Entry {
        std::unique_ptr<WorkerJob> Job;
        Stage Progress = Stage::Queued;
    };

    void Serve() {
        isWorkerThread = true;
        std::unique_lock lock(_mutex);
        while (!_closing) {
            const auto entry = std::ranges::find(_entries, Stage::Queued, &Entry::Progress);
            if (entry == _entries.end()) {
                _changed.wait(lock);
                continue;
            }
            entry->Progress = Stage::Working;
            lock.unlock();
            // Submit and TakeWorked may change the list meanwhile. A std::list keeps this entry in
            // place, and TakeWorked leaves it alone until it is Worked.
            entry->Job->Work();
            lock.lock();
            entry->Progress = Stage::Worked;
            --_unworked;
            _changed.notify_all();
        }
    }

    std::mutex _mutex;
    std::condition_variable _changed;
    std::list<Entry> _entries;
    std::size_t _unworked = 0;
    bool _closing = false;
    std::vector<std::thread> _threads;
};

std::function<void(std::chrono::microseconds)> waitingWork;

// Not Globals, because other threads reach them.
std::atomic<bool> workersAreDraining;
std::mutex postedActionsMutex;
std::vector<std::function<void()>> postedActions;

std::vector<std::function<void()>> TakePostedActions() {
    const std::scoped_lock lock(postedActionsMutex);
    // Taking the whole list lets actions run without the mutex, so one may post another, which
    // then waits for the next call.
    return std::exchange(postedActions, {});
}

}  // namespace

void Workers::Submit(std::unique_ptr<WorkerJob> job) {
    Global<WorkerPool>().Submit(std::move(job));
}

void Workers::SetWaitingWork(std::function<void(std::chrono::microseconds)> work) {
    waitingWork = std::move(work);
}

void Workers::Deliver(bool waitForJobs) {
    if (waitForJobs && waitingWork) {
        waitingWork(std::chrono::microseconds(0));
        while (Global<WorkerPool>().IsBusy()) waitingWork(std::chrono::microseconds(200));
    }
    for (const auto& job : Global<WorkerPool>().TakeWorked(waitForJobs)) job->Finish();
    for (const auto& action : TakePostedActions()) Guarded("Posted action", action);
}

void Workers::EndThreads() {
    Global<WorkerPool>().EndThreads();
}

void Workers::Drain() {
    // This goes up before the wait, so that jobs which ask IsDraining can give up instead of
    // prolonging it.
    workersAreDraining = true;
    Global<WorkerPool>().TakeWorked(true);
    workersAreDraining = false;
    TakePostedActions();
}

bool Workers::IsDraining() {
    return workersAreDraining;
}

void PostToMainThread(std::function<void()> action) {
    const std::scoped_lock lock(postedActionsMutex);
    postedActions.push_back(std::move(action));
}

}  // namespace engine
