#pragma once

#include "engine/effects/trail_renderer.h"
#include "engine/gui/text/text.h"
#include "engine/physics/rigidbody.h"
#include "tools/layer.h"

namespace tools {

/// Reads out how a body moves, as of the last physics step.
class RigidbodyDebugger : public Component {
public:
    DESCRIBED(RigidbodyDebugger);

private:
    void EachPhysicsStep() override;
    void EachFrame() override;

    Weak<Rigidbody> _rb;
    Weak<Text> _label;
    Vector3 _velocity;
    Vector3 _forwardVelocity;
    Vector3 _sidewaysVelocity;
    Vector3 _angularVelocity;
};

/// Draws the way that its object has come.
class MovementDebugger : public Component {
public:
    DESCRIBED(MovementDebugger);

private:
    void WhenStarted() override;

    engine::Color Color = Colors::Yellow;
    float Duration = 1;  ///< Seconds for which it stays.
    Weak<TrailRenderer> _line;
};

/// A camera that chases a target, for recordings. The offsets are in the target's own space.
class CinematicCamera : public Component {
public:
    DESCRIBED(CinematicCamera);

private:
    void LateInFrame() override;

    Weak<Transform> Target;
    Vector3 PositionOffset{0, 10, -20};
    Vector3 LookAtOffset;
    float SmoothParam = 5;
};

}  // namespace tools
