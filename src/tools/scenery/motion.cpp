/*
 * Holds aids for watching and filming movement: a text readout of a body's speeds, a trail and a
 * chasing camera. The readout samples in the physics step and writes its text each frame, so the
 * text can repeat a sample.
 */
#include "tools/scenery/motion.h"

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/math/rotation.h"

namespace tools {

DESCRIBE(RigidbodyDebugger, FIELD(_rb), FIELD(_label));
DESCRIBE(MovementDebugger, FIELD(Color), FIELD(Duration), FIELD(_line));
DESCRIBE(CinematicCamera, FIELD(Target), FIELD(PositionOffset), FIELD(LookAtOffset), FIELD(SmoothParam));

void RigidbodyDebugger::EachPhysicsStep() {
    const auto body = GetTransform();
    // Projects the velocity on a unit axis: (3, 0, 4) along (0, 0, 1) gives (0, 0, 4). _velocity
    // must therefore be read first.
    const auto along = [this](Vector3 axis) { return axis * Dot(_velocity, axis); };
    _velocity = _rb->Velocity();
    _forwardVelocity = along(body->Forward());
    _sidewaysVelocity = along(body->Right());
    _angularVelocity = _rb->AngularVelocity();
}

void RigidbodyDebugger::EachFrame() {
    _label->SetText(fmt::format("Speed: {:.1f}\nForward: {:.1f}\nSideways: {:.1f}\nAngular: {:.1f}", Length(_velocity),
                                Length(_forwardVelocity), Length(_sidewaysVelocity), Length(_angularVelocity)));
}

void MovementDebugger::WhenStarted() {
    _line->Tint = Gradient(Color, Color);
    _line->Lifetime = Duration;
}

void CinematicCamera::LateInFrame() {
    const auto self = GetTransform();
    const Vector3 position = Target->TransformPoint(PositionOffset);
    const Quaternion view = LookRotation(Target->TransformPoint(LookAtOffset) - position);
    // The position follows at once and only the turn is smoothed: 5 * 0.02 s covers a tenth of the
    // remaining angle.
    self->SetPositionAndRotation(position, Slerp(self->Rotation(), view, SmoothParam * Time::Delta()));
}

}  // namespace tools
