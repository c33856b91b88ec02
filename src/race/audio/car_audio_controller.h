#pragma once

#include <vector>

#include "engine/audio/audio_source.h"
#include "race/audio/items_sound_config.h"

namespace race {

class BaseCarController;
class EngineSoundBlender;
class RealisticEngineRPM;

/// The clips of hits from one side. Each list holds at least one.
struct CollisionSound {
    DESCRIBED(CollisionSound);

    std::vector<SoundInfo> HighSpeedCollisionSound;
    std::vector<SoundInfo> LowSpeedCollisionSound;
};

/// Turns a car's events into sounds, while it is enabled.
class CarAudioController : public Component {
public:
    DESCRIBED(CarAudioController);

    /// The player's car is heard everywhere alike, and with its engine; the others by where they are.
    void SetupSpatialSound(bool isPlayerCar);
    void SetActiveSounds(bool isActive);
    /// Makes items and collisions heard everywhere alike, whatever the car.
    void SettingPlayerSound();
    void PlayBlinkMain();

private:
    void WhenCreated() override;
    void WhenDisabled() override { _nitroLoopStart.Stop(); }

    template <class... Args, class Play>
    void On(Event<Args...>& event, Play play);
    void PlayItemSound(ItemSoundType type);
    void PlayCollision(const CollisionSound& sounds, bool isHighSpeed, std::string_view side);
    void HandleCarUsingNitro(bool isActive);
    void PlayNitroSoundStart(bool isActive);
    void PlayNitroSoundLoop(bool isActive);
    void PlayNitroEnd();
    void PlayBoosterSound();

    Weak<BaseCarController> _carController;
    Weak<engine::AudioSource> AudioSource;  ///< For items and collisions.
    Weak<engine::AudioSource> _pavementSound;
    Weak<engine::AudioSource> _blinkSound;
    Weak<engine::AudioSource> NitroAudioStart;
    Weak<engine::AudioSource> NitroAudioLoop;
    Weak<engine::AudioSource> BoosterAudioSource;
    Weak<engine::AudioSource> electricEffectAudio;  ///< The storm's sparks play it, through content.
    Weak<engine::AudioSource> _skidAudioSource;     ///< For the drift effect, through the blackboard.
    Weak<EngineSoundBlender> _engineSoundBlender;
    Weak<RealisticEngineRPM> _engineRpm;
    CollisionSound CarGetHitFrontSounds;
    CollisionSound CarGetHitBackSounds;
    CollisionSound CarGetHitSideSounds;
    float _maxDistanceSound = 250;
    std::vector<Weak<engine::AudioSource>> _sounds;  ///< Those that the placing and the muting apply to.
    RoutineHandle _nitroLoopStart;
};

}  // namespace race
