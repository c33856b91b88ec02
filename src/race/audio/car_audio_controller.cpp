/*
 * Subscribes to the car's events once, at creation, and answers them with clips on the car's audio
 * sources. Item and collision sounds share one source as one-shots, while nitro, booster, blink
 * and pavement have sources of their own. A nitro runs through a start clip, a loop that begins
 * after a short delay, and an ending; the handle of that delay is the state that the nitro handler
 * and the disabling share. Placing and muting go over the list of sources, and the engine's sound
 * is switched by enabling its components instead.
 */
#include "race/audio/car_audio_controller.h"

#include "common/time/delays.h"
#include "engine/core/describe.h"
#include "engine/math/random.h"
#include "race/audio/realistic_engine_rpm.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

DESCRIBE(CollisionSound, FIELD(HighSpeedCollisionSound), FIELD(LowSpeedCollisionSound));
DESCRIBE(CarAudioController, FIELD(_carController), FIELD(AudioSource), FIELD(_pavementSound), FIELD(_blinkSound),
         FIELD(NitroAudioStart), FIELD(NitroAudioLoop), FIELD(BoosterAudioSource), FIELD(electricEffectAudio),
         FIELD(_skidAudioSource), FIELD(_engineSoundBlender), FIELD(_engineRpm), FIELD(CarGetHitFrontSounds),
         FIELD(CarGetHitBackSounds), FIELD(CarGetHitSideSounds), FIELD(_maxDistanceSound), FIELD(_sounds),
         METHOD(SettingPlayerSound), METHOD(PlayBlinkMain));

// The inner Bind turns a member function or a lambda into one action with the event's arguments.
// Whether the component is enabled is asked when the event fires, not here, so the subscriptions
// can stay through any number of disablings.
template <class... Args, class Play>
void CarAudioController::On(Event<Args...>& event, Play play) {
    event += Bind(this, [this, sound = Action<Args...>(Bind(this, play))](Args... args) {
        if (IsActiveAndEnabled()) sound(args...);
    });
}

void CarAudioController::WhenCreated() {
    using enum ItemSoundType;
    auto& car = *_carController;
    car.Data().SetValue(BlackboardKeys::SkidAudioSource, _skidAudioSource);
    car.Data().AddListener(BlackboardKeys::InitShield, Bind(this, [this] { PlayItemSound(ShieldActive); }));
    // This clip is looked up once, so the table of item sounds has to be there by now; without it
    // the clip is null.
    electricEffectAudio->SetClip(ItemSound(ElectricEffectOnObject));

    // The pairs refer to the car's own events, since subscribing to copies would do nothing. Only
    // events without arguments fit in this list.
    const std::initializer_list<std::pair<Event<>&, ItemSoundType>> itemSounds{
        {car.OnShieldDisable, ShieldDefend}, {car.OnShieldDefend, ShieldDefend}, {car.OnDropOil, OilTrapActive},
        {car.OnExitGhost, BlinkIn},          {car.OnDropSpike, MineActive},      {car.OnGetOilLowSpeed, OilSkid},
        {car.OnGetOilHighSpeed, OilSkid},    {car.OnRocketSetup, RocketSetUp},   {car.OnLaunchRocket, RocketLaunch},
    };
    // The type is captured by value because the handler outlives the list.
    for (const auto& [event, type] : itemSounds) On(event, [this, type] { PlayItemSound(type); });

    // Both events lead to the same handler. If both come for one nitro, the second only restarts
    // the loop's delay, as the start clip is not played again while it is playing.
    On(car.OnPlayNitroVFXSFX, &CarAudioController::HandleCarUsingNitro);
    On(car.OnPlayNitroSFX, &CarAudioController::HandleCarUsingNitro);
    On(car.OnPlayNitroSoundStart, &CarAudioController::PlayNitroSoundStart);
    On(car.OnPlayNitroSoundLoop, &CarAudioController::PlayNitroSoundLoop);
    On(car.OnPlayNitroEnd, &CarAudioController::PlayNitroEnd);
    On(car.OnPlayBoosterSfx, &CarAudioController::PlayBoosterSound);
    On(car.OnPlayBlinkVFXSFX, [this] { _blinkSound->Play(); });
    On(car.OnEnterPavement, [this] {
        // Entering again while the sound plays must not restart it.
        if (!_pavementSound->IsPlaying()) _pavementSound->Play();
    });
    On(car.OnExitPavement, [this] { _pavementSound->Stop(); });
    On(car.OnCarHitInFront, [this](bool isHighSpeed) { PlayCollision(CarGetHitFrontSounds, isHighSpeed, "Front"); });
    On(car.OnCarHitInBack, [this](bool isHighSpeed) { PlayCollision(CarGetHitBackSounds, isHighSpeed, "Back"); });
    On(car.OnCarHitInSide, [this](bool isHighSpeed) { PlayCollision(CarGetHitSideSounds, isHighSpeed, "Side"); });
}

