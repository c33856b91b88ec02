#pragma once

#include "race/vehicle/base_car_controller.h"

namespace race {

/// The car: its race states, its tick, and what it does about the triggers that it touches.
class CarController : public BaseCarController, public ICore {
public:
    DESCRIBED(CarController);

    void StartRev() override { ChangeState(RacerState::Rev); }
    void StartRacing() override;
    void ChangeLap() override;
    void StopRacing() override;
    void Eliminated() override;
    void Respawn_RocketMode() override;
    void Blink(const DirectionalPoint& blinkPoint) override;

    const BaseCarComputer& Computer() const override { return _computer; }
    /// For a car that is moved to the grid after its creation: its progress starts afresh from where it stands.
    void ResetProgress() { _computer.Locate(this); }
    void TickUpdate(float dt) override;

    void WhenTriggerEntered(Weak<Collider> other) override;
    void WhileInTrigger(Weak<Collider> other) override;
    void WhenTriggerExited(Weak<Collider> other) override;

    Vector3 CurrentPosition;  ///< Where the last blink began.
    Vector3 BlinkPosition;    ///< Where it ended.

private:
    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenStarted() override;
    void WhenDisabled() override { GameCore::Remove(this); }
    void WhenDestroyed() override;

    void ChangeState(RacerState state);
    void RaiseFinish();
    void Touch(Weak<IInteractable> item);
    void HandleRocketHit(Weak<BaseCarController> attacker);
    Routine ProtectStart(Weak<Attachment> protection);
    Routine AnnounceOnlineFinish();

    LocalCarComputer _computer;
    bool _hasRaisedFinish = false;
    std::vector<Weak<Attachment>> _builtInAttachments;  ///< Components of the template, such as the tank.
};

}  // namespace race
