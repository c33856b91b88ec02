/*
 * Runs the breaking of the ice as routines that Play starts together, each with its own delay, so
 * none waits for another. Play shows the whole ice, and Break swaps it for the broken after two
 * seconds or when called sooner. The flag canBreak lets only one Break through for each enabling.
 */
#include "spare/race/track/trackside/ice_piece.h"

#include "engine/core/describe.h"
#include "engine/effects/particle_system.h"

namespace race {
namespace {

// Seconds from the first shake.
constexpr float SecondShakeTime = 0.4f;
constexpr float SnowSprayTime = 0.89f;
constexpr float RoadBreakTime = 0.9f;
constexpr float IceBreakTime = 2;

}  // namespace

DESCRIBE(VFX_IcePiece, FIELD(VFX_IceShake), FIELD(VFX_TuyetToeLen), FIELD(VFX_RoadBreak), FIELD(iceDeffault),
         FIELD(iceCell), FIELD(OnPlay), FIELD(OnPlayIceCell), FIELD(canBreak), METHOD(Play), METHOD(Break));

void VFX_IcePiece::WhenEnabled() {
    Play();
    // BreakLater waits before it calls Break, so it finds this set.
    canBreak = true;
}

void VFX_IcePiece::Play() {
    OnPlay.Raise();
    iceDeffault->SetActive(true);
    iceCell->SetActive(false);
    VFX_IceShake->Play();
    StartRoutine(PlayLater(VFX_IceShake, SecondShakeTime));
    StartRoutine(PlayLater(VFX_TuyetToeLen, SnowSprayTime));
    StartRoutine(PlayLater(VFX_RoadBreak, RoadBreakTime));
    StartRoutine(BreakLater());
}

void VFX_IcePiece::Break() {
    // After a call at 1 s, the timed one at 2 s stops here and raises no second event.
    if (!canBreak) return;

    OnPlayIceCell.Raise();
    canBreak = false;
    iceDeffault->SetActive(false);
    iceCell->SetActive(true);
}

Routine VFX_IcePiece::PlayLater(Weak<ParticleSystem> effect, float seconds) {
    co_await WaitSeconds(seconds);
    effect->Play();
}

Routine VFX_IcePiece::BreakLater() {
    co_await WaitSeconds(IceBreakTime);
    Break();
}

}  // namespace race
