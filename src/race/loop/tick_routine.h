#pragma once

#include <coroutine>
#include <exception>
#include <utility>

#include "engine/core/handler.h"
#include "engine/scene/component.h"
#include "engine/tasks/keep_alive.h"
#include "race/layer.h"

namespace race {

/// What a `TickRoutine` may `co_yield`. It is asked once a step, and lives in the routine's frame, so waiting allocates
/// nothing. The waits are in "spare/race/loop/tick_waits.h".
class TickWait {
public:
    virtual bool KeepWaiting() = 0;

protected:
    ~TickWait() = default;
};

/// A coroutine that advances with the steps of `GameCore` and not with frames. `co_yield nullptr` waits for the next
/// step; it may also yield a wait, or another routine, which takes its first step in the next one.
class [[nodiscard]] TickRoutine final : public TickWait {
public:
    struct promise_type : engine::detail::KeepsObjectAlive {
        using KeepsObjectAlive::KeepsObjectAlive;

        TickRoutine get_return_object() { return TickRoutine(Coroutine::from_promise(*this)); }
        std::suspend_always initial_suspend() { return {}; }
        std::suspend_always final_suspend() noexcept { return {}; }
        std::suspend_always yield_value(std::nullptr_t) { return {}; }
        std::suspend_always yield_value(TickWait&& wait) {
            Current = &wait;
            return {};
        }
        void return_void() {}
        void unhandled_exception() { Error = std::current_exception(); }

        TickWait* Current = nullptr;
        std::exception_ptr Error;
    };

    TickRoutine(TickRoutine&& other) noexcept : _coroutine(std::exchange(other._coroutine, {})) {}
    ~TickRoutine() {
        if (_coroutine) _coroutine.destroy();
    }

    /// Advances by one step; false once it has ended. What the routine throws comes out of here.
    bool KeepWaiting() override;

private:
    using Coroutine = std::coroutine_handle<promise_type>;

    explicit TickRoutine(Coroutine coroutine) : _coroutine(coroutine) {}

    Coroutine _coroutine;
};

/// A routine that has been started.
class TickCoroutine {
public:
    TickCoroutine(Weak<Component> owner, TickRoutine routine) : _owner(owner), _routine(std::move(routine)) {}

    /// False once it has ended, failed or been stopped, and once its owner has gone.
    bool IsActive() const { return _isActive && _owner; }
    void Stop() { _isActive = false; }
    Weak<Component> Owner() const { return _owner; }

    /// An error ends the routine and reaches the caller.
    void Advance();

private:
    Weak<Component> _owner;
    TickRoutine _routine;
    bool _isActive = true;
};

}  // namespace race
