/*
 * Cancellation is polled, not announced: a token works out its answer when asked. It looks either
 * at a tracked object's life or at a shared state, whose flag belongs to a source and whose two
 * inner tokens come from Or, so combined tokens form a tree.
 */
#include "engine/tasks/cancellation.h"

#include <atomic>

#include "engine/core/errors.h"

namespace engine {

struct CancellationToken::State {
    std::atomic<bool> Cancelled = false;  ///< A worker may watch the token of a source.
    CancellationToken First;
    CancellationToken Second;
};

CancellationToken CancellationToken::OnDestructionOf(const Tracked& object) {
    CancellationToken token;
    token._object = object.GetIdentity();
    return token;
}

CancellationToken CancellationToken::Or(const CancellationToken& other) const {
    CancellationToken token;
    token._state = std::make_shared<State>();
    token._state->First = *this;
    token._state->Second = other;
    return token;
}

bool CancellationToken::IsCancelled() const {
    // A token made for an object has no state to look at.
    if (!_object.IsNone()) return !_object.IsAlive();
    return _state && (_state->Cancelled || _state->First.IsCancelled() || _state->Second.IsCancelled());
}

void CancellationToken::ThrowIfCancelled() const {
    if (IsCancelled()) throw CancelledError();
}

CancellationSource::CancellationSource() {
    _token._state = std::make_shared<CancellationToken::State>();
}

void CancellationSource::Cancel() {
    _token._state->Cancelled = true;
}

CancellationToken CancellationSource::Restart() {
    // Must come before the assignment, which drops this source's hold on the state that earlier
    // tokens share.
    Cancel();
    *this = CancellationSource();
    return _token;
}

}  // namespace engine
