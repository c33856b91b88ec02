#include "race/items/weapons/auto_cannon.h"

#include "common/components/game_layers.h"
#include "common/components/hierarchy.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/physics/physics.h"
#include "engine/scene/instantiate.h"
#include "engine/tasks/wait.h"
#include "race/hazards/placement.h"
#include "race/items/hits/weapon_hits.h"
#include "race/items/item_hits.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

DESCRIBE_ENUM(CannonStyle, StandAlone, WithCastle);
DESCRIBE_ENUM(CannonBehaviour, LoopAttack, HideAfterAttack);
DESCRIBE(AutoCannonController, FIELD(CannonType), FIELD(CannonAttackType), FIELD(CannonBody), FIELD(CannonBarrel),
         FIELD(CannonBarrelRoot), FIELD(BodyShootAnimation).Optional(), FIELD(BarrelShootAnimation),
         FIELD(flipCarAttachment).Optional(), FIELD(TriggerPoint), FIELD(AttackDelay), FIELD(AttackRate),
         FIELD(CannonBulletTemplate), FIELD(ExplosionEffect), FIELD(TargetPoints), FIELD(BulletSpawner),
         FIELD(ShootVFX), FIELD(ExplosionRadius), FIELD(ShootAngle), FIELD(BulletSpeed), FIELD(VerticalRotationSpeed),
         FIELD(HorizontalRotationSpeed), FIELD(CannonShowPoint), FIELD(CannonHidePoint), FIELD(ModelShowScale),
         FIELD(ModelHideScale), FIELD(ShowUpDuration), FIELD(CannonAudioSource), FIELD(ShowUpSoundFX).Optional(),
         FIELD(ShootSoundFX).Optional());

namespace {

/// A spent one or else a new one, switched on at that place.
Weak<SceneObject> TakeSpare(std::vector<Weak<SceneObject>>& spares, Weak<SceneObject> original, Vector3 position) {
    if (spares.empty()) spares.push_back(Instantiate(original));
    const auto taken = spares.back();
    spares.pop_back();
    taken->GetTransform()->SetPosition(position);
    taken->SetActive(true);
    return taken;
}

void KeepSpare(std::vector<Weak<SceneObject>>& spares, Weak<SceneObject> spent) {
    spent->SetActive(false);
    spares.push_back(spent);
}

}  // namespace

AutoCannonController::Ballistic AutoCannonController::CalculateBallistic(Vector3 origin, Vector3 target, float angle) {
    const float radians = angle * Math::Deg2Rad;
    const float cosine = std::cos(radians);
    const float range = Length(ProjectOnPlane(target - origin, Vectors::Up));
    const float drop = range * std::tan(radians) - (target.y - origin.y);
    const float squaredSpeed = drop > 0 ? range * range * -Physics::Gravity().y / (2 * cosine * cosine * drop) : 0;
    if (squaredSpeed <= 0) {
        Log::Warning("LMAO! Target too high or angle too low! Check it out!");
        return {};
    }
    const float speed = std::sqrt(squaredSpeed);
    return {speed, range / (cosine * speed)};
}

void AutoCannonController::WhenCreated() {
    for (const auto& spot : TargetPoints) {
        spot->Child(1)->SetLocalScale({ExplosionRadius, 1, ExplosionRadius});
        targetIndicators.push_back(spot->Child(1)->Child(0)->Find<ParticleSystem>());
        warningIndicators.push_back(spot->Child(0)->GetObject());
    }
    TriggerPoint->OnInteract += Bind(this, [this] { StartFunctioning(); });
    ResetState();
}

void AutoCannonController::EachFrame() {
    constexpr float RisenWithin = 0.1f;
    switch (CurrentState) {
        case CannonState::Hidden: return;
        case CannonState::ShowedUp:
            if (CannonType != CannonStyle::WithCastle) return;
            if (Distance(CannonBody->LocalPosition(), CannonShowPoint) < RisenWithin) StartRotating();
            return;
        case CannonState::Rotating: return Aim();
        case CannonState::Shooting: return Shoot();
        case CannonState::Idling: return Idle();
    }
}

void AutoCannonController::StartFunctioning() {
    if (CannonType == CannonStyle::StandAlone) return StartRotating();

    ShowUp();
    CurrentState = CannonState::ShowedUp;
}

void AutoCannonController::ResetState() {
    const bool isInCastle = CannonType == CannonStyle::WithCastle;
    CurrentState = isInCastle ? CannonState::Hidden : CannonState::ShowedUp;
    if (isInCastle) {
        CannonBody->SetLocalPosition(CannonHidePoint);
        CannonBody->SetLocalScale(Vector3(ModelHideScale));
    }
    for (std::size_t spot = 0; spot < TargetPoints.size(); ++spot) SetIndicator(spot, false);
}

void AutoCannonController::StartRotating() {
    _timer = 0;
    CurrentState = CannonState::Rotating;
}

