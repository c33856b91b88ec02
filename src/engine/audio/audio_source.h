#pragma once

#include "engine/audio/audio_clip.h"
#include "engine/audio/audio_mixer.h"
#include "engine/scene/component.h"

namespace engine {

/// How a 3D sound fades from full at its minimum distance to silence at its maximum.
enum class RollOff {
    Logarithmic,  ///< Half as loud at twice the distance, and faded out over the last fifth of the range.
    Linear,
};
DESCRIBED_ENUM(RollOff);

/// Plays its own clip, and any number of one-shots over it. Settings also apply to what is already playing. It runs on
/// real time, behaves the same with and without a sound device, plays nothing while it is disabled, and stops when it
/// becomes so.
class AudioSource : public Component {
public:
    DESCRIBED(AudioSource);

    /// Starts the clip from its beginning; one-shots go on. Nothing without a clip.
    void Play();
    /// Never loops. Nothing without a clip.
    void PlayOneShot(Weak<AudioClip> clip, float volumeScale = 1);
    // These three include the one-shots.
    void Stop();
    void Pause();
    void Resume();

    /// Whether the clip or a one-shot is running, heard or not. False while paused.
    bool IsPlaying() const;
    /// Whether all of its sounds have ended, are out of range or have lost their place to more important ones. Never
    /// true in the frame of a play call.
    bool IsVirtual() const;
    /// Seconds into the clip; 0 when that is not playing.
    float Position() const;

    Weak<AudioClip> Clip() const { return _clip; }
    /// Another clip stops the one that is playing.
    void SetClip(Weak<AudioClip> clip);
    bool IsLooping() const { return _loop; }
    void SetLooping(bool loop) { _loop = loop; }
    bool PlaysOnEnable() const { return _playOnEnable; }
    void SetPlayOnEnable(bool play) { _playOnEnable = play; }

    /// From 0 to 1.
    float Volume() const { return _volume; }
    void SetVolume(float volume);
    bool IsMuted() const { return _mute; }
    void SetMuted(bool mute) { _mute = mute; }
    /// 2 is an octave up and twice as fast. At 0 or less the sound stands still, silent.
    float Pitch() const { return _pitch; }
    void SetPitch(float pitch) { _pitch = pitch; }
    Weak<AudioMixerGroup> Output() const { return _output; }
    void SetOutput(Weak<AudioMixerGroup> group) { _output = group; }
    /// By how many semitones of pitch and dB of level each sound that it starts may differ from the clip.
    void SetVariation(float variation) { _variation = variation; }
    /// When too many sounds play, those with the lowest numbers are heard.
    int Priority() const { return _priority; }
    void SetPriority(int priority) { _priority = priority; }

    /// From 0, the same everywhere, to 1, wholly by its place.
    float SpatialBlend() const { return _spatialBlend; }
    void SetSpatialBlend(float blend);
    void SetRollOff(RollOff rollOff) { _rollOff = rollOff; }
    float MinDistance() const { return _minDistance; }
    void SetMinDistance(float metres) { _minDistance = metres; }
    float MaxDistance() const { return _maxDistance; }
    void SetMaxDistance(float metres) { _maxDistance = metres; }
    /// The factor by which a listener that far away hears it, with the blend.
    float GainAtDistance(float metres) const;

private:
    void WhenEnabled() override;
    void WhenDisabled() override { Stop(); }
    void Start(Weak<AudioClip> clip, float volumeScale, bool isOneShot);

    Weak<AudioClip> _clip;
    Weak<AudioMixerGroup> _output;
    bool _loop = false;
    bool _playOnEnable = false;
    bool _mute = false;
    float _volume = 1;
    float _pitch = 1;
    float _variation = 0;
    int _priority = 128;
    float _spatialBlend = 0;
    RollOff _rollOff = RollOff::Logarithmic;
    float _minDistance = 10;
    float _maxDistance = 500;

    int _playFrame = -1;
};

}  // namespace engine
