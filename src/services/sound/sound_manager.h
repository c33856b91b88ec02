#pragma once

#include "common/components/singleton.h"
#include "services/sound/sound_define.h"

namespace engine {
class AudioMixer;
class AudioSource;
}  // namespace engine

namespace services {

/// The groups of the mixer. In content, each is `mixer/` and its name; `Sound` is the music.
enum class SoundMixerGroup { SoundFx, Sound, MainSound, SoundFxInGame, SpecialSound };
DESCRIBED_ENUM(SoundMixerGroup);

/// Keeps the mixer at the player's volumes, and plays the music, the interface's sounds and the jingles.
class SoundManager : public MonoSingleton<SoundManager> {
public:
    DESCRIBED(SoundManager);

    // The static ones do nothing without a clip, or without a manager.

    /// Background music replaces the music and loops; anything else plays once.
    static void PlaySound(const SoundDefine& sound);
    /// Stops the music, or else every one-shot.
    static void StopSound(const SoundDefine& sound);
    /// Plays the clips for ever, each once a pass and in random order. The list that is already playing just goes on.
    static void PlayRandomBGM(const List<Weak<AudioClip>>& clips);
    static void PlayRandomBGM(const SoundDefine& sound);

    void PlayOneShotFx(Weak<AudioClip> clip) { PlayOneShot(clip, 1); }
    void PlayOneShot(Weak<AudioClip> clip, float volume);
    /// A jingle. The music drops to `bgmRatio` of its volume meanwhile.
    void PlaySpecialSound(Weak<AudioClip> clip, float bgmRatio);
    void StopSpecialSound();

    // Volumes are from 0 to 1. These change the mixer, not the settings.

    void OnMainSoundChange(float volume);
    void OnSoundChange(float volume);
    void OnSoundFxChange(float volume);
    void ChangeVolumeSpecialBgmSound(float volume);
    void OnEnableShowFxInGame(bool enable);

    /// The pitch follows game time halfway. At 0 the race's effects are muted.
    void SetSpeedAudioGroup(SoundMixerGroup group, float speed);
    /// There is no music while the results are up, nor after them until the next scene brings its own.
    void SetBoolEndGameUI(bool isEndGame);

private:
    void WhenCreated() override;
    void EachFrame() override;

    Routine ApplySettings();
    void SetGain(SoundMixerGroup group, float gain);
    void PlayNextOfPlaylist();
    Routine EndJingleAfter(float seconds, float musicVolume);
    void EndJingle(float musicVolume);

    Weak<AudioMixer> audioMixer;
    Weak<AudioSource> bgMusicSource;
    Weak<AudioSource> fxMusicSource;
    Weak<AudioSource> specialBgmSource;

    bool _isFxPauseBySpeed = false;
    bool _isEndGame = false;
    RoutineHandle _specialSoundStopCountDown;
    List<Weak<AudioClip>> _backGroundMusics;
    List<Weak<AudioClip>> _bgmWaitingList;  ///< What this pass has not played yet.
};

}  // namespace services
