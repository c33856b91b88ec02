#include "spare/race/items/weapons/homing_missile.h"

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/effects/particle_system.h"
#include "engine/scene/scene.h"
#include "engine/scene/transform.h"
#include "race/items/hits/weapon_hits.h"

namespace race {

DESCRIBE(Explosion, FIELD(_particle), METHOD(Play));
DESCRIBE(HomingMissile, FIELD(speed), FIELD(rotationSpeed), FIELD(detonationDistance), FIELD(_lifeTime),
         FIELD(_explosion), FIELD(flipRocketAttachment));
DESCRIBE(MissileLauncher, FIELD(_missile));

void Explosion::Play() {
    _particle->Play();
}

void Explosion::WhenCreated() {
    _particle->OnStopped += Bind(this, [this] { ReleaseInstance(this); });
}

void HomingMissile::EachFrame() {
    if ((target && Chase(Time::Delta())) || (_timer -= Time::Delta()) < 0) Explode();
}

bool HomingMissile::Chase(float dt) const {
    const auto pose = GetTransform();
    const Vector3 direction = Normalized(target->Position() - pose->Position());
    const Vector3 axis = Cross(pose->Forward(), direction);
    const bool isBehind = Dot(pose->Forward(), direction) < 0;
    pose->SetRotation(Euler((isBehind ? Normalized(axis) : axis) * (rotationSpeed * dt)) * pose->Rotation());
    pose->Translate(pose->Forward() * (speed * dt));
    return Distance(pose->Position(), target->Position()) < detonationDistance;
}

void HomingMissile::Explode() {
    const auto blast = _explosion->GetInstance();
    blast->GetTransform()->SetPosition(GetTransform()->Position());
    blast->Play();
    if (const auto car = target ? target->Find<BaseCarController>() : nullptr)
        flipRocketAttachment->AttachInstance(car, nullptr);
    GetObject()->SetActive(false);
    ReleaseInstance(this);
}

void MissileLauncher::WhenEnabled() {
    const auto car = _target->GetTransform();
    auto others = Scenes::FindAll<BaseCarController>();
    std::erase(others, _target);
    if (others.empty()) {
        Log::Info("Can't find target for missile");
        return Detach();
    }
    const auto distanceTo = [&](Weak<BaseCarController> other) {
        return Distance(car->Position(), other->GetTransform()->Position());
    };
    const auto missile = _missile->GetInstance();
    missile->target = std::ranges::min(others, {}, distanceTo)->GetTransform();
    missile->GetTransform()->SetPositionAndRotation(car->Position(), LookRotation(car->Up(), -car->Forward()));
    missile->GetObject()->SetActive(true);
    Detach();
}

}  // namespace race
