#include "race/model/water_drop.h"

#include "engine/core/describe.h"
#include "engine/tasks/wait.h"

namespace race {

DESCRIBE(PlayVFXWaterDrop, FIELD(_vfxWaterDrop), FIELD(_speedWaterDrop), FIELD(_playVfxWaterDrop),
         FIELD(_watersPlashStart), FIELD(_waterSplashEnd), FIELD(_waterPuddle), FIELD(_loopVFX), METHOD(PlayWaterVFX),
         METHOD(SetSpeedWaterDrop));

void PlayVFXWaterDrop::PlayWaterVFX() {
    if (_speedWaterDrop <= 0 || (_fall && !_hasPuddle)) return;

    if (_loopVFX) StartRoutine(PlayAgain());
    _fall.Stop();
    _fall = StartRoutine(Fall(1 / _speedWaterDrop));
}

Routine PlayVFXWaterDrop::Fall(float seconds) {
    constexpr float splashShare = 0.7f, puddleShare = 0.75f;
    _hasPuddle = false;
    _playVfxWaterDrop.Raise();
    _watersPlashStart->Play();
    _vfxWaterDrop->SetActive(true);
    co_await WaitSeconds(splashShare * seconds);
    _waterSplashEnd->Play();
    co_await WaitSeconds((puddleShare - splashShare) * seconds);
    _waterPuddle->Play();
    _hasPuddle = true;
    co_await WaitSeconds((1 - puddleShare) * seconds);
    _vfxWaterDrop->SetActive(false);
}

Routine PlayVFXWaterDrop::PlayAgain() {
    constexpr float loopSeconds = 4;
    co_await WaitSeconds(loopSeconds);
    PlayWaterVFX();
}

}  // namespace race
