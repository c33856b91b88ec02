#pragma once

#include "common/loops/game_loop.h"
#include "engine/math/curve.h"
#include "engine/scene/transform.h"
#include "race/layer.h"

namespace race {

/// A ball that swings across the track without end. Its pose follows from the game time alone.
class WreckingBallControl : public Component, public INode {
public:
    DESCRIBED(WreckingBallControl);

    void Process(float dt) override;

private:
    void WhenCreated() override;
    void OscillateWithCurve(float maxPendulumAngle, float maxCabinAngle);

    Weak<Transform> _pendulum;      ///< The arm; it turns about its z.
    Weak<Transform> _cabin;         ///< The ball; it turns about its y.
    Weak<Transform> _pendulumRoot;  ///< The pivot, which is kept facing along the track.
    float _speed = 1;               ///< Radians of phase a second.
    float _maxPedulumAngle = 45;
    float _maxCabinAngle = 45;
    float _pendulumDelay = 0.1f;                         ///< Seconds by which the ball's turn lags.
    Curve _rotationCurve = Curve::Linear(-1, -1, 1, 1);  ///< From the sine of the phase to the share of the swing.

    Vector3 _tangent;
    float ReverseCabinValue = 1;
};

}  // namespace race
