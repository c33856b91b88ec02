/*
 * Spins one kind of object at a set speed each frame, and keeps another facing the main camera or
 * unturned, as long as it is enabled and registered with the updater.
 */
#include "spare/race/camera/motion/turners.h"

#include "common/loops/discrete_updater.h"
#include "engine/core/describe.h"
#include "engine/math/rotation.h"
#include "engine/render/camera.h"

namespace race {

DESCRIBE(Rotate, FIELD(_transform).Optional(), FIELD(_rotateSpeed));
DESCRIBE(Billboard, FIELD(_useWithShader));

void Rotate::EachFrame() {
    SpinForOneFrame(_transform ? *_transform : *GetTransform(), _rotateSpeed, MoveSpace::Self);
}

void Billboard::Process(float) {
    // WhenCreated disables the component if there is no camera, so this serves to find another
    // after the first is gone.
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
