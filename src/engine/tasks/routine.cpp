/*
 * Drives started coroutines from one wait to the next. A due waiter resumes through its run's
 * Step, which afterwards logs an error and ends the run if the coroutine is done or was stopped.
 */
#include "engine/tasks/routine.h"

#include "engine/core/log.h"

namespace engine {

template <class Work>
void RoutineRun::Step(Work work) {
    // The work may stop the host, which drops its reference to this run.
    const auto keepAlive = shared_from_this();
    _isStepping = true;
    work();
    _isStepping = false;

    const auto& promise = _routine._coroutine.promise();
    if (promise.Error) Log::Exception(promise.Origin, promise.Error);
    if (_routine._coroutine.done() || !IsAlive()) Stop();
}

void RoutineRun::Begin() {
    _routine._coroutine.promise().Run = this;
    Step([this] { _routine._coroutine.resume(); });
}

void RoutineRun::Stop() {
    EndIdentity();
    // A coroutine cannot be destroyed while it executes, so Step calls Stop again afterwards.
    if (!_isStepping) const Routine ended = std::move(_routine);
}

void Waiter::ResumeIf(bool (*isReady)(void*), void* context) {
    const auto resume = [&] {
        if (!isReady(context) || (_run && !_run->IsAlive())) return;
        Unlink();
        _coroutine.resume();
    };
    _run ? _run->Step(resume) : resume();
}

RoutineHandle RoutineHost::Start(Routine routine) {
    if (!routine) return {};

    std::erase_if(_runs, [](const auto& run) { return !run->IsAlive(); });
    // Held as a copy, because the routine may start others here and make the vector reallocate.
    const auto run = _runs.emplace_back(std::make_shared<RoutineRun>(std::move(routine)));
    run->Begin();
    return RoutineHandle(run.get());
}

void RoutineHost::StopAll() {
    if (_runs.empty()) return;
    for (const auto& run : std::exchange(_runs, {})) run->Stop();
}

}  // namespace engine
