#pragma once

#include <vector>

#include "race/basics/interaction.h"
#include "race/blackboard/blackboard.h"
#include "race/vehicle/attachments/attachment_controller.h"
#include "race/vehicle/base_car_machine.h"
#include "race/vehicle/car_computer.h"
#include "race/vehicle/car_events.h"

namespace race {

class LaneControlAttachment;
class NitroTankAttachment;
class VehicleAbility;
class VehicleActionTracker;
class VirtualAutoDrive;

/// A car in a race, the player's or anyone's: the hub through which everything else reaches it. Its events are in
/// "race/vehicle/car_events.h", and shared operations on it in "race/vehicle/car_operations.h".
class BaseCarController : public Component, public IBlackboardHolder, public CarEvents {
public:
    DESCRIBED(BaseCarController);

    static constexpr float InteractCoolDownStart = 0.1f;

    Blackboard& Data() override { return _data; }
    void LogBlackboard() const { _data.Log(); }

    // The course of the race. `OnFinish` is raised once, however many of these end the car's race.
    virtual void StartRev() = 0;
    virtual void StartRacing() = 0;
    /// Finishes the car when that was its last lap.
    virtual void ChangeLap() = 0;
    virtual void StopRacing() = 0;
    virtual void Eliminated() = 0;
    virtual void Respawn_RocketMode() = 0;
    /// Raises nothing.
    void ManuallyChangeState(RacerState state) { CurrentState = state; }
    bool FinishedRace() const { return CurrentState == RacerState::Finish || CurrentState == RacerState::Eliminated; }
    bool IsDestroyedByRocket() const { return CurrentState == RacerState::DestroyedByRocket; }

    /// Teleports the car, which keeps its speed. Raise `OnCarBlinkSuccess` with the distance too.
    virtual void Blink(const DirectionalPoint& blinkPoint) = 0;

    // Attachments come and go through their own `Attach` and `Detach`.
    const List<Weak<Attachment>>& Attachments() const { return _attachmentController.Attachments; }
    Event<Weak<Attachment>>& OnAddAttachment() { return _attachmentController.OnAddAttachment; }
    Event<Weak<Attachment>>& OnRemoveAttachment() { return _attachmentController.OnRemoveAttachment; }
    void AddAttachment(Weak<Attachment> attachment) { _attachmentController.AddAttachment(attachment); }
    void RemoveAttachment(Weak<Attachment> attachment) { _attachmentController.RemoveAttachment(attachment); }
    void DetachAllAttachment() { _attachmentController.DetachAllAttachment(); }
    template <class T>
    Weak<T> FindAttachment() const {
        return _attachmentController.FindAttachment<T>();
    }
    bool IsBoostering() const;
    bool IsNitroring() const;
    bool HasRocketAlert() const { return static_cast<bool>(FindAttachment<IRocketAlertAttachment>()); }
    float NitroTankAmount() const;

    // Its place on the track; see `BaseCarComputer`.
    virtual const BaseCarComputer& Computer() const = 0;
    const Shared<RacePath>& Path() const { return Computer().Path; }
    RacePath::TimeOnPathData TimeOnPathData() const { return Computer().TimeOnPathData; }
    const DirectionalPoint& Projector() const { return Computer().Projector; }
    float DistanceOnPath() const { return Computer().DistanceOnPath; }
    float Offset() const { return Computer().Offset; }
    float Height() const { return Computer().Height; }
    float CurrentDistance() const { return Computer().CurrentDistance; }
    float TraveledDistance() const { return Computer().TraveledDistance; }

    // Short ways to the machine.
    Weak<VirtualBody> Rb() const { return Machine->Rb(); }
    float ForwardSpeed() const { return Machine->ForwardSpeed; }
    float Resistance() const { return Machine->BaseDurability; }
    ModifiableStat<bool>& CantSteer() const { return Machine->CantSteer; }
    ModifiableStat<float>& SteerWeight() const { return Machine->SteerWeight; }
    float BaseMaxSpeed() const { return Machine->BaseMaxSpeed(); }
    float BaseMaxAccel() const { return Machine->BaseMaxAcceleration(); }
    void SetBaseMaxSpeed(float speed) { Machine->MaxSpeed.SetBaseStat(speed); }
    void SetBaseMaxAccel(float acceleration) { Machine->MaxAcceleration.SetBaseStat(acceleration); }

    // The live hazards that this car owns, for the relay to search. Outside online races these do nothing.
    void AddMultiplayInteractItem(MultiplayerInteractType type, Weak<IMultiplayerInteractable> item);
    void RemoveMultiplayInteractItem(MultiplayerInteractType type, Weak<IMultiplayerInteractable> item);

    Weak<BaseCarMachine> Machine;
    Weak<NitroTankAttachment> NitroTank;
    Weak<VehicleActionTracker> ActionTracker;  ///< Set by that component itself, as is the next.
    Weak<VehicleAbility> CarAbilityControl;
    Weak<VirtualAutoDrive> playerAutoDrive;  ///< On the local player's car only, as is the next.
    Weak<LaneControlAttachment> playerLaneControl;
    List<Weak<Component>> SubComponents;  ///< Those that others look up by type, such as the model's animator.
    Weak<Collider> PhysicCollider;
    Shared<race::CombatNoticeInfo> CombatNoticeInfo;

    RacerState CurrentState = RacerState::Idle;
    int CurrentLap = 0;  ///< 0 until the start line is first crossed.
    bool IsPlayerCar = false;
    bool IsPvPBot = false;
    bool IsAutoDrive = false;
    bool HittingBorder = false;

    // Seconds, counted down while the car races. `MagnetSlowDown` goes back to 0 when its cooldown ends.
    float InteractDecoCooldown = 0;
    float InteractCooldown = 0;
    float MagnetCooldown = 0;
    float MagnetSlowDown = 0;
    float InteractDecoCooldownStart = 5;

    // Flags of the items and skills.
    bool IsBlockedMagnet = false;
    bool IsInBlinkDimension = false;
    bool IsInvisible = false;
    bool IsShowingRocketAlert = false;
    bool UsingFictionSkill = false;
    bool StartDisableFictionSkill = false;
    bool IsLockedButton = false;  ///< Also forbids nitro.

    // Where the model, the items and the finish camera go.
    Weak<Transform> BodyTrans;
    Weak<Transform> FrontTrans;
    Weak<Transform> MineHolderPos;
    Weak<Transform> StormHolderPos;
    Weak<Transform> OilHolderPos;
    Weak<Transform> RocketHolderPos;
    Weak<Transform> RocketTargetMiddle;
    Weak<Transform> RocketModelTrans;
    Weak<Transform> RocketTargetWorldPoint;
    Weak<Transform> BzkHolderPos;
    Weak<Transform> BzkModelTrans;
    Weak<Transform> BzkModelRangeTrans;
    Weak<Transform> BzkModelRangeTransFake;
    Weak<Transform> MeteorPos;
    Weak<Transform> MagnetPos;
    List<Weak<Transform>> CamEndPos;

private:
    Blackboard _data;
    AttachmentController _attachmentController;
};

}  // namespace race
