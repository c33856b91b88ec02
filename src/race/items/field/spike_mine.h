#pragma once

#include "common/geometry/directional_point.h"
#include "race/items/field/field_hazard.h"
#include "race/items/item_effects.h"

namespace engine {
class MeshRenderer;
}  // namespace engine

namespace race {

/// A mine. It lies there until a car that it can hit sets it off, and its blast hits every such car nearby. Its owner
/// is safe only at first.
class SpikeItemController : public FieldHazard, public IVacuumable, public ISpikeInteractable {
public:
    DESCRIBED(SpikeItemController);

    SpikeItemController() : FieldHazard(MultiplayerInteractType::Spike, &CarEvents::OnSpikeInteractCar) {}

    void Interact(Weak<BaseCarController> vehicle) override;
    void Explode();
    /// The blast as it is seen, which also ends the mine. The relay calls it on the clients that did not set it off.
    void ExplodeVisual();

    void Vacuum(Weak<Transform> suckingPoint) override;
    Ability::Identity ID() const override { return Ability::Identity::Spike; }
    Weak<BaseCarController> DroppedBy() const override { return _owner; }

    float delayActive = 0.2f;    ///< Seconds until it is armed.
    float AddToRadiusCheck = 3;  ///< By how much the blast reaches further than the collider.

private:
    enum class Stage { Placed, Armed, Exploded, Sucked };

    void WhenCreated() override;
    void Begin() override;
    void Tick(float dt) override;
    void EnterStage(Stage stage);
    float ColliderRadius() const;

    std::vector<Weak<MeshRenderer>> _meshes;
    Weak<SceneObject> _mineEffect;  ///< Blinks while it is armed.
    Weak<SceneObject> _explosionSource;

    Stage _stage = Stage::Placed;
    bool _sparesOwner = true;
    float _radiusOriginal = 0;
    std::vector<Weak<Collider>> _results;
};

/// Lets a model of the mine fall from the car to the road, and puts the mine in its place.
class SpikeSpawner : public Running<Attachment>, public IPositiveAttachment, public IAttackAttachment {
public:
    DESCRIBED(SpikeSpawner);

private:
    void Begin() override;
    void Tick(float dt) override;
    void End() override { _fakeMine.Hide(); }
    void SpawnRealMine() const;

    Weak<SceneObject> model;
    Weak<SpikeItemController> dropObject;
    float timeDropMineToGround = 0.5f;

    HeldEffect _fakeMine;
    Vector3 _mineStartPosition;
    Quaternion _mineStartRotation;
    Vector3 _mineEndPosition;
    Quaternion _mineEndRotation;
    float _mineEndDistance = 0;  ///< Along the track.
    float _timer = 0;
};

}  // namespace race
