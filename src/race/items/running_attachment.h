#pragma once

#include <utility>

#include "common/loops/game_loop.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

/// A pooled component that `GameLoop` ticks while it is enabled. It joins the loop once and stays, because a node that
/// leaves and joins again between two passes may be lost.
template <class Base>
class PooledNode : public Base, public INode {
public:
    void Process(float dt) final {
        if (this->IsActiveAndEnabled()) Tick(dt);
    }

protected:
    virtual void Tick(float dt) = 0;

    void JoinLoop() {
        if (!std::exchange(_hasJoined, true)) GameLoop::Add(this);
    }

private:
    bool _hasJoined = false;
};

/// Keeps its car from using items, skills and nitro while it runs: a hit, a silence or a jam. It calls `RefreshLock`
/// when it begins and when it ends.
class ILockingAttachment {};

/// An attachment that is ticked every frame, and hears of the attachments that arrive after it.
template <class Base>
class Running : public PooledNode<Base> {
protected:
    virtual void Begin() = 0;
    /// Undoes `Begin`. Not called when the car has gone.
    virtual void End() = 0;
    /// The newcomer has not started yet, and never will if it is detached here.
    virtual void HandleAddAttachment(Weak<Attachment> /*attachment*/) {}

private:
    void WhenEnabled() final {
        if (!this->_target) return this->Detach();

        this->JoinLoop();
        this->_target->OnAddAttachment() += Bind(this, &Running::HearOf);
        Begin();
    }

    void WhenDisabled() final {
        if (!this->_target) return;

        this->_target->OnAddAttachment() -= Bind(this, &Running::HearOf);
        End();
    }

    void HearOf(Weak<Attachment> attachment) {
        if (this->IsEnabled()) HandleAddAttachment(attachment);  // An earlier listener may have ended this one.
    }
};

/// An item or a skill at work on its user's car, which a hit on that car cuts short.
template <class Base>
class Interruptible : public Running<Base> {
protected:
    /// Runs the time out, so that it ends in its next tick.
    virtual void Interrupt() = 0;

private:
    void HandleAddAttachment(Weak<Attachment> attachment) final {
        if (attachment.Is<IInterruptAttachment>()) Interrupt();
    }
};

}  // namespace race
