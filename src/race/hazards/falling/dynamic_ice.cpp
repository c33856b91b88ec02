/*
 * Runs a block of ice through arming, shaking, falling and landing. The activating trigger arms it
 * when its lap comes and sets it off when a car arrives; a delay then leads from the shake to the
 * fall, and the end of the fall tween plays the impact sound. The ice's own trigger works apart
 * from this chain and jolts the camera. Two flags, cleared on enabling, keep both reactions from
 * repeating.
 */
#include "race/hazards/falling/dynamic_ice.h"

#include "common/components/hierarchy.h"
#include "common/time/delays.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "race/track/road_below.h"

namespace race {

DESCRIBE(DynamicIce, FIELD(_activateTrigger), FIELD(_iceTrigger), FIELD(_iceTransform), FIELD(_audioSource),
         FIELD(_iceHitGroundAudioClip), FIELD(_lapNumberStart), FIELD(_lapNumberEnd), FIELD(_cameraImpulseSource),
         FIELD(_shakeTime), FIELD(_shakeDuration), FIELD(_shakeStrength), FIELD(_shakeLoops), FIELD(_fallSpeed),
         FIELD(_deafaultFallHeight), FIELD(_hitGroundOffset), FIELD(_useNotice), FIELD(_noticeObject).Optional());

void DynamicIce::WhenCreated() {
    // Both triggers follow the same range of laps and the same transform.
    for (const auto& trigger : {_activateTrigger, _iceTrigger})
        trigger->Serve(GetTransform(), _lapNumberStart, _lapNumberEnd);
    Helper::SetActive(_noticeObject, false);

    _activateTrigger->OnDisplayObstacle += Bind(this, [this] { _canActivate = true; });
    _activateTrigger->OnInteract += Bind(this, [this] { Activate(); });
    _activateTrigger->OnHideObstacle += Bind(this, [this] { GetObject()->SetActive(false); });
    _iceTrigger->OnInteract += Bind(this, [this] { JoltCamera(); });
}

void DynamicIce::WhenEnabled() {
    _canActivate = false;
    _hasInteractedWithCar = false;
}

void DynamicIce::Activate() {
    // The arming is used up here, so a second car cannot restart the shake. An inactive block
    // returns before the exchange and keeps its arming.
    if (!IsActiveAndEnabled() || !std::exchange(_canActivate, false)) return;

    if (_useNotice) Helper::SetActive(_noticeObject, true);
    Shake();
    Helper::Delay(this, _shakeTime, Bind(this, &DynamicIce::Fall));
}

void DynamicIce::Shake() {
    _iceTransform->SetParent(this);
    // Starts at one end of the swing: with a strength of 10 it turns to -10, and the tween then
    // adds 20 and goes back, swinging evenly between -10 and +10.
    _iceTransform->Rotate({-_shakeStrength, 0, 0});
    Tweens::RotateLocal(_iceTransform, Vector3(2 * _shakeStrength, 0, 0), _shakeDuration, Turn::AddedLocal)
        .Repeat(_shakeLoops, Loop::Yoyo);
}

void DynamicIce::Fall() {
    Helper::SetActive(_noticeObject, false);
    // With _shakeLoops at -1 the swing has no end of its own and would go on during the fall.
    Tweens::Kill(_iceTransform);

    const Vector3 start = _iceTransform->Position();
    const auto ground = RoadBelow(start, Math::Infinity);
    const Vector3 end =
        ground ? ground->Point + Vectors::Up * _hitGroundOffset : start + Vectors::Down * _deafaultFallHeight;
    // Dividing by the speed keeps the average speed the same from any height: a drop of 40 at
    // speed 80 takes 0.5 seconds.
    Tweens::Move(_iceTransform, end, Distance(start, end) / _fallSpeed)
        .With(Ease::InOutSine)
        .OnComplete(Bind(this, &DynamicIce::Land));
}

void DynamicIce::Land() {
    _audioSource->PlayOneShot(_iceHitGroundAudioClip);
}

void DynamicIce::JoltCamera() {
    // The flag is set only while the block is active, so a touch before that does not use up the
    // jolt.
    if (!IsActiveAndEnabled() || std::exchange(_hasInteractedWithCar, true)) return;

    _cameraImpulseSource->GenerateAt(GetTransform()->Position(), _cameraImpulseSource->Velocity);
}

}  // namespace race
