#pragma once

#include <cstddef>
#include <deque>

#include "race/audio/engine_sound_blender.h"
#include "race/audio/speed_phases.h"

namespace race {

class BaseCarMachine;
class Rev;

enum class SpeedPhaseState { BeforeRev, Rev, Blending, Normal };

/// Works out an rpm for the engine's sound from the car's speed. Before the start the engine follows the rev minigame
/// by pretending a speed, which then blends into the real one. Speeds are in km/h.
class RealisticEngineRPM : public Component {
public:
    DESCRIBED(RealisticEngineRPM);

    /// Ends the idling.
    void OnPlayerTouchUI();
    /// For the start signal.
    void ChangeState();
    /// To be told the speed in each frame: whether it has risen over the last `_frameCalculate` of them.
    bool IsSpeedUp(float speed);

    SpeedPhaseState CurrentState = SpeedPhaseState::Normal;
    float RevValue = 0;  ///< 0 to 6.

private:
    void WhenCreated() override;
    void EachFrame() override;
    float MaxSpeed() const;
    float UpdateState(float realSpeed);
    float Blend(float realSpeed);
    void UpdateRPM(float speed);

    Weak<BaseCarMachine> virtualCar;
    Weak<race::Rev> _rev;
    Weak<EngineSoundBlender> _engineSoundBlender;
    SpeedPhaseController _speedPhaseController;
    float minRpm = 1000;
    bool useGasPedal = true;
    float MinFakeSpeed = 40;
    float ThresholdSpeed = 70;          ///< The most that revving pretends, and where blending begins.
    float ThresholdRatio = 0.5833333f;  ///< From the start on, that speed as a share of the first phase's top.
    float _speedLerpToRealSpeed = 5;

    Weak<AudioSource> _shiftSource;
    float _fakeSpeed = 0;
    bool _startLerping = false;

    std::size_t _frameCalculate = 60;
    std::deque<float> _speedQueue{0};
};

}  // namespace race
