#include "race/camera/motion/spinners.h"

#include "common/loops/discrete_updater.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/math/rotation.h"
#include "engine/render/camera.h"

namespace race {

DESCRIBE(Rotate, FIELD(_transform).Optional(), FIELD(_rotateSpeed));
DESCRIBE_ENUM(WindmillRotate::Direction, Clockwise, CounterClockwise);
DESCRIBE(WindmillRotate, FIELD(Target).Optional(), FIELD(Space), FIELD(RotateSpeed), FIELD(_direction));
DESCRIBE(FinishRotateCamera, FIELD(Space), FIELD(_speed), METHOD(SetRotateSpeed));
DESCRIBE(Billboard, FIELD(_useWithShader));

namespace {

void SpinForOneFrame(Transform& transform, Vector3 speed, MoveSpace space) {
    if (space == MoveSpace::Self) return transform.Rotate(speed * Time::Delta());
    transform.SetRotation(Normalized(Euler(speed * Time::Delta()) * transform.Rotation()));
}

}  // namespace

void Rotate::EachFrame() {
    SpinForOneFrame(_transform ? *_transform : *GetTransform(), _rotateSpeed, MoveSpace::Self);
}

void WindmillRotate::EachFrame() {
    if (Target) SpinForOneFrame(*Target, _direction == Direction::Clockwise ? -RotateSpeed : RotateSpeed, Space);
}

void FinishRotateCamera::EachFrame() {
    SpinForOneFrame(*GetTransform(), Vector3(0, _speed, 0), Space);
}

void Billboard::Process(float) {
    if (!_camera) _camera = Camera::Main();

    Transform& pose = *GetTransform();
    if (_useWithShader) {
        pose.SetRotation(NoRotation);
    } else if (_camera) {
        pose.SetForward(Normalized(_camera->GetTransform()->Position() - pose.Position()));
    }
}

void Billboard::WhenCreated() {
    _camera = Camera::Main();
    if (!_camera) SetEnabled(false);
}

void Billboard::WhenEnabled() {
    DiscreteUpdater::AddEven(this);
}

void Billboard::WhenDisabled() {
    DiscreteUpdater::RemoveEven(this);
}

}  // namespace race
