#pragma once

#include "engine/physics/world/collider_mirror.h"

namespace engine {

/// Bullet's world, set up to step by exactly the time given and to ask the colliders about layers and materials. It
/// holds only what is solid.
class Dynamics {
public:
    Dynamics();

    btDynamicsWorld& World() { return _world; }
    btDispatcher& Dispatcher() { return _dispatcher; }
    void Step(float seconds);

    /// The collider of an object in this world; `child` tells which, if the object is a body.
    static ColliderMirror& ColliderOf(const btCollisionObject& object, int child);

private:
    struct PairFilter : btOverlapFilterCallback {
        bool needBroadphaseCollision(btBroadphaseProxy* a, btBroadphaseProxy* b) const override;
    };

    struct SteppedWorld : btDiscreteDynamicsWorld {
        using btDiscreteDynamicsWorld::btDiscreteDynamicsWorld;

        /// `BodyMirror` works out the velocity of kinematic bodies, since it knows a teleport from a move.
        void saveKinematicState(btScalar) override {}
    };

    btDefaultCollisionConfiguration _configuration;
    btCollisionDispatcher _dispatcher{&_configuration};
    PairFilter _filter;
    btDbvtBroadphase _broadphase;
    btSequentialImpulseConstraintSolver _solver;
    SteppedWorld _world{&_dispatcher, &_broadphase, &_solver, &_configuration};
};

}  // namespace engine
