#pragma once

#include <utility>
#include <vector>

#include "engine/core/frame_time.h"
#include "race/loop/game_core.h"

namespace race {

/// One or less means the next step.
class WaitForTicks final : public TickWait {
public:
    explicit WaitForTicks(int ticks) : _remainingTicks(ticks) {}
    bool KeepWaiting() override { return --_remainingTicks > 0; }

private:
    int _remainingTicks;
};

/// Seconds of simulated time.
class WaitForTickSeconds final : public TickWait {
public:
    explicit WaitForTickSeconds(float seconds) : _remainingTime(seconds) {}
    bool KeepWaiting() override { return (_remainingTime -= GameCore::DeltaTime()) > 0; }

private:
    float _remainingTime;
};

class WaitForRealSecondsTick final : public TickWait {
public:
    explicit WaitForRealSecondsTick(float seconds) : _endTime(Time::PreciseUnscaledNow() + seconds) {}
    bool KeepWaiting() override { return Time::PreciseUnscaledNow() < _endTime; }

private:
    double _endTime;
};

class WaitUntilTick final : public TickWait {
public:
    explicit WaitUntilTick(Handler<bool()> predicate) : _predicate(std::move(predicate)) {}
    bool KeepWaiting() override { return !_predicate(); }

private:
    Handler<bool()> _predicate;
};

/// Also ends when the target is destroyed.
class WaitUntilDisabled final : public TickWait {
public:
    explicit WaitUntilDisabled(Weak<Component> target) : _target(target) {}
    bool KeepWaiting() override { return _target && _target->IsActiveAndEnabled(); }

private:
    Weak<Component> _target;
};

/// Until all have ended.
class WaitForGroupTick final : public TickWait {
public:
    explicit WaitForGroupTick(std::vector<Shared<TickCoroutine>> coroutines) : _coroutines(std::move(coroutines)) {}
    bool KeepWaiting() override {
        std::erase_if(_coroutines, [](const auto& coroutine) { return !coroutine || !coroutine->IsActive(); });
        return !_coroutines.empty();
    }

private:
    std::vector<Shared<TickCoroutine>> _coroutines;
};

/// Until the value differs from what it was when the wait was made.
template <class T>
class WaitForValueChangeTick final : public TickWait {
public:
    explicit WaitForValueChangeTick(Handler<T()> valueGetter)
        : _valueGetter(std::move(valueGetter)), _initialValue(_valueGetter()) {}
    bool KeepWaiting() override { return _valueGetter() == _initialValue; }

private:
    Handler<T()> _valueGetter;
    T _initialValue;
};

}  // namespace race
