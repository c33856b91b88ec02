#pragma once

#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <type_traits>
#include <utility>
#include <variant>

#include "engine/tasks/task.h"

namespace engine {

/// Work for another thread. It is made, finished and destroyed on the main thread.
class WorkerJob {
public:
    virtual ~WorkerJob() = default;

    virtual void Work() noexcept = 0;
    virtual void Finish() = 0;
};

namespace Workers {

/// Jobs that block do not hold up others: the pool grows. Every job is worked before the engine shuts down.
void Submit(std::unique_ptr<WorkerJob> job);

/// For the engine, when a frame begins: finishes the jobs that have been worked, oldest first, and runs what other
/// threads have posted. On the virtual clock it first waits for every job.
void Deliver(bool waitForJobs);

/// For the engine's shut-down: waits for every job, and drops the results and whatever was posted.
void Drain();
/// Any thread may ask. A job that waits for the outside world gives up when this is true.
bool IsDraining();

}  // namespace Workers

/// Any thread may call this; `action` runs on the main thread when the next frame begins.
void PostToMainThread(std::function<void()> action);

/// Hops to a worker thread for `work` and back: the task finishes on the main thread, in a later frame, with the
/// result or the error. `work` must own what it uses, and may not touch handles, scenes or shared records.
template <class Function, class Result = std::invoke_result_t<Function&>>
Task<Result> RunOnWorker(Function work) {
    struct Job final : WorkerJob {
        explicit Job(Function function) : Run(std::move(function)) {}

        void Work() noexcept override {
            try {
                if constexpr (std::is_void_v<Result>) {
                    Run();
                } else {
                    Value.emplace(Run());
                }
            } catch (...) {
                Error = std::current_exception();
            }
        }
        void Finish() override {
            if (Error) return Completion.Fail(Error);
            if constexpr (std::is_void_v<Result>) {
                Completion.Complete();
            } else {
                Completion.Complete(std::move(*Value));
            }
        }

        Function Run;
        std::optional<std::conditional_t<std::is_void_v<Result>, std::monostate, Result>> Value;
        std::exception_ptr Error;
        TaskCompletion<Result> Completion;
    };

    auto job = std::make_unique<Job>(std::move(work));
    auto task = job->Completion.GetTask();
    Workers::Submit(std::move(job));
    return task;
}

}  // namespace engine
