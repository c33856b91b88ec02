#pragma once

#include <memory>

#include "engine/core/tracked.h"

namespace engine {

/// Tells a long operation that it is no longer wanted. A default token is never cancelled.
class CancellationToken {
public:
    CancellationToken() = default;

    /// Cancelled once the object has been destroyed.
    static CancellationToken OnDestructionOf(const Tracked& object);

    /// Cancelled once either is.
    CancellationToken Or(const CancellationToken& other) const;

    bool IsCancelled() const;
    /// Throws `CancelledError`.
    void ThrowIfCancelled() const;

private:
    friend class CancellationSource;
    struct State;

    std::shared_ptr<State> _state;
    Identity _object;
};

/// Hands out tokens and cancels them. Copies share them.
class CancellationSource {
public:
    CancellationSource();

    const CancellationToken& Token() const { return _token; }
    bool IsCancelled() const { return _token.IsCancelled(); }
    void Cancel();

    /// Cancels the tokens given so far and returns a fresh one: for an operation that replaces its predecessor.
    CancellationToken Restart();

private:
    CancellationToken _token;
};

}  // namespace engine
