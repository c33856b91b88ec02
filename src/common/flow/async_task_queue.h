#pragma once

#include <type_traits>
#include <utility>

#include "common/layer.h"
#include "engine/core/handler.h"
#include "engine/core/log.h"
#include "engine/tasks/task.h"

namespace common {

/// Runs asynchronous jobs one at a time, in the order of asking, on the main thread. Jobs outlive the queue.
class AsyncTaskQueue {
public:
    /// An idle queue starts the job inside the call. A job that fails is logged and gives a default result, and one
    /// whose object has gone before its turn gives that too. A job must not await a later one of its own queue.
    template <class T = void>
    Task<T> Enqueue(std::type_identity_t<Handler<Task<T>()>> taskFunc) {
        const TaskCompletion<> turn;
        return RunInTurn<T>(std::exchange(_lastTurn, turn.GetTask()), turn, std::move(taskFunc));
    }

private:
    template <class T>
    static Task<T> RunInTurn(Task<> previousTurn, TaskCompletion<> turn, Handler<Task<T>()> taskFunc) {
        co_await previousTurn;
        const auto job = RunAndLog(std::move(taskFunc));
        co_await job;
        turn.Complete();
        co_return job.Result();
    }

    template <class T>
    static Task<T> RunAndLog(Handler<Task<T>()> taskFunc) {
        try {
            if (taskFunc) co_return co_await taskFunc();
            if (taskFunc.Owner().IsNone()) ThrowMissing("job");
        } catch (...) {
            Log::Error("Task failed: {}", MessageOf(std::current_exception()));
        }
        co_return T();
    }

    Task<> _lastTurn;
};

/// Another name of the same queue, which older code uses.
using AsyncUniTaskQueue = AsyncTaskQueue;

}  // namespace common
