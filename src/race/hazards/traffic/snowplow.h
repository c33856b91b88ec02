#pragma once

#include "engine/audio/audio_source.h"
#include "race/hazards/traffic/car_obstacle_controller.h"

namespace race {

/// Crawls along, and throws snow towards the middle of the road while the field goes by.
class Snowplow : public CarObstacleController {
public:
    DESCRIBED(Snowplow);

    static constexpr float ROTATE_LEFT = -90;
    static constexpr float ROTATE_RIGHT = 90;

    void Process(float dt) override;

    bool IsMoving = false;
    bool IsSprayingSnow = false;

private:
    void WhenCreated() override;
    void OnStart() override;
    void HideObstacle() override;
    void Deactivate();
    Routine WatchTheField();

    Weak<AudioSource> _audioSource;
    Weak<race::TriggerPoint> _interactTrigger;  ///< Rides on its `Parent`; a car that enters it stops the plow.
    Weak<Transform> _snowPipe;
    Weak<ParticleSystem> _snowParticle;
    bool _isDisableSnowEffect = false;
    float _snowEffectDelayTime = 2;  ///< Seconds between two bursts of snow.

    float _snowEffectDelayTimer = 0;
    RoutineHandle _watch;
};

}  // namespace race
