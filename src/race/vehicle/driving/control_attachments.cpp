/*
 * Passes steering between the player and the auto-drive, and turns input into machine commands.
 * `Active`, `Inactive` and `LockControl` go through `SetManual`, which sets `IsAutoDrive` and then
 * calls the subclass's `TakeOver` or `HandOver`. While the player steers, the lane control aims
 * for an offset from the centre line at each tick, and the direct control sends guarded input at
 * each frame. `AutoSteer` borrows the same output through `Swerve`, with `Lock` holding the
 * regular steering back.
 */
#include "race/vehicle/driving/control_attachments.h"

#include "common/events/static_event_broker.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "race/vehicle/car_operations.h"
#include "race/vehicle/driving/virtual_auto_drive.h"
#include "services/race/game_static.h"

namespace race {

DESCRIBE(BaseControlAttachment, FIELD(_code), FIELD(_nitroAttachmentTemplate), FIELD(_nitroPrecondition),
         FIELD(CurrentnitroItemID));
DESCRIBE(LaneControlAttachment, FIELD(_targetOffsetRange), FIELD(_steerCurve));
DESCRIBE(ControlAttachment, FIELD(_sensitive), FIELD(_boundaryOffset), FIELD(_curve));

namespace {

// In seconds. It is both the least length of a swerve and the time that
// `ControlAttachment::Swerve` takes to blend to full steering.
constexpr float ShortestSwerve = 0.25f;

}  // namespace

void BaseControlAttachment::UseNitro() {
    if (_target->CurrentState != RacerState::Race || _target->IsLockedButton) return;
    // A tank that holds exactly the required amount is refused.
    if (_target->NitroTankAmount() <= _nitroPrecondition->Value()) return;

    _nitroAttachmentTemplate->AttachInstance(_target);
    if (GameStatic::Network() == GameMode::PvP) _target->OnHeraldUseNitro.Raise();
    OnUseNitro.Raise();
}

void BaseControlAttachment::Active() {
    _isUse = true;
    OnDrivingControlChanged.Raise(true);
    // Under a lock only `_isUse` is recorded, and `LockControl(false)` reads it later to give the
    // player control.
    if (!Lock) SetManual(true, false);
}

void BaseControlAttachment::Inactive() {
    _isUse = false;
    OnDrivingControlChanged.Raise(false);
    if (!Lock) SetManual(false, false);
}

void BaseControlAttachment::LockControl(bool value) {
    Lock = value;
    // If the player is not touching the control, the car is in nobody's hands to take over, so
    // only the flag changes.
    if (_isUse) SetManual(!value, true);
}

void BaseControlAttachment::AutoSteer(float dir, float time) {
    StartRoutine(RunAutoSteer(Math::Clamp(dir, -1, 1), std::max(time, ShortestSwerve)));
}

void BaseControlAttachment::WhenEnabled() {
    Broker().SetLockControl += Bind(this, &BaseControlAttachment::LockControl);
}

void BaseControlAttachment::WhenDisabled() {
    Broker().SetLockControl -= Bind(this, &BaseControlAttachment::LockControl);
    StopRoutines();
}

bool BaseControlAttachment::IsSteering() const {
    return _target->CurrentState == RacerState::Race && !_target->IsAutoDrive;
}

void BaseControlAttachment::SendSteer(float steer) {
    _steer = steer;
    _target->Machine->SetControl(steer, 1);
}

void BaseControlAttachment::SetManual(bool isManual, bool afterLock) {
    _target->IsAutoDrive = !isManual;
    isManual ? TakeOver(afterLock) : HandOver();
}

Routine BaseControlAttachment::RunAutoSteer(float dir, float time) {
    // Both flags are needed: `Lock` stops the subclass from sending its own steering, and clearing
    // `IsAutoDrive` takes the car from the auto-drive.
    Lock = true;
    _target->IsAutoDrive = false;
    const float startSteer = _steer;
    for (float elapsed = 0; elapsed <= time;) {
        // Time advances before the swerve, so the last step may pass the set time: with frames of
        // 0.1 s, a swerve of 0.25 s runs at 0.1, 0.2 and 0.3.
        elapsed += Time::Delta();
        Swerve(startSteer, dir, elapsed);
        co_await NextFrame();
    }
    Lock = false;
    _target->IsAutoDrive = true;
}

void LaneControlAttachment::TickUpdate(float) {
    if (!IsSteering()) return;

    // Input goes on moving the target under a lock; only the sending is held back. An input of 0.5
    // with a range of 6.5 aims 3.25 m off the centre line.
    _targetOffset = RawInput * _targetOffsetRange;
    if (!Lock) SendSteer(LaneSteer());
}

void LaneControlAttachment::WhenEnabled() {
    BaseControlAttachment::WhenEnabled();
    _autoDrive = _target->Find<VirtualAutoDrive>();
    _target->OnRespawn += Bind(this, &LaneControlAttachment::Refresh);
    GameCore::Add(this);
}

void LaneControlAttachment::WhenDisabled() {
    BaseControlAttachment::WhenDisabled();
    // The car may be gone before its attachment is disabled.
    if (_target) _target->OnRespawn -= Bind(this, &LaneControlAttachment::Refresh);
    GameCore::Remove(this);
}

void LaneControlAttachment::TakeOver(bool afterLock) {
    // Coming from the auto-drive, the lane it was aiming for carries on. After a lock, the car's
    // actual place counts instead. An offset of 3.25 in a range of 6.5 becomes an input of 0.5.
    const float offset = afterLock ? _target->Offset() : _autoDrive->TargetOffset();
    RawInput = Math::Clamp(offset / _targetOffsetRange, -1, 1);
    _targetOffset = afterLock ? offset : RawInput * _targetOffsetRange;
}

void LaneControlAttachment::Swerve(float, float dir, float) {
    // `TickUpdate` still derives the target from `RawInput` during a swerve, so setting
    // `_targetOffset` alone would not last.
    RawInput = dir;
    _targetOffset = dir * _targetOffsetRange;
    SendSteer(2 * LaneSteer());
}

float LaneControlAttachment::LaneSteer() const {
    return _steerCurve.Evaluate(_target->ForwardSpeed()) *
           BaseCarControllerExtensions::SteerTowardsLane(_target, _targetOffset);
}

void ControlAttachment::ReceiveInput(float input) {
    if (_target->CurrentState == RacerState::Race) RawInput = input;
}

void ControlAttachment::Brake(float brake) {
    if (_target->CurrentState == RacerState::Race) _brake->Value = brake;
}

void ControlAttachment::EachFrame() {
    // Braking takes steering away in proportion: a brake of 0.5 halves it, and 1 leaves none.
    if (!Lock && IsSteering()) SteerWithGuards(RawInput * _sensitive * (1 - std::max(_brake->Value, 0.0f)));
}

void ControlAttachment::WhenDisabled() {
    BaseControlAttachment::WhenDisabled();
    // Otherwise this control's brake modifier would stay on the machine.
    if (_target) HandOver();
}

void ControlAttachment::TakeOver(bool) {
    auto& machine = *_target->Machine;
    // Control can be taken again without a `HandOver` in between, and the modifier must not be
    // added twice.
    if (!machine.Brake.Contain(_brake)) machine.Brake.AddModify(_brake);
    RawInput = Math::Clamp(machine.Steer / _sensitive, -_sensitive, _sensitive);
}

void ControlAttachment::HandOver() {
    _target->Machine->Brake.RemoveModify(_brake);
}

void ControlAttachment::Swerve(float startSteer, float dir, float elapsed) {
    // From a steer of 0 towards 1, 0.125 s gives 0.5.
    SteerWithGuards(Math::Lerp(startSteer, dir, elapsed / ShortestSwerve));
}

void ControlAttachment::SteerWithGuards(float steer) {
    constexpr float MaxAngle = 60;
    const float offset = _target->Offset();
    _target->HittingBorder = std::abs(offset) >= _boundaryOffset;
    // Equal signs mean steering farther out. At an offset of 12.5 a steer of 0.3 is dropped, while
    // -0.3 leads back and passes.
    if (_target->HittingBorder && steer * offset > 0) steer = 0;

    const auto& projector = _target->Projector();
    const float angle = SignedAngle(_target->GetTransform()->Forward(), projector.Tangent, projector.Normal);
    if (std::abs(angle) > MaxAngle) {
        // A steer whose sign is opposite to the angle would widen it: at 70 degrees -0.3 is
        // dropped and 0.3 passes, so the car can still turn back.
        if (steer * angle < 0) steer = 0;
        Log::Write(LogLevel::Info, angle > 0 ? "Clamped left-steer" : "Clamped right-steer");
    }
    SendSteer(steer * _curve.Evaluate(_target->ForwardSpeed()));
}

}  // namespace race
