#pragma once

#include <coroutine>
#include <exception>
#include <memory>
#include <source_location>
#include <utility>
#include <vector>

#include "engine/core/weak.h"
#include "engine/tasks/keep_alive.h"
#include "engine/tasks/waiter.h"

namespace engine {

/// A frame-stepped coroutine that dies with its host. It does nothing until a component starts it or another routine
/// awaits it. It may `co_await` the waits of "engine/tasks/wait.h", a task or another routine. An error passes to the
/// routine that awaits it; at the top it is logged, and ends that routine only.
class [[nodiscard]] Routine {
public:
    struct promise_type;
    using Coroutine = std::coroutine_handle<promise_type>;

    struct promise_type : detail::KeepsObjectAlive {
        using KeepsObjectAlive::KeepsObjectAlive;

        struct ReturnToCaller : std::suspend_always {
            std::coroutine_handle<> await_suspend(Coroutine done) noexcept { return done.promise().Caller; }
        };

        Routine get_return_object() { return Routine(Coroutine::from_promise(*this)); }
        std::suspend_always initial_suspend(std::source_location where = std::source_location::current()) {
            Origin = where.function_name();
            return {};
        }
        ReturnToCaller final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception() { Error = std::current_exception(); }

        RoutineRun* Run = nullptr;
        std::coroutine_handle<> Caller = std::noop_coroutine();
        std::exception_ptr Error;
        const char* Origin = nullptr;
    };

    /// A routine with nothing to do.
    Routine() = default;
    Routine(Routine&& other) noexcept : _coroutine(std::exchange(other._coroutine, {})) {}
    Routine& operator=(Routine other) noexcept {
        std::swap(_coroutine, other._coroutine);
        return *this;
    }
    ~Routine() {
        if (_coroutine) _coroutine.destroy();
    }

    explicit operator bool() const { return static_cast<bool>(_coroutine); }

    bool await_ready() const { return !_coroutine || _coroutine.done(); }
    std::coroutine_handle<> await_suspend(Coroutine caller) {
        _coroutine.promise().Run = caller.promise().Run;
        _coroutine.promise().Caller = caller;
        return _coroutine;
    }
    void await_resume() const {
        if (_coroutine && _coroutine.promise().Error) std::rethrow_exception(_coroutine.promise().Error);
    }

private:
    friend class RoutineRun;

    explicit Routine(Coroutine coroutine) : _coroutine(coroutine) {}

    Coroutine _coroutine;
};

/// A routine that has been started.
class RoutineRun : public Tracked {
public:
    explicit RoutineRun(Routine routine) : _routine(std::move(routine)) {}

    /// A routine that is stopped while it runs, by itself say, still runs to its next wait.
    void Stop();

private:
    friend class RoutineHost;
    friend class Waiter;

    void Begin();
    /// Runs game code on the routine's behalf. A stop that comes meanwhile takes effect afterwards.
    template <class Work>
    void Step(Work work);

    Routine _routine;
    bool _isStepping = false;
};

/// Names a started routine. False once that has ended or been stopped, and when none was started.
class RoutineHandle {
public:
    RoutineHandle() = default;
    explicit RoutineHandle(Weak<RoutineRun> run) : _run(run) {}

    explicit operator bool() const { return static_cast<bool>(_run); }
    bool operator==(const RoutineHandle&) const = default;

    void Stop() const {
        if (_run) _run->Stop();
    }

private:
    Weak<RoutineRun> _run;
};

/// Owns running routines. Every component has one.
class RoutineHost {
public:
    RoutineHost() = default;
    RoutineHost(const RoutineHost&) = delete;
    ~RoutineHost() { StopAll(); }

    /// Runs the routine to its first wait inside the call.
    RoutineHandle Start(Routine routine);
    void StopAll();

private:
    std::vector<std::shared_ptr<RoutineRun>> _runs;
};

}  // namespace engine
