/*
 * Contact callbacks only note whether the wall is touched, and the game loop's step turns that
 * into one random knock, then a loop, until contact or the race state ends.
 */
#include "race/audio/hit_boundary_audio_controller.h"

#include "engine/core/describe.h"
#include "engine/math/random.h"
#include "engine/physics/collision.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

DESCRIBE(HitBoundaryAudioController, FIELD(_controller), FIELD(_hitAudioSource), FIELD(_audio1), FIELD(_audio2),
         FIELD(_audioLoop), FIELD(wallLayer));

void HitBoundaryAudioController::WhenEnabled() {
    _isHittingBoundary = _isPlayingLoopAudio = false;
    GameLoop::Add(this);
}

void HitBoundaryAudioController::NoteContact(const Collision& collision, bool isTouching) {
    // Contacts with other layers leave the flag alone.
    if (collision.Other->GetObject()->Layer() == wallLayer) _isHittingBoundary = isTouching;
}

void HitBoundaryAudioController::Process(float) {
    if (_controller->CurrentState != RacerState::Race || !_isHittingBoundary) {
        if (std::exchange(_isPlayingLoopAudio, false)) _hitAudioSource->Stop();
        return;
    }

    const bool hasKnocked = std::exchange(_isPlayingLoopAudio, true);
    // The first step of a contact plays a knock. Later steps return here until it has ended, then
    // start the loop, which keeps them returning.
    if (hasKnocked && _hitAudioSource->IsPlaying()) return;

    _hitAudioSource->SetClip(hasKnocked ? _audioLoop : Random::Range(0, 2) == 0 ? _audio1 : _audio2);
    _hitAudioSource->SetLooping(hasKnocked);
    _hitAudioSource->Play();
}

}  // namespace race