void CarAudioController::SetupSpatialSound(bool isPlayerCar) {
    for (const auto& source : _sounds) {
        // At 0 the place of the source does not count, so the distances below matter to the other
        // cars only.
        source->SetSpatialBlend(isPlayerCar ? 0 : 1);
        source->SetRollOff(RollOff::Linear);
        source->SetMinDistance(1);
        source->SetMaxDistance(_maxDistanceSound);
    }
    // Disabling the blender stops its loops, and enabling it sets the clips and plays them again.
    _engineSoundBlender->SetEnabled(isPlayerCar);
    _engineRpm->SetEnabled(isPlayerCar);
}

void CarAudioController::SetActiveSounds(bool isActive) {
    // With an empty list the engine's sound is left as it is, too.
    if (_sounds.empty()) return;

    for (const auto& source : _sounds) source->SetMuted(!isActive);
    // Unmuting must not give other cars an engine sound, hence the second condition. The rpm
    // component stays as it is.
    _engineSoundBlender->SetEnabled(isActive && _carController->IsPlayerCar);
}

void CarAudioController::SettingPlayerSound() {
    AudioSource->SetSpatialBlend(0);
}

void CarAudioController::PlayBlinkMain() {
    PlayItemSound(ItemSoundType::BlinkOut);
}

void CarAudioController::PlayItemSound(ItemSoundType type) {
    AudioSource->PlayOneShot(ItemSound(type));
}

void CarAudioController::PlayCollision(const CollisionSound& sounds, bool isHighSpeed, std::string_view side) {
    const auto& choices = isHighSpeed ? sounds.HighSpeedCollisionSound : sounds.LowSpeedCollisionSound;
    // The upper bound is exclusive: three sounds give an index of 0, 1 or 2. An empty list would
    // make at() throw.
    const auto& chosen = choices.at(Random::Range(0, static_cast<int>(choices.size())));
    AudioSource->PlayOneShot(chosen.Sound, chosen.Volume);
    Log::Info("Play Hit {} Sound", side);
}

void CarAudioController::HandleCarUsingNitro(bool isActive) {
    constexpr float loopDelay = 0.1f;
    // A loop still waiting to start is dropped first, so that a nitro ended within the delay is
    // not followed by its loop, and a repeated start leaves one loop pending.
    _nitroLoopStart.Stop();
    if (!isActive) return PlayNitroEnd();

    PlayNitroSoundStart(true);
    _nitroLoopStart = Helper::Delay(this, loopDelay, [this] { PlayNitroSoundLoop(true); });
}

void CarAudioController::PlayNitroSoundStart(bool isActive) {
    NitroAudioStart->GetObject()->SetActive(isActive);
    // A start clip already under way is left to finish.
    if (!isActive || NitroAudioStart->IsPlaying()) return;

    NitroAudioStart->SetClip(ItemSound(ItemSoundType::NitroActive));
    NitroAudioStart->Play();
}

void CarAudioController::PlayNitroSoundLoop(bool isActive) {
    NitroAudioLoop->GetObject()->SetActive(isActive);
    if (!isActive) return;

    NitroAudioLoop->SetClip(ItemSound(ItemSoundType::NitroLoop));
    NitroAudioLoop->SetLooping(true);
    NitroAudioLoop->Play();
}

void CarAudioController::PlayNitroEnd() {
    NitroAudioLoop->Stop();
    // The ending is a one-shot on the loop's source, so it plays once although that source is set
    // to loop. The object has to stay active for it.
    NitroAudioLoop->PlayOneShot(ItemSound(ItemSoundType::NitroEnd));
}

void CarAudioController::PlayBoosterSound() {
    BoosterAudioSource->SetClip(ItemSound(ItemSoundType::BoosterActive));
    BoosterAudioSource->Play();
}

}  // namespace race
