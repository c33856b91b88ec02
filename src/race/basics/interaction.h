#pragma once

#include "engine/core/weak.h"
#include "race/basics/car_enums.h"

namespace engine {
class Transform;
}

namespace race {

class BaseCarController;

// A car that touches a trigger calls these on the trigger's object and on all above it.

class IInteractable {
public:
    /// Once for each pair of colliders that begin to overlap, so often more than once for one touch.
    virtual void Interact(Weak<BaseCarController> car) = 0;

protected:
    ~IInteractable() = default;
};

class IStayInteractable {
public:
    /// At each physics step.
    virtual void HandleStay(Weak<BaseCarController> car) = 0;

protected:
    ~IStayInteractable() = default;
};

class IExitInteractable {
public:
    virtual void HandleExit(Weak<BaseCarController> car) = 0;

protected:
    ~IExitInteractable() = default;
};

/// A hazard whose hit must happen on every client alike. Online, a touch only raises the touched car's
/// `OnHeraldInteract`; the relay then finds the hazard among those registered with its owner and calls this.
class IMultiplayerInteractable {
public:
    virtual void MultiplayerInteract(Weak<BaseCarController> car) = 0;

protected:
    ~IMultiplayerInteractable() = default;
};

/// Marks the `IInteractable` of a spike. Online, a car raises its `OnHeraldHitSpike` in place of interacting with it.
class ISpikeInteractable {
public:
    virtual Weak<BaseCarController> DroppedBy() const = 0;

protected:
    ~ISpikeInteractable() = default;
};

/// Something other than a car that reacts to a blast.
class IRocketTarget {
public:
    /// `host` is what exploded.
    virtual void Interact(Weak<Transform> host) = 0;

protected:
    ~IRocketTarget() = default;
};

}  // namespace race
