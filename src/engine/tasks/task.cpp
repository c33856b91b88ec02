/*
 * Holds the shared outcome of tasks, the list of unfinished ones and the ways to await several.
 * Finishing an outcome resumes its waiters, which take the result or rethrow the error.
 */
#include "engine/tasks/task.h"

#include "engine/core/log.h"

namespace engine {
namespace {

WaitList& RunningTasks() {
    static WaitList tasks;
    return tasks;
}

Task<> ReportFinish(Task<> task, int index, TaskCompletion<int> first) {
    std::exception_ptr error;
    try {
        co_await task;
    } catch (...) {
        // Another task has already won, so this error is left in the dropped reporting task, whose
        // outcome logs it.
        if (first.IsDone()) throw;
        error = std::current_exception();
    }
    error ? first.Fail(error) : first.Complete(index);
}

}  // namespace

detail::TaskOutcome::~TaskOutcome() {
    if (Error && !IsObserved) Log::Exception(Origin, Error);
}

void detail::TaskOutcome::Finish() {
    // Set before the waiters resume, since they ask for the result at once and that throws on an
    // unfinished task.
    IsDone = true;
    Waiters.ResumeAll();
}

void detail::TaskOutcome::RethrowIfFailed() {
    IsObserved = true;
    if (Error) std::rethrow_exception(Error);
}

void detail::RunningTask::Enlist(std::coroutine_handle<> coroutine) {
    Coroutine = coroutine;
    RunningTasks().Add(*this);
}

Task<> WhenAll(std::vector<Task<>> tasks) {
    std::exception_ptr firstError;
    for (const auto& task : tasks) {
        try {
            co_await task;
        } catch (...) {
            // Awaiting marked this error as observed, so it would vanish if it were not logged
            // here.
            if (firstError) {
                Log::Exception("Task");
            } else {
                firstError = std::current_exception();
            }
        }
    }
    if (firstError) std::rethrow_exception(firstError);
}

Task<int> WhenAny(std::vector<Task<>> tasks) {
    if (tasks.empty()) throw ArgumentError("There is no task to wait for");

    const TaskCompletion<int> first;
    // Tasks that are already done report inside this loop, so if 1 and 3 are, the result is 1.
    for (int index = 0; const auto& task : tasks) ReportFinish(task, index++, first);
    return first.GetTask();
}

void AbandonTasks() {
    while (auto* const task = RunningTasks().TakeFirst()) static_cast<detail::RunningTask*>(task)->Coroutine.destroy();
}

}  // namespace engine
