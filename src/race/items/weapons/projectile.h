#pragma once

#include <vector>

#include "engine/scene/layers.h"
#include "race/vehicle/base_car_controller.h"

namespace engine {
class MeshRenderer;
}  // namespace engine

namespace race {

/// The tuning of a rocket or a shell that does not depend on the item's level.
class RocketConfig : public Component {
public:
    DESCRIBED(RocketConfig);

    float _explosionImpactRadius = 6;
    float LifeTime = 10;
    float TimeDelayToMoveAfterClick = 0.12f;  ///< Seconds for which it still rides on its car.
    float StartSpeedRatio = 0.7f;             ///< Of the boosted top speeds of its car and its target.
    float RocketSpeed = 80;                   ///< The least that it flies at, in m/s.
    float DistanceAlertThreshold = 130;       ///< How far it looks for a new target.
    float DistStartFollowTargetMore = 40;     ///< Within this it leaves the road's line for its target.
    float ConcludedMissingDistance = 20;      ///< Where the player's dodge is decided.
    float TargetRoadRotationSpeed = 5;
    float TargetPlayerRotationSpeed = 8;
    Weak<SceneObject> Crater;
};

/// What a rocket and a bazooka's shell share. It explodes once, and never hits the car that fired it. Its template is
/// inactive: take it from the pool, set `MyCar`, place it and activate it. It goes back whenever it is deactivated.
class Projectile : public Component, public IMultiplayerInteractable {
public:
    DESCRIBED(Projectile);

    /// Switched off once it has exploded.
    Weak<MeshRenderer> Renderer() const { return _renderer; }

    Weak<BaseCarController> MyCar;

protected:
    Projectile(MultiplayerInteractType type, Ability::Identity item) : _type(type), _item(item) {}

    void WhenEnabled() override;
    void WhenDisabled() override;

    /// Whether touching it sets this off.
    bool IsSetOffBy(Weak<Collider> other) const;
    /// Shows the blast and hides this, which stays a little for the relay to find. False when it has exploded before.
    bool Burst(Vector3 position);
    /// Goes without a blast. Online, a hit that another client has seen may still have to find this.
    void Withdraw();
    /// For a car in the blast. Its own car, those that are excluded and those that can't be hit are spared.
    void Strike(Weak<BaseCarController> car);
    /// Strikes the cars, and tells the obstacles, whose colliders are in the blast.
    void ExplodeToCar(Vector3 position);
    bool IsExcluded(Weak<BaseCarController> car) const { return std::ranges::count(_excludedTargets, car) > 0; }
    void Remove() { GetObject()->SetActive(false); }

    Weak<RocketConfig> _config;
    Weak<SceneObject> _explosion;  ///< Unless the item's level has its own.
    std::vector<Weak<BaseCarController>> _excludedTargets;
    bool _hasExploded = false;

private:
    void SetFlying(bool flying);

    MultiplayerInteractType _type;
    Ability::Identity _item;
    LayerMask _explosionLayer;
    Weak<Collider> _collider;
    Weak<MeshRenderer> _renderer;
    Weak<SceneObject> _trail;
    std::vector<Weak<Collider>> _found;
};

/// Tells the obstacle that has this collider of a blast at `host`. False when there is none to tell.
bool BlastObstacle(const Collider& collider, Weak<Transform> host);

}  // namespace race
