/*
 * Shakes the live camera when the player's car touches the object. Interact raises the car's
 * OnShakeCam event, to which ListenTo has bound StartShake, and ShakeAlongCurve drives the
 * amplitude of the camera's noise.
 */
#include "spare/race/camera/motion/camera_shake_reactor.h"

#include "engine/cameras/camera_brain.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"

namespace race {

DESCRIBE(CameraShakeReactor, FIELD(_power), FIELD(_frequency), FIELD(_duration), FIELD(_shakeCurve));

namespace {

constexpr float ReactorShakeSeconds = 1;

}  // namespace

void CameraShakeReactor::Interact(Weak<BaseCarController> vehicle) {
    if (_isShaking || !vehicle->IsPlayerCar) return;

    _isShaking = true;
    // Has to come before the event is raised, or this first contact would reach no handler here.
    if (!_car) ListenTo(vehicle);  // A track is loaded before its cars.
    vehicle->OnShakeCam.Raise();
}

void CameraShakeReactor::WhenStarted() {
    const auto brain = CameraBrain::Active();
    const auto camera = brain ? brain->LiveCamera() : nullptr;
    if (!camera) return;

    _noise = camera->GetObject()->FindOrAdd<CameraNoise>();
    // Keeps the camera still until a shake raises the amplitude.
    _noise->AmplitudeGain = 0;
    _noise->FrequencyGain = _frequency;
}

void CameraShakeReactor::WhenEnabled() {
    ListenTo(Player::CurrentCar());
}

void CameraShakeReactor::WhenDisabled() {
    ListenTo(nullptr);
}

void CameraShakeReactor::ListenTo(Weak<BaseCarController> car) {
    // Leaving the old car first keeps the handler on one car at most; passing null only
    // unsubscribes.
    if (_car) _car->OnShakeCam -= Bind(this, &CameraShakeReactor::StartShake);
    _car = car;
    if (_car) _car->OnShakeCam += Bind(this, &CameraShakeReactor::StartShake);
}

Routine CameraShakeReactor::ShakeAlongCurve() {
    // The loop's length is fixed, and _duration only stretches the curve: at 2, just its first
    // half is played. The noise is checked again after each wait because its camera may have gone.
    for (float time = 0; time < ReactorShakeSeconds && _noise; time += Time::Delta()) {
        _noise->AmplitudeGain = _shakeCurve.Evaluate(time / _duration) * _power;
        co_await NextFrame();
    }
    if (_noise) _noise->AmplitudeGain = 0;
}

}  // namespace race
