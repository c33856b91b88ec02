/*
 * Steers homing rockets from launch to blast. RocketBrainExtend decides where to head, how fast to
 * turn and how fast to fly, and RocketChaserMovement reads those three values each frame and moves
 * the transform. On its way a rocket follows a guide point that runs along the track, and it
 * leaves that line for its target when near. The target can change in flight: it may be lost,
 * searched for anew, or swapped for a fake one when the player dodges. A target may be set before
 * activation, so activation leaves it alone and deactivation clears it.
 */
#include "race/items/weapons/rocket_brain.h"

#include <cmath>

#include "common/components/updater.h"
#include "common/geometry/relative_position.h"
#include "common/time/delays.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/math/random.h"
#include "engine/physics/collider.h"
#include "engine/scene/transform.h"
#include "engine/tasks/wait.h"
#include "race/blackboard/game_world.h"
#include "race/hazards/collision_reactor.h"
#include "race/items/hits/weapon_hits.h"
#include "race/items/weapons/rocket_alert.h"
#include "race/track/road_below.h"
#include "race/tracking/gameplay_monitor.h"
#include "race/vehicle/driving/control_attachments.h"
#include "race/vehicle/nitro/booster_attachment.h"
#include "race/vehicle/player.h"

namespace race {
namespace {

// How far ahead of the car, along the track, the guide point starts.
constexpr float GuideLead = 5;
constexpr float SearchAngle = 35;

// Where a dodged rocket goes, in the car's own space; mirrored for its left.
constexpr Vector3 NearMissPoint{3.5f, 0.5f, 2};
constexpr Vector3 FarMissPoint{5, 1, 8};

}  // namespace

DESCRIBE_ENUM(RocketMoveType, Random, Normal, Snake);
DESCRIBE(RocketBrain, FIELD(flipRocketRocket));
DESCRIBE(RocketBrainExtend, FIELD(_alert), FIELD(boosterConfig), FIELD(YoffsetModifier),
         FIELD(virtualManagerSpeedComparedToRocket), FIELD(findTargetInterval), FIELD(EnalbePlayerCanDodgeRocket),
         FIELD(moveType), METHOD(SetOverComeConfig), METHOD(VirtualDeviation));
DESCRIBE(RocketChaserMovement, FIELD(_brain));
DESCRIBE(RocketVFXController, FIELD(smoke), FIELD(_config));

void RocketBrain::HitRocket(Weak<BaseCarController> target) {
    const auto flip = flipRocketRocket->GetInstance<FlipRocketAttachment>();
    // The side is judged from the rocket's pose at the hit, and is given to the flip before it is
    // attached.
    flip->Init(MyCar, QuorUtilGP::IsTargetOnRight(GetTransform(), target->GetTransform()));
    flip->Attach(target);
    MyCar->OnRocketInteractCar.Raise(target);
}

void RocketBrain::DefaultSetup() {
    SetMoving(false);
    Remove();
}

void RocketBrain::WhenTriggerEntered(Weak<Collider> other) {
    // A rocket bound for something other than a car flies through the cars on its way.
    if (!IsSetOffBy(other) || (Target.IsNotTargetCar && other->FindInParents<BaseCarController>())) return;

    const Vector3 position = other->GetTransform()->Position();
    Burst(position);
    LeaveCrater(position);
    Blast(position);
}

void RocketBrain::WhenEnabled() {
    Projectile::WhenEnabled();
    GetTransform()->SetRotation(MyCar->Path()->GetRotationAtDistance(MyCar->DistanceOnPath() + GuideLead));
    // Movement reads the direction every frame, so it gets a valid one before moving is switched
    // on. A turn rate of 0 holds the heading until a first update.
    FinalDirection = GetTransform()->Forward();
    FinalRotationSpeed = 0;
    SetMoving(true);
    Launch();
}

void RocketBrain::WhenDisabled() {
    // The search marks the player's car, and only an alert takes the mark off again. This one may never have raised it.
    if (Target.Car && !Target.Car->HasRocketAlert()) Target.Car->IsShowingRocketAlert = false;
    // This comes after the mark is taken off, which still needs the car.
    Target.Clear();
    Projectile::WhenDisabled();
}

void RocketBrain::Launch() {
    FinalSpeed = _config->RocketSpeed * SpeedFactor();
    HasPasStartTime = true;
    Helper::Delay(this, _config->LifeTime, [this] { Remove(); });
}

float RocketBrain::SpeedFactor() const {
    const auto tuning = MyCar->Data().TryGetValue(BlackboardKeys::RocketAttributes);
    return tuning ? tuning->RocketSpeed : 1;
}

void RocketBrain::LeaveCrater(Vector3 position) const {
    constexpr float reach = 10;
    constexpr float delay = 0.15f;
    // The search starts a little above the burst, so that a point right on the surface still finds
    // the road. Higher than the reach allows, no crater is left.
    const auto road = RoadBelow(position + Vectors::Up, reach);
    if (!road) return;

    // The delay runs on the updater and holds its own copies, since outside PvP the rocket is gone
    // after 0.05 seconds, before the crater is due.
    Helper::Delay(Updater::Instance(), delay, [crater = _config->Crater, at = *road] {
        SpawnEffect(crater, at.Point, FromToRotation(Vectors::Up, at.Normal));
    });
}

void RocketBrainExtend::SetTarget(const RocketTarget& newTarget) {
    RocketBrain::SetTarget(newTarget);
    // A target that is no car raises nothing, so the marks on cars needn't deal with it.
    if (Target.Car) Target.Car->OnPlayCarBecomingRocketTarget.Raise(this);
}

// Catches up on the time that the message took, in steps of 1/60 second, and then 10 steps more. A
// ping of 0.25 gives 15 + 10 = 25 steps. A negative ping counts as 0, and one beyond the life time
// is cut to it.
void RocketBrainExtend::ScaleRemoteRocketBrainSpeed(float ping) {
    constexpr float stepsPerSecond = 60;
    constexpr int extraSteps = 10;
    const int steps = Math::FloorToInt(Math::Clamp(ping, 0, _config->LifeTime) * stepsPerSecond);
    Log::Info("Tick fast process: {}", steps);
    for (int step = 1; step <= steps + extraSteps; ++step) {
        Log::Info("FAST PROCESS ROCKET: {}", step);
        Process(1 / stepsPerSecond);
    }
}

void RocketBrainExtend::RandomMoveType() {
    // The choice never falls on Random itself, so the type is settled from here on.
    moveType = Random::Range(0, 2) == 0 ? RocketMoveType::Normal : RocketMoveType::Snake;
}

void RocketBrainExtend::VirtualDeviation() {
    // Notes the moment from which GuideOffset lets the rocket wind.
    if (moveType != RocketMoveType::Normal) _windingSince = _timer;
}

float RocketBrainExtend::GetPassTime() const {
    constexpr float veryNear = 5;
    if (!Target.Trans) return Random::Range(0.2f, 0.5f);
    const float distance = Distance(AimPoint(), GetTransform()->Position());
    // The time to cover the distance at the present speed, within bounds: at speed 80, 16 away
    // gives 0.2, while 60 away would give 0.75 and is cut to 0.4.
    return distance < veryNear ? 0.03f : Math::Clamp(distance / FinalSpeed, 0.1f, 0.4f);
}

Routine RocketBrainExtend::RePosWhenWaiting(float total) {
    for (float waited = 0; waited < total; waited += Time::Delta()) {
        StayOnCar();
        co_await NextFrame();
    }
}

void RocketBrainExtend::StayOnCar() {
    if (MyCar->RocketModelTrans) GetTransform()->SetPosition(MyCar->RocketModelTrans->Position());
}

// Replaces the base launch, so there is no delayed removal here; Tick counts the life time
// instead. The rocket must be placed and have its first target by now, as the speed and the offset
// from the guide point are worked out from them.
void RocketBrainExtend::Launch() {
    JoinLoop();
    if (const auto look = MyCar->Data().TryGetValue(BlackboardKeys::RocketVisualAttributes))
        _explosion = look->ExplosionVFX;
    HasPasStartTime = false;
    hasSetMissingConcluded = false;
    FinalSpeed = GetSpeed();
    _timer = 0;
    _windingSince.reset();
    _nextSearchTime = findTargetInterval;

    _road = MyCar->Path();
    _distanceVariable = MyCar->DistanceOnPath() + GuideLead;
    const auto guide = _road->GetDirectionalPointAtDistance(_distanceVariable);
    const Vector3 offset = GetTransform()->Position() - guide.Position;
    // The sideways distance from the track's line is kept, so rockets launched side by side don't
    // merge. The height is raised by 0.5 at least: 0.3 above the guide point becomes 0.8 or more.
    _guideOffset = {Dot(offset, guide.Right()),
                    std::max(offset.y + 0.5f, YoffsetModifier + Random::Range(-0.15f, 0.2f)), 0};
}

// Movement comes first and may end in a burst, hence the second test. The target is then checked
// for loss and for a dodge before a search, which runs only without a target. The timer moves on
// last, so all of them see the same time.
void RocketBrainExtend::Tick(float dt) {
    if (!MyCar) return Remove();
    if (!_hasExploded) UpdateMovementData(dt);
    if (_hasExploded) return;
    if (Target.Car && Target.Car->CurrentState == RacerState::Finish) return Withdraw();

    CheckEnablePlayerAlertUI();
    CheckTargetChangeStatus();
    CheckMissingTarget();
    FindTarget();

    _timer += dt;
    HasPasStartTime = _timer >= _config->TimeDelayToMoveAfterClick;
    // Until the start time has passed, the rocket is put back on its car each tick, whatever the
    // movement did.
    if (!HasPasStartTime) StayOnCar();
    // Running out of time shows the blast but strikes nobody, as Blast isn't called.
    if (_timer >= _config->LifeTime) Burst(GetTransform()->Position());
}

void RocketBrainExtend::WhenDisabled() {
    // The fake target hangs on the car, not on the rocket, so it would outlive the flight if it
    // weren't destroyed here.
    if (const auto fake = std::exchange(_fakeTarget, nullptr)) Destroy(fake->GetObject());
    RocketBrain::WhenDisabled();
}

// Goes through the race's lists rather than colliders and measures to each thing's own position,
// so a large obstacle whose edge alone is in reach is left out.
void RocketBrainExtend::Blast(Vector3 position) {
    const auto isInBlast = [&](Weak<SceneMember> thing) {
        return thing && QuorUtilGP::DistanceInRange(position, thing->GetTransform()->Position(),
                                                    _config->_explosionImpactRadius);
    };
    for (const auto& obstacle : GameWorldBlackboard::GetDynamicObstacles()) {
        if (isInBlast(obstacle)) obstacle.As<IRocketTarget>()->Interact(GetTransform());
    }
    for (const auto& car : GameWorldBlackboard::GetStoredVehicleList()) {
        if (isInBlast(car)) Strike(car);
    }
}

float RocketBrainExtend::GetSpeed() const {
    const auto toCatch = [this](Weak<BaseCarController> car) {
        const float boost = boosterConfig->GetBoosterStatModify()->Value;
        return car ? _config->StartSpeedRatio * boost * car->BaseMaxSpeed() * car->Machine->NitroSpeedScaler : 0;
    };
    // The fastest of the three wins, and a missing car counts as 0. With a ratio of 0.7, a boost
    // of 1.5, a top speed of 100 and a scaler of 1, a car asks for 105, which beats a RocketSpeed
    // of 80. The item's factor is applied after that.
    return std::max({_config->RocketSpeed, toCatch(MyCar), toCatch(Target.Car)}) * SpeedFactor();
}

Vector3 RocketBrainExtend::AimPoint() const {
    // Needs a target. A car is aimed at a little above its origin, anything else right at it.
    return Target.Trans->Position() + Vectors::Up * (Target.Car ? 1.0f / 3 : 0);
}

Vector3 RocketBrainExtend::GuideOffset() const {
    constexpr float reach = 0.2f;
    constexpr float swingsASecond = 1;
    if (!_windingSince) return _guideOffset;
    // Rises from 0 to 1 and falls back once a second, so winding starts without a jump. It pushes
    // away from the track's line: half a second in, an offset of (1, 0.8) has become (1.2, 1).
    const float swing = (1 - std::cos((_timer - *_windingSince) * swingsASecond * 2 * Math::Pi)) / 2;
    return _guideOffset +
           Vector3(std::copysign(reach, _guideOffset.x), std::copysign(reach, _guideOffset.y), 0) * swing;
}

// Heads for the guide point by default, then for the target if that is near enough, or at any
// distance when OverComeConfig is set.
void RocketBrainExtend::UpdateMovementData(float dt) {
    constexpr float veryNear = 5.5f;
    constexpr float near = 8.8f;
    constexpr float snapTurnRate = 65;

    const Vector3 position = GetTransform()->Position();
    _distanceVariable += (FinalSpeed + virtualManagerSpeedComparedToRocket) * dt;
    const auto guide = _road->GetDirectionalPointAtDistance(_distanceVariable);
    // The old rate is kept before the reset, so that the turn towards the target can build up over
    // ticks instead of starting from the road's rate each time. Going from 5 to 8 at 60 ticks a
    // second, the first step reaches 5 + 0.3 * 3 = 5.9.
    const float previousTurnRate = std::exchange(FinalRotationSpeed, _config->TargetRoadRotationSpeed);
    FinalDirection = guide.Position + guide.Rotation() * GuideOffset() - position;
    if (!Target.Trans) return;

    const Vector3 toAim = AimPoint() - position;
    const float distance = Length(toAim);
    if (OverComeConfig || (HasPasStartTime && distance < _config->DistStartFollowTargetMore)) {
        FinalDirection = toAim;
        // Very near, the rocket turns almost at once, since a slow turn would leave it circling
        // its target.
        FinalRotationSpeed = distance < veryNear ? snapTurnRate
                                                 : Math::Lerp(previousTurnRate, _config->TargetPlayerRotationSpeed,
                                                              (distance < near ? 70.0f : 18.0f) * dt);
    }
    if (distance < (Target.IsNotTargetCar ? 1.5f : 0.5f)) ReachTarget();
}

void RocketBrainExtend::ReachTarget() {
    if (const auto second = Target.SecondTarget) {
        OnChangeSecondTarget.Raise(second);
        // The new target has no second one, so reaching it ends in the blast below.
        return SetTarget({second, nullptr, true});
    }
    const auto pose = GetTransform();
    const Vector3 position =
        Target.Car ? Target.Car->GetTransform()->Position() : pose->Position() + pose->Forward() * 2.0f;
    Burst(position);
    Blast(position);
    OnExplosion.Raise(Target.Trans);
}

void RocketBrainExtend::CheckEnablePlayerAlertUI() {
    const auto car = Target.Car;
    // An alert is raised only while the car is ahead of the rocket, and not when it already has
    // one.
    if (car && car->IsPlayerCar && !car->HasRocketAlert() &&
        QuorUtilGP::IsTargetInFront(GetTransform(), car->FrontTrans))
        _alert->AttachInstance(car, this);
}

void RocketBrainExtend::CheckTargetChangeStatus() {
    constexpr float searchDelay = 0.3f;
    const auto car = Target.Car;
    if (!car) return;

    // An invisible car is lost only once the rocket is within the distance where it would leave
    // the road's line; farther off it stays the target.
    const bool isLost = car->IsInvisible && Distance(GetTransform()->Position(), Target.Trans->Position()) <=
                                                _config->DistStartFollowTargetMore;
    if (!isLost && !car->IsDestroyedByRocket()) return;

    Target.Clear();
    _nextSearchTime = _timer + searchDelay;
    // While the car is excluded, Strike spares it from this rocket's blast. ForgetAfterDelay lifts
    // that after two seconds.
    _excludedTargets.push_back(car);
    StartRoutine(ForgetAfterDelay(car));
}

void RocketBrainExtend::FindTarget() {
    if (Target.Trans || _timer < _nextSearchTime) return;

    SetTarget(QuorUtilGP::FindRocketTargetGeneral(GetTransform(), MyCar, _config->DistanceAlertThreshold, SearchAngle));
    // Set whether or not a target was found, which spaces the searches out.
    _nextSearchTime = _timer + findTargetInterval;
}

// Decides once per launch whether the player escapes. The squared share saves a root: with a limit
// of 20, a rocket at 30 gives 2.25 and nothing happens, at 25 it gives 1.56 and the player is told
// that it is close, and at 20 or less the outcome is settled.
void RocketBrainExtend::CheckMissingTarget() {
    constexpr float tutorialDodgeDistance = 20;
    const auto car = Target.Car;
    if (hasSetMissingConcluded || !car || !car->IsPlayerCar) return;
    if (car->FinishedRace()) return Target.Clear();

    auto& monitor = GameplayMonitor::Current();
    const float limit =
        Player::Ins() && Player::Ins()->IsInTutorial ? tutorialDodgeDistance : _config->ConcludedMissingDistance;
    const float squaredShare =
        SqrLength(car->GetTransform()->Position() - GetTransform()->Position()) / (limit * limit);
    if (squaredShare >= 2) return;
    if (squaredShare > 1) return monitor.OnRocketGetCloseToPlayer.Raise(true);

    hasSetMissingConcluded = true;
    const bool dodges = EnalbePlayerCanDodgeRocket || Target.SecondTarget || monitor.CanPlayerDodgeRocket;
    if (dodges) Dodge(car);
    monitor.ConcludePlayerCanDodgeRocket.Raise(dodges);
    // The dodge data is cleared last, because Dodge reads DodgeDifference from it.
    if (dodges) GameplayMonitor::ResetDogeRocketData();
}

void RocketBrainExtend::Dodge(Weak<BaseCarController> car) {
    // A rocket that flies on to a second target passes on the side that the car steers away from.
    const auto control = car->FindAttachment<BaseControlAttachment>();
    const bool onRight =
        Target.SecondTarget ? !(control && control->FinalSteer() > 0) : GameplayMonitor::Current().DodgeDifference > 0;
    _fakeTarget = SceneObject::Create("FakeTarget", car)->GetTransform();
    // On the left only x changes sign, so the near point becomes (-3.5, 0.5, 2). Being in the
    // car's space, the point moves and turns with the car.
    _fakeTarget->SetLocalPosition((Target.SecondTarget ? FarMissPoint : NearMissPoint) *
                                  Vector3(onRight ? 1 : -1, 1, 1));
    // A blast at the fake point can still reach the car, and the exclusion keeps a dodge from
    // ending in a hit.
    _excludedTargets.push_back(car);
    SetTarget({_fakeTarget, Target.SecondTarget, Target.IsNotTargetCar});
}

Routine RocketBrainExtend::ForgetAfterDelay(Weak<BaseCarController> car) {
    co_await WaitSeconds(2);
    std::erase(_excludedTargets, car);
}

void RocketChaserMovement::EachFrame() {
    if (!_brain->IsMoving()) return;

    const auto pose = GetTransform();
    // Each frame turns a share of the remaining angle: at a rate of 5 and 60 frames a second,
    // about a twelfth. The rocket then moves along its own nose, not straight along
    // FinalDirection, which bends its path into a curve.
    pose->SetRotation(
        Lerp(pose->Rotation(), LookRotation(_brain->FinalDirection), Time::Delta() * _brain->FinalRotationSpeed));
    pose->Translate(pose->Forward() * (_brain->FinalSpeed * Time::Delta()));
}

void RocketVFXController::WhenEnabled() {
    // The smoke waits until the rocket has left its car, since a pooled rocket may come back with
    // it switched on.
    smoke->SetActive(false);
    Helper::Delay(this, _config->TimeDelayToMoveAfterClick, [this] { smoke->SetActive(true); });
}

}  // namespace race
