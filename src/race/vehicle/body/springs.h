#pragma once

#include "engine/physics/physics.h"
#include "race/vehicle/body/virtual_body.h"

namespace race {

class BaseCarController;

/// The suspension of one wheel: while it touches, it pushes the body up at the contact. Each wheel has its own copy.
class BaseSpring : public Asset {
public:
    DESCRIBED(BaseSpring);

    virtual void Init(Weak<Transform> wheel);
    void Tick(float deltaTime);
    float RestingTravel() const { return _radius + _suspensionDistance - 0.1f; }

    // Effects lengthen the travel within which the wheel counts as touching, and so lift the car.
    virtual void SetMaxDistance(float distance);
    void ResetMaxDistance() { BaseSpring::SetMaxDistance(RestingTravel()); }
    virtual void SetOffset(float /*offset*/) {}

    // As of the last tick.
    bool OnGround = false;
    float Displacement = 0;
    Vector3 HitPoint;

protected:
    /// Sets the three values above.
    virtual void GatherData() = 0;

    Weak<Transform> _transform;
    Weak<BaseCarController> _controller;
    float _maxDistance = 0;

private:
    float _suspensionDistance = 0.3f;  ///< Metres that the wheel can travel.
    float _radius = 0.5f;              ///< Of the wheel, in metres.
    float _spring = 16.35f;            ///< m/s² for each metre of displacement, whatever the body's mass.
    float _damper = 2;                 ///< m/s² for each m/s at which the spring is pressed, from 0.
    Weak<VirtualBody> _body;
    float _previousDisplacement = 0;
};

/// Finds the road with a ray, which `WheelRaycastBatcher` casts.
class RaycastSpring : public BaseSpring {
public:
    DESCRIBED(RaycastSpring);

    void Init(Weak<Transform> wheel) override;
    void SetMaxDistance(float distance) override {
        BaseSpring::SetMaxDistance(_isFrontWheel ? distance : distance + _offset);
    }
    void SetOffset(float offset) override { _offset = offset; }
    void CastRay(float length);

    RayHit Hit;  ///< Of distance 0 when nothing was hit.

private:
    void GatherData() override;
    /// For a flying car: looks much further down, and past what is not solid road.
    void CheckGround();
    Ray Down() const { return {_transform->Position(), -_transform->Up()}; }

    bool _isFrontWheel = false;  ///< A capital F in the wheel's name says so.
    float _offset = 0.5f;
    std::vector<RayHit> _hits;
};

/// Rides on the flat ribbon through the centre line, whatever the scenery is.
class NonRaycastSpring : public BaseSpring {
public:
    DESCRIBED(NonRaycastSpring);

private:
    void GatherData() override;
};

namespace SpringFactory {

enum class Mode { Raycast, NonRaycast };
Weak<BaseSpring> CreateSpring(Mode mode);

}  // namespace SpringFactory

}  // namespace race
