/*
 * Plays a drop as a timed routine that lasts the inverse of the speed and starts each effect at a
 * fixed share of it. DonePuddle tells PlayWaterVFX when that routine may be replaced.
 */
#include "spare/race/model/water_drop.h"

#include "engine/core/describe.h"
#include "engine/tasks/wait.h"

namespace race {

DESCRIBE(PlayVFXWaterDrop, FIELD(vfxWaterDrop), FIELD(speedWaterDrop), FIELD(playVfxWaterDrop), FIELD(watersPlashStart),
         FIELD(waterSplashEnd), FIELD(waterPuddle), FIELD(loopVFX), METHOD(PlayWaterVFX), METHOD(SetSpeedWaterDrop));

void PlayVFXWaterDrop::PlayWaterVFX() {
    if (speedWaterDrop <= 0 || (_fall && !DonePuddle)) return;

    if (loopVFX) StartRoutine(PlayAgain());
    // The old routine may still be in its last quarter, and would hide the new drop when it ended.
    _fall.Stop();
    _fall = StartRoutine(Fall(1 / speedWaterDrop));
}

Routine PlayVFXWaterDrop::Fall(float seconds) {
    constexpr float splashShare = 0.7f, puddleShare = 0.75f;
    DonePuddle = false;
    playVfxWaterDrop.Raise();
    watersPlashStart->Play();
    vfxWaterDrop->SetActive(true);
    // At speed 2 a drop lasts 0.5 s: the splash comes at 0.35 s and the puddle at 0.375 s.
    co_await WaitSeconds(splashShare * seconds);
    waterSplashEnd->Play();
    co_await WaitSeconds((puddleShare - splashShare) * seconds);
    waterPuddle->Play();
    DonePuddle = true;
    co_await WaitSeconds((1 - puddleShare) * seconds);
    vfxWaterDrop->SetActive(false);
}

Routine PlayVFXWaterDrop::PlayAgain() {
    constexpr float loopSeconds = 4;
    co_await WaitSeconds(loopSeconds);
    PlayWaterVFX();
}

}  // namespace race
