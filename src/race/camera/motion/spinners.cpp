/*
 * Turns a transform each frame by a speed times the frame's length: a chosen target for the
 * windmill, its own object for the finish camera's pivot.
 */
#include "race/camera/motion/spinners.h"

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/math/rotation.h"

namespace race {

DESCRIBE_ENUM(WindmillRotate::Direction, Clockwise, CounterClockwise);
DESCRIBE(WindmillRotate, FIELD(Target).Optional(), FIELD(Space), FIELD(RotateSpeed), FIELD(_direction));
DESCRIBE(FinishRotateCamera, FIELD(Space), FIELD(_speed), METHOD(SetRotateSpeed));

void SpinForOneFrame(Transform& transform, Vector3 speed, MoveSpace space) {
    if (space == MoveSpace::Self) return transform.Rotate(speed * Time::Delta());
    // Multiplying on the left turns about the world's axes. Normalising keeps rounding errors from
    // building up over many frames.
    transform.SetRotation(Normalized(Euler(speed * Time::Delta()) * transform.Rotation()));
}

void WindmillRotate::EachFrame() {
    if (Target) SpinForOneFrame(*Target, _direction == Direction::Clockwise ? -RotateSpeed : RotateSpeed, Space);
}

void FinishRotateCamera::EachFrame() {
    SpinForOneFrame(*GetTransform(), Vector3(0, _speed, 0), Space);
}

}  // namespace race
