/*
 * Turns a car's speed into particle density for two effects, which share SpeedShareOf and one type
 * of config. SpeedTrailBySpeed can be started from outside, but for the player's car its own tick
 * also starts and stops it by the speed threshold. SpeedLineController serves the screen instead:
 * it raises the car's speed-line events with itself as the key.
 */
#include "race/effects/speed/speed_streaks.h"

#include "common/loops/discrete_updater.h"
#include "common/math/math_kit.h"
#include "engine/core/describe.h"
#include "engine/scene/transform.h"
#include "race/effects/speed_share.h"
#include "race/vehicle/car_operations.h"
#include "race/vehicle/player.h"

namespace race {

DESCRIBE(SpeedEffectConfig, FIELD(playSpeedPercentage), FIELD(speedTrailDensity), FIELD(maxSpeedTrailPercentage),
         FIELD(speedLightDensity), FIELD(maxSpeedLightPercentage));
DESCRIBE(SpeedTrailBySpeed, FIELD(_particleSystem), FIELD(_config));
DESCRIBE(SpeedLineController, FIELD(_particleSystem), FIELD(_config), METHOD(LoadControllerPlayer));

void SpeedTrailBySpeed::TryPlay() {
    if (!_isPlayEffect) Play();
}

void SpeedTrailBySpeed::TryStop() {
    // A forced stop thus passes over the player's car if the last tick found it fast.
    if (_isPlayEffect && !(_controller->IsPlayerCar && _isRunEffectByUpdate)) Stop();
}

void SpeedTrailBySpeed::Play() {
    _isPlayEffect = true;
    _particleSystem->Play();
}

void SpeedTrailBySpeed::Stop() {
    _isPlayEffect = false;
    _particleSystem->Stop();
}

void SpeedTrailBySpeed::Process(float) {
    // This reads the flag of the previous tick, so the streaks start or stop one tick after the
    // speed crosses the threshold.
    if (_controller->IsPlayerCar) _isRunEffectByUpdate ? TryPlay() : TryStop();

    const auto& config = *_config;
    const float share = SpeedShareOf(*_controller->Machine);
    _isRunEffectByUpdate = share >= config.playSpeedPercentage;
    if (!_isPlayEffect) return;

    // With shares from 0.8 to 1.2 and densities from 10 to 50, a share of 1 gives 30, and 1.5 is
    // held at 50.
    _particleSystem->Rate = MathKit::RemapClamp(share, {config.playSpeedPercentage, config.maxSpeedTrailPercentage},
                                                config.speedTrailDensity);
    AimAlongTrack();
}

void SpeedTrailBySpeed::WhenEnabled() {
    BaseCarEffect::WhenEnabled();
    _controller ? DiscreteUpdater::AddEven(this) : SetEnabled(false);
}

void SpeedTrailBySpeed::WhenDisabled() {
    BaseCarEffect::WhenDisabled();
    DiscreteUpdater::RemoveEven(this);
}

void SpeedTrailBySpeed::AimAlongTrack() {
    constexpr float Ahead = 0.1f;
    const auto point = BaseCarControllerExtensions::GetPointOnPath(_controller, Ahead, -Math::Infinity, Math::Infinity);
    _particleSystem->GetTransform()->SetRotation(point.RotationO());
}

void SpeedLineController::LoadControllerPlayer() {
    _controller = Player::CurrentCar();
    SetEnabled(true);
}

// One of the two events goes out every frame and not just on a change; ScreenEffect ignores the
// repeats.
void SpeedLineController::EachFrame() {
    if (!_controller) return;
    const auto& config = *_config;
    const float share = SpeedShareOf(*_controller->Machine);
    _particleSystem->Rate = MathKit::RemapClamp(share, {config.playSpeedPercentage, config.maxSpeedLightPercentage},
                                                config.speedLightDensity);
    (share >= config.playSpeedPercentage ? _controller->OnPlaySpeedLine : _controller->OnStopSpeedLine).Raise(this);
}

}  // namespace race
