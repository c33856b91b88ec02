#pragma once

#include "common/loops/game_loop.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

/// Lets a car that is high above the track pass through the road's layer, and softens its landing.
class CarFly : public Component, public INode {
public:
    DESCRIBED(CarFly);

    /// The body that the car's boxes are made for. A monster truck's are scaled to its own.
    static constexpr Vector3 DefaultMeshSize{1.82f, 1.16f, 4.56f};

    void Process(float dt) override;

private:
    void WhenCreated() override;
    void WhenEnabled() override { GameLoop::Add(this); }
    void WhenDisabled() override { GameLoop::Remove(this); }

    void CheckFlying();
    void CheckHovering();
    void HoverOnGround();
    void ExcludeGround(bool exclude);
    bool HasGroundWithin(float distance) const;

    Weak<BaseCarController> _carController;
    std::vector<Weak<Collider>> _colliders;
    Weak<Transform> _pusher;
    bool _excludeGround = false;
    bool _isHovering = false;
    bool _isHoveringOnContainer = false;  ///< It has landed on something above the track.
};

/// Turns a car during a long jump, so that it lands a little nose down.
class FlySupporter : public Attachment {
public:
    DESCRIBED(FlySupporter);

    /// Seconds until the point at `offset` in the car's own space meets the road; at most `_maxPredictTime`.
    float PredictLanding(Vector3 offset = {}) const;

private:
    void WhenEnabled() override;
    void EachFrame() override;
    void WhenDisabled() override { Land(); }
    void TakeOff();
    void Land();

    float _timeInterval = 0.5f;
    float _maxPredictTime = 6;
    Weak<Rigidbody> _rb;
    float _cachedAngularDrag = 0;
    bool _onGround = false;
    bool _isFlying = false;
};

}  // namespace race
