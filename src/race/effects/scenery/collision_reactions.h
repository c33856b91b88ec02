#pragma once

#include <string_view>
#include <vector>

#include "common/geometry/directional_point.h"
#include "engine/core/asset.h"
#include "engine/physics/collision.h"
#include "engine/physics/rigidbody.h"
#include "race/layer.h"

namespace race {

/// What a hit does to a rigid body. `Duration` says how long the last one is meant to last.
class CollisionReaction : public Asset {
public:
    DESCRIBED(CollisionReaction);

    /// `roadCenter` is the point of the centre line nearest to the body.
    virtual void CollisionReact(Rigidbody& rb, const Collision& other, const DirectionalPoint& roadCenter) = 0;
    float Duration() const { return _duration; }

protected:
    /// Sets the duration, and gives the body's speed as a share of `fullSpeed`, up to 1.
    float MeasureImpact(const Rigidbody& rb, float fullSpeed);

    float _minDuration = 0.3f;
    float _maxDuration = 3;
    float _duration = 1;
};

/// A reaction whose force grows with the body's speed.
class ForceReaction : public CollisionReaction {
public:
    DESCRIBED(ForceReaction);

protected:
    float ForceFor(const Rigidbody& rb) {
        return _intensity * Math::Lerp(_minForce, _maxForce, MeasureImpact(rb, _maxSpeed));
    }

private:
    float _intensity = 10;
    float _minForce = 1;
    float _maxForce = 10;
    float _maxSpeed = 100;
};

/// Along the contact's normal.
class PushBack : public ForceReaction {
public:
    DESCRIBED(PushBack);
    void CollisionReact(Rigidbody& rb, const Collision& other, const DirectionalPoint&) override;
};

/// Presses the point of contact down.
class LiftUpTail : public ForceReaction {
public:
    DESCRIBED(LiftUpTail);
    void CollisionReact(Rigidbody& rb, const Collision& other, const DirectionalPoint&) override;
};

/// Spins the body towards the side that was hit, and presses it to the road.
class RotateYAxisWithPersistenceVelocity : public ForceReaction {
public:
    DESCRIBED(RotateYAxisWithPersistenceVelocity);
    void CollisionReact(Rigidbody& rb, const Collision& other, const DirectionalPoint&) override;

private:
    bool _sameDirection = true;
    float _downForce = 1000;
};

/// Sends the body a distance towards the centre line.
class PushBackByDistance : public CollisionReaction {
public:
    DESCRIBED(PushBackByDistance);
    void CollisionReact(Rigidbody& rb, const Collision&, const DirectionalPoint& roadCenter) override;

private:
    float _compareValue = 100;  ///< The speed at which it takes longest.
    float _distance = 10;
};

class RotateByDegree : public CollisionReaction {
public:
    DESCRIBED(RotateByDegree);
    void CollisionReact(Rigidbody& rb, const Collision&, const DirectionalPoint&) override;

private:
    float _degree = 360;
    float _spinDuration = 1;
};

/// Several in order. Its duration is the longest that any has ever had.
class CombineReaction : public CollisionReaction {
public:
    DESCRIBED(CombineReaction);
    void CollisionReact(Rigidbody& rb, const Collision& other, const DirectionalPoint& roadCenter) override;

private:
    std::vector<Weak<CollisionReaction>> _reactions;
};

namespace CollisionDataSetter {

/// For developers: writes a car configuration that holds only the default collision tuning, as JSON.
void SetCollisionData(std::string_view path);

}  // namespace CollisionDataSetter

}  // namespace race
