#pragma once

#include "engine/audio/audio_source.h"
#include "race/hazards/traffic/car_obstacle_controller.h"

namespace race {

/// Pulls out across the road in front of the race, and stops there with its lights blinking.
class CarCrossingRoadController : public CarObstacleController {
public:
    DESCRIBED(CarCrossingRoadController);

    void Process(float dt) override;
    void Interact(Weak<BaseCarController> vehicle) override;

private:
    void WhenCreated() override;
    void WhenStarted() override;
    void OnStart() override;
    void Cross(float dt);
    void Stop();

    Weak<Transform> _targetTrans;  ///< Where it drives to.
    Weak<AudioSource> _audioSource;
    float _acceleration = 30;  ///< It brakes twice as hard, over the last third.

    float _maxDistance = 0;
    bool _isStarted = false;
    bool _isStopped = false;
    bool _isPlayNoticeBoard = false;
};

/// Drives along, signals, swerves to the other side of the road and drives on there.
class TurnSignalCarController : public CarObstacleController {
public:
    DESCRIBED(TurnSignalCarController);

    static constexpr float ActionFirstMaxTime = 1;

    void Process(float dt) override;
    void Interact(Weak<BaseCarController> vehicle) override;

private:
    void WhenCreated() override;
    void OnStart() override;
    void Cruise(float dt);
    void BeginSwerve();
    void Swerve(float dt);
    void Straighten(float dt);

    float _timeMoving = 0;  ///< Seconds before it may swerve.
    Lamps _leftLightRenderers;
    Lamps _rightLightRenderers;

    Vector3 _targetActionSecond;
    float _swerveSeconds = 0;
};

}  // namespace race
