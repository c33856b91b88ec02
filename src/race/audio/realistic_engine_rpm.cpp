/*
 * Turns the car's speed into an rpm and a pedal value, which the engine sound blender reads later
 * in the frame. Each frame picks a speed by state, then maps it through the speed phases to an
 * rpm. The states run from BeforeRev over Rev and Blending to Normal; revving or a touch leads out
 * of the first, and the start signal begins the blending. The pretended speed last set while
 * revving is where the blending starts from.
 */
#include "race/audio/realistic_engine_rpm.h"

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "race/vehicle/base_car_machine.h"
#include "race/vehicle/rev/rev.h"
#include "services/race/game_static.h"

namespace race {
namespace {

constexpr float HighestRevValue = 6;

}  // namespace

DESCRIBE(RealisticEngineRPM, FIELD(virtualCar), FIELD(_rev), FIELD(_engineSoundBlender), FIELD(_speedPhaseController),
         FIELD(minRpm), FIELD(useGasPedal), FIELD(MinFakeSpeed), FIELD(ThresholdSpeed), FIELD(ThresholdRatio),
         FIELD(_speedLerpToRealSpeed), METHOD(OnPlayerTouchUI), METHOD(ChangeState));

void RealisticEngineRPM::WhenCreated() {
    // A PvP race does not wait for a first touch.
    CurrentState = GameStatic::Network() == GameMode::PvP ? SpeedPhaseState::Rev : SpeedPhaseState::BeforeRev;
    _shiftSource = GetObject()->Add<AudioSource>();
    _shiftSource->SetOutput(_engineSoundBlender->Output());
    _rev->OnRevValue += Bind(this, [this](float value) {
        // The value is taken in every state, as the blending reads it too.
        RevValue = value;
        if (_rev->IsRevving) OnPlayerTouchUI();
    });
}

void RealisticEngineRPM::OnPlayerTouchUI() {
    // The check keeps a later touch from throwing a started race back to revving.
    if (CurrentState == SpeedPhaseState::BeforeRev) CurrentState = SpeedPhaseState::Rev;
}

void RealisticEngineRPM::ChangeState() {
    _startLerping = false;
    CurrentState = SpeedPhaseState::Blending;
    // With a top speed of 200, a first phase up to 0.3 and a ratio of 0.5, blending would begin at
    // 30 km/h.
    ThresholdSpeed = MaxSpeed() * _speedPhaseController.TopOfFirstPhase() * ThresholdRatio;
}

bool RealisticEngineRPM::IsSpeedUp(float speed) {
    _speedQueue.push_back(speed);
    // The queue keeps 61 speeds, so the newest is compared with the one 60 calls before. It begins
    // with a 0, so a first speed above 0 counts as a rise.
    if (_speedQueue.size() > _frameCalculate + 1) _speedQueue.pop_front();
    return _speedQueue.back() > _speedQueue.front();
}

void RealisticEngineRPM::EachFrame() {
    // The rpm is worked out from a share of the top speed, which must not be zero.
    if (MaxSpeed() > 0) UpdateRPM(UpdateState(virtualCar->MovementSpeed * KmhPerMetrePerSecond));
}

float RealisticEngineRPM::MaxSpeed() const {
    return virtualCar->BaseMaxSpeed() * KmhPerMetrePerSecond;
}

float RealisticEngineRPM::UpdateState(float realSpeed) {
    switch (CurrentState) {
        case SpeedPhaseState::BeforeRev: return 0;
        case SpeedPhaseState::Rev: {
            const float revved =
                Math::Clamp01(RevValue / HighestRevValue) * MaxSpeed() * _speedPhaseController.TopOfFirstPhase();
            // The upper limit is applied last and wins if it lies below the minimum. At a top
            // speed of 200 and a first phase up to 0.3, a rev value of 3 gives 30, which is raised
            // to 40.
            return _fakeSpeed = std::min(std::max(revved, MinFakeSpeed), ThresholdSpeed);
        }
        case SpeedPhaseState::Blending: return Blend(realSpeed);
        default: return realSpeed;
    }
}

float RealisticEngineRPM::Blend(float realSpeed) {
    constexpr float leastRev = 0.1f;
    constexpr float closeEnough = 4;
    // This frame still returns the blended speed; the real one is used from the next.
    if (RevValue < leastRev) CurrentState = SpeedPhaseState::Normal;

    // Once begun, the blending goes on even if the car drops below the threshold again.
    _startLerping = _startLerping || realSpeed >= ThresholdSpeed;
    if (!_startLerping) return _fakeSpeed;

    // At 0.02 s a frame and a rate of 5, a tenth of the gap closes each time.
    _fakeSpeed = Math::Lerp(_fakeSpeed, realSpeed, Time::Delta() * _speedLerpToRealSpeed);
    if (std::abs(_fakeSpeed - realSpeed) > closeEnough) return _fakeSpeed;

    RevValue = 0;
    CurrentState = SpeedPhaseState::Normal;
    return realSpeed;
}

void RealisticEngineRPM::UpdateRPM(float speed) {
    constexpr float followRate = 3;
    const float speedRatio = speed / MaxSpeed();
    // The phases are updated in every state to keep up with the speed, but their sound is played
    // in Normal only.
    const auto shiftSound = _speedPhaseController.Update(speedRatio, Time::Delta());
    if (CurrentState == SpeedPhaseState::Normal) _shiftSource->PlayOneShot(shiftSound);

    auto& blender = *_engineSoundBlender;
    const float target = _speedPhaseController.Rpm(speedRatio) * blender.RpmLimit;
    // While revving the rpm jumps to its target; otherwise it closes 6% of the gap in a frame of
    // 0.02 s.
    const float share = CurrentState == SpeedPhaseState::Rev ? 1 : followRate * Time::Delta();
    blender.CurrentRpm = std::max(Math::Lerp(blender.CurrentRpm, target, share), minRpm);
    if (!useGasPedal) return;

    blender.IsGasPedalPressed = true;
    // The pedal follows the rpm, not the player: 3000 of 7500 gives 0.4, which the blender uses to
    // mix its loops on and off load.
    blender.GasPedalValue = blender.CurrentRpm / blender.RpmLimit;
}

}  // namespace race
