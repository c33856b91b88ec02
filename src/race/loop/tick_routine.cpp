/*
 * Advances a routine by one step, asking its current wait first and resuming the body only when
 * that wait is over.
 */
#include "race/loop/tick_routine.h"

namespace race {

bool TickRoutine::KeepWaiting() {
    if (!_coroutine || _coroutine.done()) return false;

    auto& promise = _coroutine.promise();
    if (promise.Current && promise.Current->KeepWaiting()) return true;

    // The yielded wait may be a temporary in the routine's frame that dies on resuming, so the
    // pointer is dropped first. The body sets it again if it yields another.
    promise.Current = nullptr;
    _coroutine.resume();
    if (promise.Error) std::rethrow_exception(promise.Error);
    return !_coroutine.done();
}

void TickCoroutine::Advance() {
    if (!IsActive()) return;

    try {
        if (!_routine.KeepWaiting()) Stop();
    } catch (...) {
        // Stopped before the error goes on, so that a failed routine is not resumed.
        Stop();
        throw;
    }
}

}  // namespace race
