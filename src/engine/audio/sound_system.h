#pragma once

#include <cmath>
#include <memory>
#include <optional>
#include <vector>

#include "engine/audio/sound_device.h"
#include "engine/core/frame_system.h"
#include "engine/core/weak.h"
#include "engine/math/random.h"

// What stands behind the sources. Only this folder includes it.

namespace engine {

class AudioSource;
class Transform;

/// One sounding of a clip.
struct Playback {
    Weak<AudioSource> Source;
    std::shared_ptr<const Recording> Sound;
    float VolumeScale = 1;
    float PitchScale = 1;
    bool IsOneShot = false;
    bool IsPaused = false;
    bool IsVirtual = false;
    double Position = 0;  ///< Seconds into the sound.
    float Speed = 0;      ///< At which it has played since the last sound phase.
    SoundDevice::Settings Settings;
    int Channel = SoundDevice::NoChannel;
};

/// Keeps time for every playback and decides which are heard. The device, when there is one, only follows.
class SoundSystem : public FrameSystem {
public:
    static constexpr int MaxAudible = 48;

    SoundSystem();

    void SetDevice(std::unique_ptr<SoundDevice> device);
    SoundDevice* Device() const { return _device.get(); }

    template <class Predicate>
    void StopWhere(Predicate matches) {
        std::erase_if(Playbacks, [&](Playback& playback) {
            if (!matches(playback)) return false;
            Silence(playback);
            return true;
        });
    }

    /// At most so many doublings from 1. It leaves the game's own random numbers alone.
    float AnyRatio(float doublings) { return std::exp2(_random.Range(-doublings, doublings)); }

    std::vector<Playback> Playbacks;
    std::vector<Weak<Transform>> Listeners;

private:
    void Run(FramePhase) override;
    /// A sound server that has been restarted needs a new connection.
    void ReplaceLostSpeakers();
    /// False once it has ended.
    bool Advance(Playback& playback);
    void Place(Playback& playback) const;
    void CullTheLeastImportant();
    void Render(Playback& playback);
    void Silence(Playback& playback);

    std::unique_ptr<SoundDevice> _device;
    std::optional<float> _speakersDueAt;  ///< In real time, once they have been lost.
    RandomGenerator _random{1};
    std::vector<Playback*> _ranking;  ///< Kept only for its memory.
};

}  // namespace engine
