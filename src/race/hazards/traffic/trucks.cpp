/*
 * Moves trucks that swerve across the road and lose their load or tip over. SwervingTruck::Process
 * drives the state machine: it moves along until IsAction is set, then calls BeginSwerve, and
 * calls BeginNextStep at each point reached, until a subclass sets the state to End. The
 * subclasses choose the points and speeds, and start routines for the falling logs or the dump.
 * Those routines run beside Process on their own clocks, so they do not wait for the driving to
 * finish.
 */
#include "race/hazards/traffic/trucks.h"

#include "common/components/hierarchy.h"
#include "engine/cameras/camera_brain.h"
#include "engine/cameras/camera_noise.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/math/random.h"
#include "engine/tasks/wait.h"
#include "race/hazards/placement.h"

namespace race {

DESCRIBE(SwervingTruck);
DESCRIBE(LogTruckController, FIELD(_listWoodRb));
DESCRIBE(OilTruckController, FIELD(_carHead), FIELD(_quaternionOffsetSecond), FIELD(_transToDump), FIELD(_bodyRots),
         FIELD(_rootAnimation), FIELD(_explosionObject), FIELD(_shadows), FIELD(_thirdSpeed), FIELD(_timeToDump),
         FIELD(_timeBodyPull), FIELD(_speedHeadRot), FIELD(_power), FIELD(_frequency), FIELD(_duration),
         FIELD(_shakeCurve), METHOD(SpawnExplosion), METHOD(StartShake), METHOD(PlayAnimationOilTruck));

namespace {

constexpr float OilTruckEndAhead = 52;

}  // namespace

void SwervingTruck::Process(float dt) {
    constexpr float Reach = 1.5f;
    CarObstacleController::Process(dt);
    if (State == CarBotState::None || State == CarBotState::End) return;

    if (State == CarBotState::Start) {
        Move(dt);
        if (IsAction) BeginSwerve();
        return;
    }
    // StepSpeed depends on State, so the drive has to use it before BeginNextStep changes the
    // state.
    const bool hasArrived = DriveOn(StepSpeed(), Reach, dt);
    // The third action is a skid, during which the truck is not held to the road.
    if (State != CarBotState::ActionThird) FollowTheRoad(dt);
    if (hasArrived) BeginNextStep();
    RotaToTarget(dt);
    FlashingLight(LightRenderers, dt);
}

void SwervingTruck::OnStart() {
    State = CarBotState::Start;
    ReleaseBody();
    Audio->PlayBigCarMoveSound();
}

Vector3 SwervingTruck::SwervePoint(float ahead, float offset) const {
    // An offset of zero counts as left. For a truck at offset 3, a swerve of 3.5 stays 3.5; at
    // offset -3 it becomes -3.5.
    return Beside(PointAhead(ahead), Offset > 0 ? offset : -offset, Height);
}

void LogTruckController::Interact(Weak<BaseCarController> vehicle) {
    // On the chassis, so that a truck which drives on does not leave it behind.
    ShowImpact();
    SwervingTruck::Interact(vehicle);
}

void LogTruckController::HideObstacle() {
    // Dropped logs no longer have the truck as their parent, so hiding the truck alone would leave
    // them on the road.
    for (const auto& log : _listWoodRb) Helper::SetActive(log, false);
    SwervingTruck::HideObstacle();
}

void LogTruckController::BeginSwerve() {
    // Swings out to its own side first, and then cuts across to the other in BeginNextStep.
    HeadFor(CarBotState::ActionFirst, SwervePoint(15, 3.5f), ForwardSpeed);
    TurnOnNoticeBoard(NoticeBoard->Position(), NoticeBoard->Rotation());
    StartRoutine(DropLogs());
}

void LogTruckController::BeginNextStep() {
    if (State == CarBotState::ActionSecond) {
        State = CarBotState::End;
        return;
    }
    HeadFor(CarBotState::ActionSecond, SwervePoint(60, -7.5f), ForwardSpeed);
    Audio->PlayTruckSkiddingSound();
}

Routine LogTruckController::DropLogs() {
    constexpr float Scatter = 2000;
    constexpr int Thuds = 3;
    constexpr float SettlingDrag = 5;
    for (const auto& log : _listWoodRb) {
        log->GetObject()->SetParent(nullptr);
        log->UseGravity = true;
        // A kinematic body does not respond to forces, so this has to come before the pushes
        // below.
        log->SetKinematic(false);
    }
    // The first and third logs are pushed apart and the second just falls. With fewer than three
    // logs, at() throws.
    _listWoodRb.at(0)->AddForce(Vectors::Left * Scatter);
    _listWoodRb.at(2)->AddForce(Vectors::Right * Scatter);

    // Thuds begin after 0.6 seconds and take 0.6 to 1.2 in all. Drag follows 4 seconds later and
    // the freeze after 3 more, so the logs come to rest for good 8.2 to 8.8 seconds after the
    // drop.
    co_await WaitSeconds(0.6f);
    for (int thud = 0; thud < Thuds; ++thud) {
        Audio->PlayWoodDropSound();
        co_await WaitSeconds(Random::Range(0.2f, 0.4f));
    }
    co_await WaitSeconds(4);
    for (const auto& log : _listWoodRb) log->Drag = SettlingDrag;
    co_await WaitSeconds(3);
    for (const auto& log : _listWoodRb) log->SetKinematic(true);
}

void OilTruckController::Process(float dt) {
    SwervingTruck::Process(dt);
    if (IsTestKeyDown(Key::V)) OnStart();
    // The base has already run for this frame, so the swerve starts in the next one.
    if (IsTestKeyDown(Key::X)) IsAction = true;
    if (IsTestKeyDown(Key::G)) StartShake();
}

void OilTruckController::BeginSwerve() {
    HeadFor(CarBotState::ActionFirst, SwervePoint(8, 2), ForwardSpeed);
    ShowNotice();
}

void OilTruckController::BeginNextStep() {
    if (State == CarBotState::ActionFirst) {
        HeadFor(CarBotState::ActionSecond, SwervePoint(33, -6.5f), ForwardSpeed);
    } else if (State == CarBotState::ActionSecond) {
        HeadFor(CarBotState::ActionThird, EndPoint(), _thirdSpeed);
        Audio->PlayTruckSkiddingSound();
        // The dump starts together with the last stretch, so the truck tips while it is still
        // skidding.
        StartRoutine(Dump());
    } else {
        State = CarBotState::End;
    }
}

Vector3 OilTruckController::EndPoint() const {
    return SwervePoint(OilTruckEndAhead, -4.5f);
}

void OilTruckController::ShowNotice() {
    constexpr float BoardHeight = 5;
    const auto point = PointAhead(OilTruckEndAhead);
    TurnOnNoticeBoard(EndPoint() + point.Normal * BoardHeight, point.Rotation());
}

Routine OilTruckController::Dump() {
    constexpr float SkidSeconds = 0.7f;
    constexpr float DumpedFromEnd = 0.1f;
    const std::size_t side = Offset > 0 ? 0 : 1;
    // The pivot lists and the sign of the turn must agree: index 0 goes with the turn as set,
    // index 1 with its opposite.
    const Vector3 turn = Offset > 0 ? _quaternionOffsetSecond : -_quaternionOffsetSecond;
    const auto pivot = _transToDump.at(side);
    const auto tankPivot = _bodyRots.at(side);
    _rootAnimation->SetParent(pivot);
    ShowNotice();
    for (const auto& shadow : _shadows) shadow->SetEnabled(false);
    co_await WaitSeconds(SkidSeconds);

    const auto tank = _rbBody->GetTransform();
    // Parented before its local rotation is read below, since that is relative to the new parent.
    // The body is then made kinematic so that physics does not work against the rotations set each
    // frame.
    tank->SetParent(tankPivot);
    _rbBody->SetKinematic(true);
    const Quaternion swung = tank->LocalRotation();
    const Quaternion upright = pivot->LocalRotation();
    const Quaternion tankUpright = tankPivot->LocalRotation();

    for (float time = 0; time < _timeToDump;) {
        time += Time::Delta();
        // The tank leans first; then the whole truck goes over, and catches up with it.
        const float tipped = Math::InverseLerp(_timeBodyPull, _timeToDump, time);
        // The two shares add up to the elapsed part of the dump. With the default times, at 0.25
        // seconds the tank has 0.25 and the truck 0; at 0.625 they have 0.125 and 0.5; at 1 the
        // truck has it all.
        const float leant = std::min(time, _timeBodyPull) / _timeToDump * (1 - tipped);
        tank->SetLocalRotation(Slerp(swung, NoRotation, time));
        tankPivot->SetLocalRotation(tankUpright * Euler(turn * leant));
        pivot->SetLocalRotation(upright * Euler(turn * tipped));

        const float left = _timeToDump - time;
        if (left < DumpedFromEnd && _animator) _animator->SetBool("IsDump", true);
        // Turns only in the last third: at the default speed of 50 over a third of a second, about
        // 17 degrees.
        if (left < _timeToDump / 3) _carHead->Rotate({_speedHeadRot * Time::Delta(), 0, 0});
        co_await NextFrame();
    }
    SpawnExplosion();
    Audio->PlayTruckExplosionSound();
    if (_animator) _animator->SetEnabled(false);
}

Routine OilTruckController::ShakeCamera() {
    // Looked up now, since the camera that is live when the track loads is not the one that follows the car.
    const auto brain = CameraBrain::Active();
    if (!brain || !brain->LiveCamera()) co_return;

    const auto noise = brain->LiveCamera()->GetObject()->FindOrAdd<CameraNoise>();
    // The camera may already have a noise component with its own frequency, so that is kept and
    // put back after the shake.
    const float usualFrequency = std::exchange(noise->FrequencyGain, _frequency);
    for (float elapsed = 0; elapsed < 1; elapsed += Time::Delta()) {
        // The duration scales the reading of the curve: at 0.5, the curve is read at 0.5 after a
        // quarter of a second.
        noise->AmplitudeGain = _shakeCurve.Evaluate(elapsed / _duration) * _power;
        co_await NextFrame();
    }
    noise->AmplitudeGain = 0;
    noise->FrequencyGain = usualFrequency;
}

}  // namespace race
