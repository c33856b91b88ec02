/*
 * Picks the virtual camera to show by its priority, aims such cameras at a target, and keeps a
 * second real camera aligned with the main one. Aiming and showing are separate: Watch and
 * SetTargetVC prepare a camera, and ChangeToVC then brings it forward. The second camera is
 * switched by broker events but follows the main pose in every frame.
 */
#include "race/tutorial/tutorial_cameras.h"

#include "common/events/static_event_broker.h"
#include "engine/cameras/camera_follow.h"
#include "engine/cameras/virtual_camera.h"
#include "engine/core/describe.h"
#include "engine/scene/transform.h"
#include "race/basics/listening.h"
#include "race/camera/camera_priorities.h"
#include "race/camera/motion/camera_shake.h"

namespace race {

DESCRIBE_ENUM(VirtualCameraName, Start, Main, PreviousTarget, BehindTarget, OilTarget, ComprehensiveGroup,
              BotLaucherRocket, Rockets, RocketExplosion, Comprehensive, BotTarget);
DESCRIBE_ENUM(TargetVCDirection, Left, Right);
DESCRIBE(TutorialCameraController, FIELD(_virtualCamera), FIELD(_folowOffsets), FIELD(_trackedOffsets),
         FIELD(_rocketExplosionShakeMain), FIELD(_rocketExplosionShake2));
DESCRIBE(CameraRawTutorial, FIELD(_mainCamera), FIELD(_thisCamera));

void TutorialCameraController::Init(Weak<Transform> playerTrans) {
    Watch(VirtualCameraName::Start, playerTrans);
    ChangeToVC(VirtualCameraName::Start);
}

// Gives the named camera the driving priority and the others 0, so one call both shows a camera
// and retires the last. Empty entries are skipped.
void TutorialCameraController::ChangeToVC(VirtualCameraName vcName) {
    for (const auto& [name, camera] : _virtualCamera) {
        if (camera) camera->SetPriority(name == vcName ? CameraPriority::Driving : 0);
    }
}

void TutorialCameraController::SetTargetVC(Weak<Transform> target, VirtualCameraName nameVC,
                                           TargetVCDirection direction) {
    // Both offsets depend on the camera and the side, so they are set anew at each call.
    const auto camera = Watch(nameVC, target);
    const Vector3 offset = _folowOffsets[nameVC][direction];
    camera->Find<CameraFollow>()->Offset = offset;
    camera->LookAtOffset = _trackedOffsets[nameVC][direction];

    // Puts the camera at once where its follow offset leads. For an unrotated, unscaled target at
    // (10, 0, 0) and an offset of (2, 1, -4), the place is (12, 1, -4) and the view points along
    // (-2, -1, 4). A zero offset would leave no direction to look in.
    const Vector3 place = target->TransformPoint(offset);
    camera->GetTransform()->SetPositionAndRotation(place, LookRotation(target->Position() - place));
}

void TutorialCameraController::RocketExplosionShake() {
    _rocketExplosionShakeMain->Shake();
}

void TutorialCameraController::RockFallShake() {
    // Far longer than the rock fall needs, so that in practice RockFallStopShake sets the length.
    constexpr float Seconds = 1000;
    constexpr float Intensity = 1.5f;
    constexpr float Frequency = 2;
    for (const auto& shake : {_rocketExplosionShakeMain, _rocketExplosionShake2})
        shake->Shake(Seconds, Intensity, Frequency);
}

void TutorialCameraController::RockFallStopShake() {
    _rocketExplosionShakeMain->StopShake();
    _rocketExplosionShake2->StopShake();
}

// The name must have a camera assigned, because it is used without a check.
Weak<VirtualCamera> TutorialCameraController::Watch(VirtualCameraName name, Weak<Transform> target) {
    const Weak<VirtualCamera> camera = _virtualCamera[name];
    camera->Follow = camera->LookAt = target;
    return camera;
}

void CameraRawTutorial::Listen(bool isListening) {
    const Listening listen(this, isListening);
    listen(Broker().ActiveCameraRaw, &CameraRawTutorial::Activate);
    listen(Broker().DeativeCameraRaw, &CameraRawTutorial::Deactivate);
}

void CameraRawTutorial::Activate(LayerMask layers) {
    // The mask comes first, so that the camera never draws with the layers of an earlier prompt.
    _thisCamera->CullingMask = layers;
    _thisCamera->SetEnabled(true);
}

void CameraRawTutorial::LateInFrame() {
    if (!_mainCamera) return;

    // The pose is copied even while this camera is off, so it is already in place when a prompt
    // turns it on. The field of view matters only for drawing.
    const auto pose = _mainCamera->GetTransform();
    GetTransform()->SetPositionAndRotation(pose->Position(), pose->Rotation());
    if (_thisCamera->IsEnabled()) _thisCamera->FieldOfView = _mainCamera->FieldOfView;
}

}  // namespace race
