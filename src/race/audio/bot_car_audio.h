#pragma once

#include "engine/audio/audio_source.h"
#include "race/layer.h"

namespace race {

/// The sounds of a traffic car or truck. Each clip is optional.
class BotCarAudio : public Component {
public:
    DESCRIBED(BotCarAudio);

    // These loop until `StopSound`, or until they are out of earshot.
    void PlaySmallCarMoveSound() { Loop(_smallCarMoveAudio); }
    void PlayBigCarMoveSound() { Loop(_bigCarMoveAudio); }
    void PlayCarTurnSignalSoundLoop() { Loop(_carTurnSignalAudio); }
    void StopSound();

    void PlayCarTurnSignalSound() { PlayOnce(_carTurnSignalAudio); }
    void PlayTruckSkiddingSound() { PlayOnce(_truckSkiddingAudio); }
    void PlayTruckExplosionSound() { PlayOnce(_truckExplosionAudio); }
    void PlayWoodDropSound() { PlayOnce(_woodDropAudio); }

private:
    void Loop(Weak<AudioClip> clip);
    void PlayOnce(Weak<AudioClip> clip);

    Weak<AudioClip> _smallCarMoveAudio;
    Weak<AudioClip> _bigCarMoveAudio;
    Weak<AudioClip> _carTurnSignalAudio;
    Weak<AudioClip> _truckSkiddingAudio;
    Weak<AudioClip> _truckExplosionAudio;
    Weak<AudioClip> _woodDropAudio;
    Weak<AudioSource> _audioSource;  ///< The one last borrowed for a loop.
};

}  // namespace race
