/*
 * Holds the life cycle that road weapons share, from activation through a single burst to the
 * return to the pool. Activation clears the last flight's state and registers the projectile with
 * its car; deactivation undoes the registration. Burst shows the effect and hides the projectile
 * but hits nobody, so a caller that wants victims follows it with a blast of its own, such as
 * ExplodeToCar. Hits on cars pass through Strike, which remembers them for the rest of the flight.
 */
#include "race/items/weapons/projectile.h"

#include "common/components/game_layers.h"
#include "common/pools/pool.h"
#include "common/time/delays.h"
#include "engine/core/describe.h"
#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/transform.h"
#include "race/audio/item_sounds.h"
#include "race/items/ability_core.h"
#include "race/items/item_effects.h"
#include "race/items/item_hits.h"
#include "race/items/weapons/rocket_mode_event.h"
#include "race/items/weapons/rocket_target.h"
#include "services/race/game_static.h"

namespace race {

DESCRIBE(RocketConfig, FIELD(_explosionImpactRadius), FIELD(LifeTime), FIELD(TimeDelayToMoveAfterClick),
         FIELD(StartSpeedRatio), FIELD(RocketSpeed), FIELD(DistanceAlertThreshold), FIELD(DistStartFollowTargetMore),
         FIELD(ConcludedMissingDistance), FIELD(TargetRoadRotationSpeed), FIELD(TargetPlayerRotationSpeed),
         FIELD(Crater).Optional());
DESCRIBE(Projectile, FIELD(_config), FIELD(_explosion), FIELD(_explosionLayer), FIELD(_collider), FIELD(_renderer),
         FIELD(_trail));

void Projectile::WhenEnabled() {
    _hasExploded = false;
    _excludedTargets.clear();
    MyCar->AddMultiplayInteractItem(_type, this);
    SetFlying(true);
}

void Projectile::WhenDisabled() {
    if (MyCar) MyCar->RemoveMultiplayInteractItem(_type, this);
    if (Pool::IsReleasedPool(Weak(this))) Pool::ReturnToPool(Weak(this));
}

// A collider with no car above it yields null, which differs from MyCar, so obstacles on the layer
// set it off too.
bool Projectile::IsSetOffBy(Weak<Collider> other) const {
    return MyCar && !_hasExploded && _explosionLayer.Contains(other->GetObject()->Layer()) &&
           other->FindInParents<BaseCarController>() != MyCar;
}

bool Projectile::Burst(Vector3 position) {
    // The flag is set and its old value tested in one step: the first call gets false and goes on,
    // a second gets true and leaves. Two contacts at once thus make one blast.
    if (std::exchange(_hasExploded, true)) return false;

    SpawnEffect(_explosion, position);
    ItemSoundSlots::Instance().OnCue.Raise(ItemSoundType::RocketExplode, position);
    Withdraw();
    return true;
}

void Projectile::Withdraw() {
    _hasExploded = true;
    SetFlying(false);
    // Until Remove runs, the object stays active and registered with its car, only without
    // collider, renderer and trail.
    Helper::Delay(this, GameStatic::Network() == GameMode::PvP ? 2 : 0.05f, [this] { Remove(); });
}

void Projectile::Strike(Weak<BaseCarController> car) {
    if (!MyCar || car == MyCar || IsExcluded(car)) return;

    _excludedTargets.push_back(car);  // Also online, where a car's second collider would report the hit again.
    if (!HitOrReport(*this, car, MyCar, _type)) return;

    if (_type == MultiplayerInteractType::Rocket) car->OnHitByARocket.Raise(MyCar);
    // Raised for shells as well as rockets, unlike the event above it.
    car->OnRocketHit_RocketMode.Raise(MyCar);
    if (MyCar->IsPlayerCar) RocketModeEvent::PlayerRocketHit_RocketMode(AbilityCore::ConfigurationId(_item));
}

// A car with several colliders turns up several times here; the list of excluded cars that Strike
// keeps makes that one hit.
void Projectile::ExplodeToCar(Vector3 position) {
    Physics::OverlapSphere(_found, position, _config->_explosionImpactRadius, {_explosionLayer});
    for (const auto& collider : _found) {
        if (collider->GetObject()->Layer() == GameLayers::Obstacle) {
            if (!BlastObstacle(*collider, GetTransform())) Log::Warning("Khong tim thay Script tren obstacle");
        } else if (const auto car = collider->FindInParents<BaseCarController>()) {
            Strike(car);
        }
    }
}

// The renderer also serves as a signal: the rocket alerts take a hidden rocket as no longer locked
// on.
void Projectile::SetFlying(bool flying) {
    _collider->SetEnabled(flying);
    _renderer->SetEnabled(flying);
    _trail->SetActive(flying);
}

bool BlastObstacle(const Collider& collider, Weak<Transform> host) {
    const auto obstacle = collider.Find<IRocketTarget>();
    if (obstacle) obstacle->Interact(host);
    return static_cast<bool>(obstacle);
}

}  // namespace race