void AutoCannonController::MoveBody(Vector3 to, float scale) {
    CannonAudioSource->PlayOneShot(ShowUpSoundFX);
    Tweens::MoveLocal(CannonBody, to, ShowUpDuration).With(Ease::OutBack);
    Tweens::Scale(CannonBody, scale, ShowUpDuration).With(Ease::OutBack);
}

void AutoCannonController::Aim() {
    constexpr float FacingCosine = 0.99f;
    if (TargetPoints.empty()) return;
    if (!indicatorsOn) ActiveAllIndicators();

    const float dt = Time::Delta();
    const Vector3 bearing = LevelDirection(TargetPoints.front()->Position() - CannonBarrelRoot->Position());
    CannonBarrelRoot->SetRotation(
        RotateTowards(CannonBarrelRoot->Rotation(), LookRotation(bearing), HorizontalRotationSpeed * dt));

    Vector3 tilt = CannonBarrel->LocalEulerAngles();
    tilt.x = Math::Lerp(Math::DeltaAngle(0, tilt.x), -ShootAngle, dt * VerticalRotationSpeed);
    CannonBarrel->SetLocalEulerAngles(tilt);

    if (!facingTarget) {
        facingTarget = Dot(CannonBarrelRoot->Forward(), bearing) >= FacingCosine;
    } else if ((_timer += dt) > AttackDelay) {
        CurrentState = CannonState::Shooting;
    }
}

void AutoCannonController::Idle() {
    if (CannonAttackType == CannonBehaviour::LoopAttack) {
        if ((_timer += Time::Delta()) > AttackRate) CurrentState = CannonState::Shooting;
    } else if (CannonType == CannonStyle::WithCastle) {
        Hide();
        CurrentState = CannonState::Hidden;
    }
}

void AutoCannonController::Shoot() {
    bulletExploded = 0;
    BarrelShootAnimation->Play();
    if (BodyShootAnimation && CannonType == CannonStyle::StandAlone) BodyShootAnimation->Play();
    ShootVFX->Clear();
    ShootVFX->Play();
    CannonAudioSource->PlayOneShot(ShootSoundFX);
    ActiveAllIndicators();
    for (std::size_t spot = 0; spot < TargetPoints.size(); ++spot) StartRoutine(BulletMovement(spot));

    _timer = 0;
    CurrentState = CannonState::Idling;
}

Routine AutoCannonController::BulletMovement(std::size_t spot) {
    const Vector3 start = BulletSpawner->Position();
    const Vector3 target = TargetPoints[spot]->Position();
    const auto [speed, flightTime] = CalculateBallistic(start, target, ShootAngle);
    const float radians = ShootAngle * Math::Deg2Rad;
    const Vector3 velocity =
        (LevelDirection(target - start) * std::cos(radians) + Vectors::Up * std::sin(radians)) * speed;

    const auto shell = TakeSpare(bulletPool, CannonBulletTemplate, start);
    for (float time = 0; time <= flightTime; time += Time::Delta() * BulletSpeed) {
        const Vector3 next = start + velocity * time + Vectors::Up * (Physics::Gravity().y * time * time / 2);
        shell->GetTransform()->LookAt(next);
        shell->GetTransform()->SetPosition(next);
        co_await NextFrame();
    }
    KeepSpare(bulletPool, shell);
    SetIndicator(spot, false);
    co_await SpawnExplosion(target);
}

Routine AutoCannonController::SpawnExplosion(Vector3 pos) {
    constexpr float Lift = 0.2f;
    const Vector3 centre = pos + Vectors::Up * Lift;
    const auto explosion = TakeSpare(explosionPool, ExplosionEffect, centre);
    if (flipCarAttachment) FlipCarsAround(centre);
    if (++bulletExploded >= TargetPoints.size()) indicatorsOn = false;

    co_await WaitSeconds(1);
    KeepSpare(explosionPool, explosion);
}

void AutoCannonController::FlipCarsAround(Vector3 centre) {
    Physics::OverlapSphere(_caught, centre, ExplosionRadius, {GameLayers::CarMask});
    for (auto collider = _caught.begin(); collider != _caught.end(); ++collider) {
        const auto car = QuorUtilGP::GetComponentInRoot<BaseCarController>(*collider);
        if (!car || !CanBeBlasted(*car)) continue;

        const auto isOfCar = [&](Weak<Collider> earlier) { return earlier->GetObject()->IsWithin(car); };
        if (std::any_of(_caught.begin(), collider, isOfCar)) continue;

        // A pooled one still knows the car whose rocket it last served.
        const auto flip = flipCarAttachment->GetInstance<FlipRocketAttachment>();
        flip->Init(nullptr, car->GetTransform()->InverseTransformPoint(centre).x < 0);
        flip->Attach(car);
    }
}

void AutoCannonController::SetIndicator(std::size_t spot, bool isOn) {
    isOn ? targetIndicators[spot]->Play() : targetIndicators[spot]->StopAndClear();
    warningIndicators[spot]->SetActive(isOn);
}

void AutoCannonController::ActiveAllIndicators() {
    for (std::size_t spot = 0; spot < TargetPoints.size(); ++spot) SetIndicator(spot, true);
    indicatorsOn = true;
}

}  // namespace race
