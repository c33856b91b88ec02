#pragma once

#include <vector>

#include "common/components/singleton.h"
#include "engine/audio/audio_source.h"
#include "engine/core/shared.h"
#include "engine/math/vector.h"
#include "race/audio/audio_strategies.h"

namespace race {

class BaseCarController;

/// Pauses and resumes the sounds of the race's scenes. Music and button clicks are not theirs, and go on.
class AudioManager : public GameSingleton<AudioManager> {
public:
    DESCRIBED(AudioManager);

    /// The sources on the object tagged "AudioUnPause" keep playing.
    void SetActiveAllSound(bool isActive);
    void SetActiveCarSound(bool isActive);

    /// For each car that enters the race.
    void SetUpCar(Weak<BaseCarController> car, bool isPlayerCar);

private:
    void WhenEnabled() override;
    Routine FindCarSounds();

    Shared<AudioStrategy> _operation;  ///< That of the race's game mode.
    std::vector<Weak<CarAudioController>> _listAudioController;
};

/// `AudioManager::SetActiveAllSound`, where there is a manager.
void SetRaceSoundsActive(bool isActive);

/// Plays the sounds of things on the track that a car touches.
class GamePlaySoundManager : public GameSingleton<GamePlaySoundManager> {
public:
    DESCRIBED(GamePlaySoundManager);

    void PlayOneShotFx(Weak<AudioClip> clip, Vector3 position, bool isSound3D);

private:
    Routine ReleaseAfter(Weak<AudioSource> source, float seconds);

    Weak<AudioSource> _sourceTemplate;
    std::vector<Weak<AudioSource>> _audioSourcePool;  ///< The free ones.
};

}  // namespace race
