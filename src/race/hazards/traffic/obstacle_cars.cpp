/*
 * Two manoeuvres built on CarObstacleController. The crossing car waits for both its trigger and
 * IsAction, then speeds up, brakes and parks at a fixed point. The turn-signal car steps State
 * from Start to End: it cruises along the path, steers freely through two points, then takes up
 * the path again. Both run the base Process first, so that IsAction and State are up to date
 * before they act.
 */
#include "race/hazards/traffic/obstacle_cars.h"

#include "engine/core/describe.h"
#include "race/hazards/placement.h"
#include "race/track/road_below.h"

namespace race {

DESCRIBE(CarCrossingRoadController, FIELD(_targetTrans), FIELD(_audioSource).Optional(), FIELD(_acceleration));
DESCRIBE(TurnSignalCarController, FIELD(_timeMoving), FIELD(_leftLightRenderers), FIELD(_rightLightRenderers));

namespace {

constexpr float CarBoardHeight = 3;

}  // namespace

void CarCrossingRoadController::Process(float dt) {
    CarObstacleController::Process(dt);
    if (_isStopped) return FlashingLight(LightRenderers, dt);
    if (_isStarted && IsAction) Cross(dt);
}

void CarCrossingRoadController::Interact(Weak<BaseCarController> vehicle) {
    CarObstacleController::Interact(vehicle);
    ShowImpact();
    // Process tests _isStopped first, so a hit ends the crossing wherever the car is.
    Stop();
}

void CarCrossingRoadController::WhenCreated() {
    constexpr float RayHeight = 7;
    constexpr float RayLength = 15;
    CarObstacleController::WhenCreated();
    // Detached, or the target would move along with the car.
    _targetTrans->SetParent(nullptr);
    const Vector3 target = _targetTrans->Position();
    // The ray starts 7 above the target and so reaches 8 below it; without a road there, the
    // target's own position serves.
    const auto road = RoadBelow(target + Vectors::Up * RayHeight, RayLength);
    _targetAction = road ? road->Point : target;
    GetTransform()->LookAt(_targetAction);
    ForwardSpeed = 0;
}

// Does not call the base version, which would turn the car along the road and undo the LookAt in
// WhenCreated.
void CarCrossingRoadController::WhenStarted() {
    // Comes before the measuring, so that the distance runs from the ground.
    FollowTheRoad(0);
    _maxDistance = Distance(GetTransform()->Position(), _targetAction);
}

void CarCrossingRoadController::OnStart() {
    _isStarted = true;
    PlayAnimation(VehicleAnimation::BrakeStart);
    if (_audioSource) _audioSource->Play();
}

void CarCrossingRoadController::Cross(float dt) {
    constexpr float StopWithin = 0.5f;
    constexpr float Crawl = 1;
    constexpr float BoardAhead = -10;
    if (!std::exchange(_isPlayNoticeBoard, true))
        TurnOnNoticeBoard(Beside(PointAhead(BoardAhead), 0, CarBoardHeight), PointAhead(BoardAhead).Rotation());

    // Braking in whole frames may end short of the point, and must not turn into reversing.
    const bool brakes = Distance(GetTransform()->Position(), _targetAction) < _maxDistance / 3;
    // Braking twice as hard over half the distance cancels the speed gained. Over 30 m at 30, the
    // car reaches about 34.6 after 20 m, and braking at 60 takes the last 10 m to stop it.
    ForwardSpeed = brakes ? std::max(ForwardSpeed - 2 * _acceleration * dt, Crawl) : ForwardSpeed + _acceleration * dt;
    const bool hasArrived = DriveOn(ForwardSpeed, StopWithin, dt);
    FollowTheRoad(dt);
    if (!hasArrived) return;

    TurnOnLight(LightRenderers);
    PlayAnimation(VehicleAnimation::BrakeStop);
    Stop();
}

void CarCrossingRoadController::Stop() {
    _isStopped = true;
    if (_audioSource) _audioSource->Stop();
}

void TurnSignalCarController::Process(float dt) {
    CarObstacleController::Process(dt);
    switch (State) {
        case CarBotState::Start: Cruise(dt); break;
        case CarBotState::ActionFirst: Swerve(dt); break;
        case CarBotState::ActionSecond: Straighten(dt); break;
        case CarBotState::End: Move(dt); break;
        default: break;
    }
    if (IsTestKeyDown(Key::Space)) OnStart();
    if (IsTestKeyDown(Key::N)) IsAction = true;
}

void TurnSignalCarController::Interact(Weak<BaseCarController> vehicle) {
    CarObstacleController::Interact(vehicle);
    ShowImpact();
}

void TurnSignalCarController::WhenCreated() {
    CarObstacleController::WhenCreated();
    TurnOffLight(_leftLightRenderers);
    TurnOffLight(_rightLightRenderers);
}

void TurnSignalCarController::OnStart() {
    State = CarBotState::Start;
    Audio->PlaySmallCarMoveSound();
    ReleaseBody();
}

void TurnSignalCarController::Cruise(float dt) {
    // Offset is still the old side here, so the lamps are those of the side it will move to.
    // BeginSwerve flips the sign, which is why Swerve tests it the other way round.
    FlashingLight(Offset > 0 ? _leftLightRenderers : _rightLightRenderers, dt);
    Move(dt);
    if ((_timeMoving -= dt) < 0 && IsAction) BeginSwerve();
}

void TurnSignalCarController::BeginSwerve() {
    constexpr float NewOffset = 5;
    constexpr float FirstAhead = 25;
    constexpr float SecondAhead = 35;
    constexpr float BoardAhead = 10;
    constexpr float StopsShortBy = 0.35f;
    // An offset of 3 becomes -5; one of -3 or 0 becomes 5.
    Offset = Offset > 0 ? -NewOffset : NewOffset;
    HeadFor(CarBotState::ActionFirst, Beside(PointAhead(FirstAhead), Offset, Height), ForwardSpeed);
    _targetActionSecond = Beside(PointAhead(SecondAhead), Offset, Height);
    TurnOnNoticeBoard(Beside(PointAhead(BoardAhead), Offset, CarBoardHeight), PointAhead(BoardAhead).Rotation());
    // Moves the path distance to where the manoeuvre ends, so that Move carries on from there in
    // the End step. It must follow the PointAhead calls, which measure from the old distance: from
    // 100, the targets lie at 125 and 135, and the distance becomes 134.65.
    TraveledDistance += SecondAhead - StopsShortBy;

    Audio->StopSound();
    Audio->PlayCarTurnSignalSoundLoop();
}

void TurnSignalCarController::Swerve(float dt) {
    constexpr float Reach = 5;
    const auto& signals = Offset <= 0 ? _leftLightRenderers : _rightLightRenderers;
    FlashingLight(signals, dt);
    _swerveSeconds += dt;
    // The time limit moves the car on to the second point even if it has not reached the first.
    if (DriveOn(ForwardSpeed, Reach, dt) || _swerveSeconds > ActionFirstMaxTime) {
        HeadFor(CarBotState::ActionSecond, _targetActionSecond, ForwardSpeed);
        TurnOffLight(signals);
        Audio->StopSound();
        Audio->PlaySmallCarMoveSound();
    }
    RotaToTarget(dt);
    FollowTheRoad(dt);
}

void TurnSignalCarController::Straighten(float dt) {
    constexpr float Reach = 0.5f;
    // The turning rate was worked out for ForwardSpeed. At 1.1 times that speed, a haste of 1.3
    // turns the car in more tightly than the arc.
    if (DriveOn(ForwardSpeed * 1.1f, Reach, dt)) State = CarBotState::End;
    RotaToTarget(dt, 1.3f);
}

}  // namespace race
