/*
 * Keeps a collider in the search tree and, if it is solid, in Bullet as well, either within its
 * body's compound shape or as a collision object of its own. `Rebuild` takes over all settings,
 * while `FollowTransform` is the cheap path for a mere move. Both go through `Place`, which renews
 * pose and swept box.
 */
#include "engine/physics/world/collider_mirror.h"

#include "engine/physics/world/body_mirror.h"

namespace engine {

ColliderMirror::ColliderMirror(Collider& source, std::uint32_t serial, btDynamicsWorld& world, ColliderTree& tree)
    : Source(&source),
      Serial(serial),
      IsTrigger(source.IsTrigger()),
      _world(world),
      _tree(tree),
      _transform(*source.GetTransform()) {}

ColliderMirror::~ColliderMirror() {
    Withdraw();
    _tree.Remove(_leaf);
}

void ColliderMirror::Rebuild(BodyMirror* body, LayerMask partners) {
    // Comes first, because the body or the scenery still points to the shape that is about to be
    // replaced.
    Withdraw();
    Layer = Source->GetObject()->Layer();
    _partners = partners & ~Source->ExcludedLayers();
    _scale = _transform.Scale();
    _shape = MakeShape(*Source, _scale, body != nullptr);
    Shape().setUserPointer(this);
    Place();

    Body = body;
    if (body) {
        body->Attach(*this);
    } else if (!IsTrigger) {
        _scenery = std::make_unique<btCollisionObject>();
        _scenery->setCollisionShape(&Shape());
        _scenery->setWorldTransform(Pose);
        _scenery->setActivationState(ISLAND_SLEEPING);
        _world.addCollisionObject(_scenery.get(), static_cast<int>(1U << Layer), static_cast<int>(_partners.Bits));
    }
}

void ColliderMirror::Withdraw() {
    if (Body) std::exchange(Body, nullptr)->Detach(*this);
    if (_scenery) _world.removeCollisionObject(_scenery.get());
    _scenery.reset();
}

bool ColliderMirror::FollowTransform() {
    if (_transform.Version() == _version) return true;

    constexpr float scaleTolerance = 1e-3f;
    // `_version` stays old here, so the answer remains false until a `Rebuild`.
    if (Distance(_transform.Scale(), _scale) > scaleTolerance) return false;

    Place();
    if (_scenery) {
        _scenery->setWorldTransform(Pose);
        _world.updateSingleAabb(_scenery.get());
    }
    return true;
}

void ColliderMirror::Place() {
    _version = _transform.Version();
    _stepsAtRest = 0;
    Pose = ToBullet(_transform.TransformPoint(Source->Center()), _transform.Rotation());
    // A new collider has no earlier place and a teleport must not sweep, so both start from where
    // they are now.
    if (!_leaf || !(Sweep().length() <= TeleportDistance)) Settle();

    SweptBox = BoxAround(Shape(), Pose);
    // Grows the box only backwards: after a move of 3 along X it reaches 3 further towards
    // negative X.
    SweptBox.SignedExpand(-Sweep());
    _tree.Place(_leaf, *this, SweptBox);
}

}  // namespace engine
