/*
 * Runs a shockwave from a car: after a short charge the spawner collects the colliders around the
 * car once, then works through them one per update and detaches when its time is up. Obstacles are
 * blasted directly, while cars go through `HitOrReport`, and `MultiplayerInteract` attaches the
 * hit effect to a given car. The controller handles the show, and the spawner starts and stops it
 * along with its own registrations.
 */
#include "race/items/weapons/shockwave.h"

#include "common/components/game_layers.h"
#include "common/time/delays.h"
#include "engine/core/describe.h"
#include "engine/effects/particle_system.h"
#include "engine/physics/collider.h"
#include "engine/scene/transform.h"
#include "race/audio/item_sounds.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/items/hits/weapon_hits.h"
#include "race/items/item_effects.h"
#include "race/items/item_hits.h"
#include "race/items/visuals/ability_visual.h"
#include "race/items/weapons/projectile.h"
#include "race/track/road_below.h"

namespace race {

DESCRIBE(ShockWaveEffectInfo, FIELD(rippleParticle), FIELD(hasEffectCrack));
DESCRIBE(ShockWaveItemController, FIELD(_parentEffect), FIELD(_shockWaveEffectInfos), FIELD(_crack),
         FIELD(_timeDelayPlayCrackEff), FIELD(_sizeOneRadiusCrack), FIELD(_offsetCrack));
DESCRIBE(ShockWaveSpawner, FIELD(_config), FIELD(_hitAttachment), FIELD(_itemController), FIELD(shockWaveTarget));

void ShockWaveItemController::Play(int level, float radius) {
    const auto info = AtLevel(_shockWaveEffectInfos, level);
    // Scaling by the radius itself means that the effect's size at scale one stands for a radius
    // of one.
    _parentEffect->SetLocalScale(Vectors::One * radius);
    _rippleParticle = info.rippleParticle;
    _rippleParticle->GetObject()->SetActive(true);
    ItemSoundSlots::Instance().OnCue.Raise(ItemSoundType::ShockWaveStart, GetTransform()->Position());
    if (info.hasEffectCrack) Helper::Delay(this, _timeDelayPlayCrackEff, [this, radius] { SpawnCrack(radius); });
}

void ShockWaveItemController::Stop() {
    StopRoutines();
    if (_rippleParticle) _rippleParticle->GetObject()->SetActive(false);
}

void ShockWaveItemController::SpawnCrack(float radius) const {
    constexpr float reach = 10;
    // Starting 2 above the position still finds the road when the effect sits slightly below its
    // surface. If none is found, the crack is left out and the ripple goes on.
    const auto road = RoadBelow(GetTransform()->Position() + Vectors::Up * 2.0f, reach);
    if (!road) return Log::Warning("Can't find road to spawn crack");

    const auto crack = SpawnEffect(_crack, road->Point + _offsetCrack, FromToRotation(Vectors::Up, road->Normal));
    crack->GetTransform()->SetLocalScale(Vectors::One * (radius * _sizeOneRadiusCrack));
}

void ShockWaveSpawner::MultiplayerInteract(Weak<BaseCarController> vehicle) {
    _hitAttachment->AttachInstance(vehicle, _target);
    _target->OnShockWaveInteractCar.Raise(vehicle);
}

void ShockWaveSpawner::TickUpdate(float dt) {
    constexpr float chargeSeconds = 0.15f;
    constexpr float lingerSeconds = 0.5f;
    constexpr std::size_t mostColliders = 20;
    _timer += dt;
    // The exchange runs only once the charge is over, so the query happens a single time and cars
    // that drive in later are not struck. What exceeds 20 results is dropped without sorting by
    // distance.
    if (_timer > chargeSeconds && !std::exchange(_isStartApply, true)) {
        Physics::OverlapSphere(Results, _target->GetTransform()->Position(), _activeRadius + 1, {shockWaveTarget});
        if (Results.size() > mostColliders) Results.resize(mostColliders);
    }
    if (_handled < Results.size()) {
        // The collider may have gone since the query, as its turn can come many updates later; it
        // still counts as handled.
        if (const auto collider = Results[_handled++]) Applying(*collider);
    }
    // Each handled collider adds one step to the lifetime. With a push time of 1, 20 colliders and
    // steps of 0.02, the end comes after 0.15 + 1 + 0.5 + 0.4 = 2.05 s.
    if (_timer > chargeSeconds + _config->TimePushActive + lingerSeconds + static_cast<float>(_handled) * dt) Detach();
}

void ShockWaveSpawner::WhenEnabled() {
    const auto tuning = _target->Data().TryGetValue(BlackboardKeys::ShockwaveAttributes);
    if (!tuning) return Detach();

    GameCore::Add(this);
    _target->AddMultiplayInteractItem(MultiplayerInteractType::ShockWave, this);
    _activeRadius = tuning->RadiusActive;
    _isStartApply = false;
    _timer = 0;
    _handled = 0;
    Results.clear();
    // Listing the own car first keeps the wave from striking its owner.
    _excludedTarget.assign(1, _target);
    FollowCar(*this, _target);
    _itemController->Play(tuning->Level, _activeRadius);
}

void ShockWaveSpawner::LateInFrame() {
    FollowCar(*this, _target);
}

void ShockWaveSpawner::WhenDisabled() {
    GameCore::Remove(this);
    if (_target) _target->RemoveMultiplayInteractItem(MultiplayerInteractType::ShockWave, this);
    _itemController->Stop();
}

void ShockWaveSpawner::Applying(const Collider& collider) {
    if (collider.GetObject()->Layer() == GameLayers::Obstacle) {
        BlastObstacle(collider, _target->GetTransform());
        return;
    }
    // A car can own several colliders in the results. Each leads to the same controller, and the
    // exclusion list lets only the first of them count.
    const auto car = collider.FindInParents<BaseCarController>();
    if (!car || std::ranges::count(_excludedTarget, car) > 0) return;

    _excludedTarget.push_back(car);
    HitOrReport(*this, car, _target, MultiplayerInteractType::ShockWave);
}

}  // namespace race
