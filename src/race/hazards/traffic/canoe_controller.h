#pragma once

#include "engine/effects/particle_system.h"
#include "race/layer.h"

namespace race {

/// Scenery that travels beside the track from one distance to another, and splashes at even intervals.
class CanoeController : public Component {
public:
    DESCRIBED(CanoeController);

    // For events to call.
    void SetOnStart(bool moves) { OnStart = moves; }
    void ResetAll();

    bool OnStart = false;  ///< It moves while this is set.

private:
    void WhenCreated() override { _startDistanceCache = _startTravelDistance; }
    void WhenEnabled() override;
    void EachFrame() override;
    void Move();
    void SplashWater(float distance);

    Weak<ParticleSystem> _particleSystemNo1;  ///< The template of a splash.
    float _startTravelDistance = 0;           ///< It moves on with the canoe.
    float _endTravelDistance = 0;
    float _speed = 0;
    float _offset = 0;
    float _height = 0;
    int _moveDirection = 0;  ///< Other than 0 is against the race.
    int _splashWaterNumber = 1;
    float _offsetPos = 1.5f;  ///< How high above the canoe a splash appears.

    float _startDistanceCache = 0;
    Vector3 _previousPosition;
    Quaternion _previousRotation;
    int _count = 0;
};

}  // namespace race
