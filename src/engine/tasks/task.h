#pragma once

#include <coroutine>
#include <exception>
#include <memory>
#include <optional>
#include <source_location>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/core/errors.h"
#include "engine/tasks/keep_alive.h"
#include "engine/tasks/waiter.h"

namespace engine {

template <class T = void>
class Task;

namespace detail {

struct TaskOutcome {
    /// Logs an error that nobody has looked at.
    ~TaskOutcome();

    void Finish();
    void RethrowIfFailed();

    bool IsDone = false;
    bool IsObserved = false;
    std::exception_ptr Error;
    const char* Origin = "Task";
    WaitList Waiters;
};

template <class T>
struct TaskState : TaskOutcome {
    std::optional<T> Value;
};
template <>
struct TaskState<void> : TaskOutcome {};

/// Knows every unfinished task, so that the engine can free them when it shuts down.
struct RunningTask : WaitLink {
    void Enlist(std::coroutine_handle<> coroutine);

    std::coroutine_handle<> Coroutine;
};

template <class T>
class TaskPromiseBase : public KeepsObjectAlive {
public:
    using KeepsObjectAlive::KeepsObjectAlive;

    std::suspend_never initial_suspend(std::source_location where = std::source_location::current()) {
        _state->Origin = where.function_name();
        return {};
    }
    void unhandled_exception() { _state->Error = std::current_exception(); }

    /// Frees the coroutine, with its locals and arguments, before those who await it go on.
    struct FinalAwaiter : std::suspend_always {
        template <class Promise>
        void await_suspend(std::coroutine_handle<Promise> coroutine) noexcept {
            const auto state = std::move(coroutine.promise()._state);
            coroutine.destroy();
            state->Finish();
        }
    };
    FinalAwaiter final_suspend() noexcept { return {}; }

protected:
    Task<T> Begin(std::coroutine_handle<> coroutine) {
        _running.Enlist(coroutine);
        return Task<T>(_state);
    }

    std::shared_ptr<TaskState<T>> _state = std::make_shared<TaskState<T>>();

private:
    RunningTask _running;
};

template <class T>
struct TaskPromise : TaskPromiseBase<T> {
    using TaskPromiseBase<T>::TaskPromiseBase;

    Task<T> get_return_object() { return this->Begin(std::coroutine_handle<TaskPromise>::from_promise(*this)); }
    void return_value(T value) { this->_state->Value.emplace(std::move(value)); }
};

template <class T>
    requires std::is_void_v<T>
struct TaskPromise<T> : TaskPromiseBase<T> {
    using TaskPromiseBase<T>::TaskPromiseBase;

    Task<T> get_return_object() { return this->Begin(std::coroutine_handle<TaskPromise>::from_promise(*this)); }
    void return_void() {}
};

}  // namespace detail

/// An asynchronous operation: the result of a coroutine that starts at once, has no host, outlives scenes and always
/// resumes on the main thread. Any number of tasks and routines may `co_await` it; a finished one does not yield. Its
/// error goes to them, or to the log when it is dropped unawaited, so to fire and forget just ignore the result.
///
/// A member coroutine keeps its object's memory. After a wait the object may have been destroyed all the same: its
/// fields can be read, its handles are false, and `IsAlive()` tells. The waits are in "engine/tasks/wait.h".
template <class T>
class Task {
    using State = std::conditional_t<std::is_void_v<T>, detail::TaskOutcome, detail::TaskState<T>>;

public:
    using promise_type = detail::TaskPromise<T>;

    /// A finished task with a default result.
    Task() = default;
    explicit Task(std::shared_ptr<State> state) : _state(std::move(state)) {}

    /// Any task serves where the result does not matter.
    template <class U>
        requires(std::is_void_v<T> && !std::is_void_v<U>)
    Task(const Task<U>& other) : _state(other._state) {}

    bool IsDone() const { return !_state || _state->IsDone; }
    bool HasFailed() const { return _state && _state->IsDone && _state->Error; }

    /// The result of a finished task; throws its error if it failed.
    T Result() const {
        if (!IsDone()) throw InvalidOperationError("The task has not finished");
        if (_state) _state->RethrowIfFailed();
        if constexpr (!std::is_void_v<T>) {
            if (_state) return *_state->Value;
            if constexpr (std::is_default_constructible_v<T>) return T();
            throw InvalidOperationError("The task has no result");
        }
    }

    class Awaiter;
    Awaiter operator co_await() const { return Awaiter(*this); }

private:
    template <class>
    friend class Task;

    std::shared_ptr<State> _state;
};

template <class T>
class Task<T>::Awaiter : Waiter {
public:
    explicit Awaiter(Task task) : _task(std::move(task)) {}

    bool await_ready() const { return _task.IsDone(); }
    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> coroutine) {
        Hold(coroutine);
        _task._state->Waiters.Add(*this);
    }
    T await_resume() const { return _task.Result(); }

private:
    Task _task;
};

/// A task that is finished by hand, from a callback say. Copies share it; the first outcome holds. Those who await it
/// go on inside the finishing call.
template <class T = void>
class TaskCompletion {
public:
    Task<T> GetTask() const { return Task<T>(_state); }
    bool IsDone() const { return _state->IsDone; }

    template <class... Value>
    void Complete(Value&&... value) const {
        if (IsDone()) return;
        if constexpr (!std::is_void_v<T>) _state->Value.emplace(std::forward<Value>(value)...);
        Finish();
    }
    void Fail(std::exception_ptr error) const {
        if (IsDone()) return;
        _state->Error = std::move(error);
        Finish();
    }
    void Cancel() const { Fail(std::make_exception_ptr(CancelledError())); }

private:
    void Finish() const {
        const auto state = _state;  // An awaiter may destroy this completion.
        state->Finish();
    }

    std::shared_ptr<detail::TaskState<T>> _state = std::make_shared<detail::TaskState<T>>();
};

/// A task that has already finished with this result.
template <class T>
Task<T> FinishedTask(T value) {
    co_return value;
}

/// Finishes when all have, and then throws the first one's error if any failed. Read results from the tasks themselves.
Task<> WhenAll(std::vector<Task<>> tasks);

/// Finishes when the first does, with its index or its error. The others run on.
Task<int> WhenAny(std::vector<Task<>> tasks);

/// For the engine's shut-down: frees every unfinished task without resuming it.
void AbandonTasks();

}  // namespace engine
