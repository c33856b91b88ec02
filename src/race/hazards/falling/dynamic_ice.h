#pragma once

#include "engine/audio/audio_source.h"
#include "engine/cameras/impulse_source.h"
#include "race/hazards/trigger_point.h"

namespace race {

/// A block of ice above the road that shakes when a car comes, and falls. The first car to run into it jolts the
/// camera.
class DynamicIce : public Component {
public:
    DESCRIBED(DynamicIce);

private:
    void WhenCreated() override;
    void WhenEnabled() override;

    void Activate();
    void Shake();
    void Fall();
    void Land();
    void JoltCamera();

    Weak<TriggerPoint> _activateTrigger;
    Weak<TriggerPoint> _iceTrigger;
    Weak<Transform> _iceTransform;
    Weak<AudioSource> _audioSource;
    Weak<AudioClip> _iceHitGroundAudioClip;
    int _lapNumberStart = 0;
    int _lapNumberEnd = 0;
    Weak<ImpulseSource> _cameraImpulseSource;
    float _shakeTime = 0.4f;
    float _shakeDuration = 0.1f;  ///< Seconds that one swing takes.
    float _shakeStrength = 10;    ///< Degrees about its x.
    int _shakeLoops = -1;         ///< How many swings; -1 means that they do not end.
    float _fallSpeed = 80;
    float _deafaultFallHeight = 10;  ///< How far it falls when there is no road below it.
    float _hitGroundOffset = 10;     ///< How high its pivot is above the road when it has landed.
    bool _useNotice = false;
    Weak<SceneObject> _noticeObject;

    bool _canActivate = false;
    bool _hasInteractedWithCar = false;
};

}  // namespace race
