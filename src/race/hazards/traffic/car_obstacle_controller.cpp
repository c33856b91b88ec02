/*
 * Holds what vehicles with a manoeuvre share. WhenCreated settles the place on the path, hides the
 * model and subscribes to the trigger point, whose OnInteract names the target car and calls the
 * subclass's OnStart. Process raises IsAction once that car is near, and subclasses act on it.
 * HeadFor stores a target and a turning rate, from which DriveOn and RotaToTarget then work step
 * by step.
 */
#include "race/hazards/traffic/car_obstacle_controller.h"

#include "common/components/hierarchy.h"
#include "engine/core/build_kind.h"
#include "engine/core/describe.h"
#include "engine/physics/physics.h"
#include "engine/platform/input.h"
#include "race/hazards/placement.h"

namespace race {

DESCRIBE(CarObstacleController, FIELD(TraveledDistance), FIELD(Offset), FIELD(Height), FIELD(ForwardSpeed),
         FIELD(LapActive), FIELD(LapDisable), FIELD(DistanceToAction), FIELD(MoveDirection),
         FIELD(TriggerPoint).Optional(), FIELD(NoticeBoard), FIELD(Mask), FIELD(LightRenderers), FIELD(Audio),
         FIELD(_smoothSpeed), FIELD(_isContinueAction));

float CarObstacleController::CalculateAngularSpeed(const Transform& master, Vector3 targetPosition, float moveSpeed) {
    const Vector3 chord = targetPosition - master.Position();
    const float theta = Angle(master.Forward(), chord) * Math::Deg2Rad;
    return theta == 0 ? 0 : moveSpeed * 2 * std::sin(theta) / Length(chord) * Math::Rad2Deg;
}

void CarObstacleController::Process(float) {
    // IsAction stays set once raised, even if the car draws away again.
    if (TargetCarTrans && Distance(GetTransform()->Position(), TargetCarTrans->Position()) <= DistanceToAction)
        IsAction = true;
    if (IsInteracted && !_isContinueAction) State = CarBotState::None;
}

void CarObstacleController::Interact(Weak<BaseCarController>) {
    if (!std::exchange(IsInteracted, true)) HideAfterTime();
}

bool CarObstacleController::IsTestKeyDown(Key key) {
    return IsDeveloperBuild && Input::KeyWentDown(key);
}

void CarObstacleController::WhenCreated() {
    if (TraveledDistance == Unplaced) {
        const RaceCoordinate place(GetTransform()->Position(), HazardPath());
        TraveledDistance = place.Distance;
        Offset = place.Offset;
    }
    // On a path of length 1000, -50 becomes 950.
    if (TraveledDistance < 0) TraveledDistance += HazardPath().Length();

    NoticeBoard->GetObject()->SetActive(false);
    TurnOffLight(LightRenderers);
    SetupModelCar(false);
    if (!TriggerPoint) return;

    TriggerPoint->Serve(GetTransform(), LapActive, LapDisable);
    TriggerPoint->OnDisplayObstacle += Bind(this, [this] { SetupModelCar(true); });
    TriggerPoint->OnHideObstacle += Bind(this, &CarObstacleController::HideObstacle);
    TriggerPoint->OnInteract += Bind(this, [this](bool, Vector3, Weak<Transform> car) {
        GetObject()->SetActive(true);
        TargetCarTrans = car;
        OnStart();
    });
}

void CarObstacleController::HideObstacle() {
    // Needs its own call, because TurnOnNoticeBoard detaches the board from the vehicle.
    Helper::SetActive(NoticeBoard, false);
    RoadVehicle::HideObstacle();
}

DirectionalPoint CarObstacleController::PointAhead(float distance) const {
    return HazardPath().GetDirectionalPointAtDistance(TraveledDistance + distance);
}

void CarObstacleController::Move(float dt) {
    TraveledDistance += (MoveDirection == 0 ? ForwardSpeed : -ForwardSpeed) * dt;
    PlaceBeside(*GetTransform(), PointAhead(0), Offset, Height, MoveDirection != 0);
}

void CarObstacleController::HeadFor(CarBotState state, Vector3 target, float speed) {
    State = state;
    _targetAction = target;
    // The rate fits the pose at this moment, so each new target needs a fresh call.
    _angularVelocity = CalculateAngularSpeed(*GetTransform(), target, speed);
}

bool CarObstacleController::DriveOn(float speed, float reach, float dt) {
    auto& pose = *GetTransform();
    pose.Translate(pose.Forward() * (speed * dt));
    return Distance(pose.Position(), _targetAction) < reach || LiesBehind(pose, _targetAction);
}

void CarObstacleController::RotaToTarget(float dt, float haste) {
    auto& pose = *GetTransform();
    const Vector3 bearing = _targetAction - pose.Position();
    // A zero bearing has no direction to look in.
    if (bearing != Vectors::Zero)
        pose.SetRotation(RotateTowards(pose.Rotation(), LookRotation(bearing), _angularVelocity * haste * dt));
}

void CarObstacleController::FollowTheRoad(float dt) {
    constexpr float Reach = 3.5f;
    auto& pose = *GetTransform();
    // The ray starts 1 above the vehicle, so it finds ground down to 2.5 below it; with no hit the
    // pose stays as it is.
    const auto hit = Physics::Raycast({pose.Position() + Vectors::Up, Vectors::Down}, Reach, {Mask});
    if (!hit) return;

    const Quaternion level = LookRotation(ProjectOnPlane(pose.Forward(), hit->Normal), hit->Normal);
    // The height is taken at once but the slope is eased in, so a dt of 0 sets the vehicle on the
    // ground without tilting it.
    pose.SetPositionAndRotation(hit->Point, Slerp(pose.Rotation(), level, _smoothSpeed * dt));
}

void CarObstacleController::TurnOnNoticeBoard(Vector3 pos, Quaternion rot) {
    const auto board = NoticeBoard->GetObject();
    // Detached, so that the board stays put while the vehicle drives on.
    board->SetParent(nullptr);
    board->SetActive(false);  // So that its animation starts again.
    NoticeBoard->SetPositionAndRotation(pos, rot);
    board->SetActive(true);
}

void CarObstacleController::SetRotateToRoad() {
    GetTransform()->SetRotation(MoveDirection == 0 ? PointAhead(0).Rotation() : PointAhead(0).RotationO());
}

}  // namespace race
