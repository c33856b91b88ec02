/*
 * Changes the camera's field of view for blinks, speed zooms and skills of the player's car. While
 * enabled, the manager hears `OnSpeedZoom`; once `ListenToPlayerCar` has found the car, it hears
 * that car's events as well. Skills and speed zooms have a start and an end that add and remove
 * their zoom, whereas a blink has only a start and is ended by a delay. `CameraFovAttachment`
 * borrows the nitro zoom for a set time.
 */
#include "race/camera/camera_fov_manager.h"

#include "common/time/delays.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "race/camera/racer_camera.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"

namespace race {

DESCRIBE(BlinkConfig, FIELD(DelayTimeBlinkIn), FIELD(BlinkDistance));
DESCRIBE(CameraFovManager, FIELD(_cam), FIELD(blinkConfig).Optional());
DESCRIBE(CameraFovAttachment, FIELD(_duration));

namespace {

constexpr float BlinkZoomSeconds = 0.1f;
constexpr float UsualTimeBlinkIn = 0.3f;
constexpr float BlinkSettleSeconds = 1.5f;
constexpr float TurnRateInBlink = 40;
constexpr float TurnRateAfterBlink = 3;

}  // namespace

void CameraFovManager::AddBlinkCameraFov() {
    _formats.AddBlinkZoomOut();
    _cam->SetCameraMotionSpeed(TurnRateInBlink);
}

void CameraFovManager::RemoveBlinkCameraFov() {
    _formats.RemoveBlinkZoomOut();
    // The zoom ends at once, but the camera keeps its quick motion for a while to catch up. A
    // blink of 0.1 seconds therefore has the higher speed for about 1.6 seconds.
    Helper::Delay(this, BlinkSettleSeconds, [camera = _cam] { camera->SetCameraMotionSpeed(TurnRateAfterBlink); });
}

void CameraFovManager::HandleBlinkChangeCameraFOV() {
    ZoomForBlink(BlinkZoomSeconds);
}

float CameraFovManager::GetTimeBlinkIn() const {
    return blinkConfig ? blinkConfig->DelayTimeBlinkIn : UsualTimeBlinkIn;
}

void CameraFovManager::ZoomForBlink(float seconds) {
    AddBlinkCameraFov();
    Helper::Delay(this, seconds, Bind(this, &CameraFovManager::RemoveBlinkCameraFov));
}

void CameraFovManager::WhenEnabled() {
    Global<VehicleSlots>().OnSpeedZoom += Bind(this, &CameraFovManager::ZoomForSpeed);
}

void CameraFovManager::WhenDisabled() {
    Global<VehicleSlots>().OnSpeedZoom -= Bind(this, &CameraFovManager::ZoomForSpeed);
    // Without a controller the car was not found yet, and there are no handlers to take off.
    if (_controller) SetListening(false);
}

void CameraFovManager::ZoomForSpeed(SpeedZoom cause, bool begins) {
    // Any cause other than nitro is treated as a booster.
    if (cause == SpeedZoom::Nitro) return begins ? AddNitroCameraFov() : RemoveNitroCameraFov();
    begins ? AddBoosterCamFov() : RemoveBoosterCameraFov();
}

Routine CameraFovManager::ListenToPlayerCar() {
    while (!Player::CurrentCar()) co_await NextFrame();
    // Kept so that disabling takes the handlers off this same car, even if the current car has
    // changed by then.
    _controller = Player::CurrentCar();
    SetListening(true);
}

// Adding and removing share one list, so the two cannot drift apart. Removal relies on a new
// `Bind` of the same object and method matching the one that was added.
void CameraFovManager::SetListening(bool listens) {
    const auto set = [&](Event<>& event, void (CameraFovManager::*handler)()) {
        listens ? event.Add(Bind(this, handler)) : event.Remove(Bind(this, handler));
    };
    set(_controller->OnStartBlink, &CameraFovManager::HandleBlinkChangeCameraFOV);
    set(_controller->OnPlayerStartThunderBoltSkill, &CameraFovManager::AddThunderBoltCameraFov);
    set(_controller->OnPlayerEndThunderBoltSkill, &CameraFovManager::RemoveThunderBoltCameraFov);
    set(_controller->OnPlayerStartFictionSkill, &CameraFovManager::AddFictionCameraFov);
    set(_controller->OnPlayerEndFictionSkill, &CameraFovManager::RemoveFictionCameraFov);
}

void CameraFovAttachment::WhenEnabled() {
    _timer = _duration;
    if (const auto manager = CameraFovManager::Instance()) manager->AddNitroCameraFov();
}

void CameraFovAttachment::WhenDisabled() {
    // The zoom is taken off here and not where the timer runs out, so it also goes when the
    // attachment is disabled early.
    if (const auto manager = CameraFovManager::Instance()) manager->RemoveNitroCameraFov();
}

void CameraFovAttachment::EachFrame() {
    // Tested before the time is taken off, so it detaches on the frame after the timer runs out,
    // or on the first one if `_duration` is 0.
    if (_timer <= 0) return Detach();
    _timer -= Time::Delta();
}

}  // namespace race
