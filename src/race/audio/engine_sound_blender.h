#pragma once

#include <array>

#include "engine/audio/audio_source.h"
#include "engine/core/asset.h"
#include "race/layer.h"

namespace race {

/// An engine's loops, on load and off it, all recorded at `RecordedRpm`.
class EngineSoundClipSet : public Asset {
public:
    DESCRIBED(EngineSoundClipSet);

    Weak<AudioClip> Idle;
    Weak<AudioClip> LowOff;
    Weak<AudioClip> LowOn;
    Weak<AudioClip> MedOff;
    Weak<AudioClip> MedOn;
    Weak<AudioClip> HightOff;
    Weak<AudioClip> HightOn;
    Weak<AudioClip> MaxRPM;  ///< The limiter.
    float RecordedRpm = 3000;
};

/// Makes one engine's sound of its loops: each is pitched to the rpm, and faded in around its own part of the range.
class EngineSoundBlender : public Component {
public:
    DESCRIBED(EngineSoundBlender);

    void SetClips(Weak<EngineSoundClipSet> clips);
    Weak<AudioMixerGroup> Output() const { return _output; }

    float RpmLimit = 7500;
    float CurrentRpm = 1000;
    bool IsGasPedalPressed = false;
    float GasPedalValue = 0;  ///< 0 to 1.

private:
    void WhenCreated() override;
    void WhenEnabled() override { SetClips(_clips); }
    void WhenDisabled() override;
    void LateInFrame() override;

    Weak<EngineSoundClipSet> _clips;
    Weak<AudioMixerGroup> _output;
    float _volume = 1;
    std::array<Weak<AudioSource>, 8> _sources;
};

/// Gives the car that it is part of an engine of its own.
class EngineSoundOverrider : public Component {
public:
    DESCRIBED(EngineSoundOverrider);

    void SetData(Weak<EngineSoundClipSet> data) { _engineSoundData = data; }

private:
    void WhenStarted() override;

    Weak<EngineSoundClipSet> _engineSoundData;
};

}  // namespace race
