/*
 * Sets the gains of a `CameraNoise` and counts game time down until it zeroes them again; a new
 * shake replaces the running one, its remaining time included.
 */
#include "race/camera/motion/camera_shake.h"

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/core/log.h"
#include "race/layer.h"

namespace race {

DESCRIBE(CameraShake, FIELD(_shakeIntensty), FIELD(_frequency), FIELD(_shakeTime), METHOD(StopShake));

void CameraShake::Shake(float time, float intensty, float frequency) {
    if (!_cbmp) return;

    _cbmp->AmplitudeGain = intensty;
    _cbmp->FrequencyGain = frequency;
    _timer = time;
}

void CameraShake::WhenStarted() {
    _cbmp = Find<CameraNoise>();
    if (!_cbmp) Log::Error("Camera shake set up sai");
    StopShake();
}

void CameraShake::EachFrame() {
    // `StopShake` leaves the timer at -1, so an idle component returns here.
    if (_timer <= 0) return;

    _timer -= Time::Delta();
    if (_timer <= 0) StopShake();
}

}  // namespace race
