/*
 * Animates a chest in two ways. ChestCampaignAnim computes each pose from the game time in every
 * frame, on top of the rest positions taken in WhenStarted, so no error builds up between frames.
 * ChestCampaignAnim2 instead builds one endless sequence when created, in which the parts that are
 * set move together.
 */
#include "ui/motion/chest_sway.h"

#include <cmath>

#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"

namespace ui {

DESCRIBE(ChestCampaignAnim, FIELD(_ruong), FIELD(_nap), FIELD(_anhSang), FIELD(_rotaAmplitude), FIELD(_rotaSpeed),
         FIELD(_ruongMoveAmplitude), FIELD(_ruongMoveSpeed), FIELD(_napMoveAmplitude), FIELD(_napMoveSpeed),
         FIELD(_lightScaleAmplitude), FIELD(_lightScaleSpeed));
DESCRIBE(ChestCampaignAnim2, FIELD(_chest).Optional(), FIELD(_chestUp), FIELD(_chestDown), FIELD(_timeChest),
         FIELD(_lib).Optional(), FIELD(_libUp), FIELD(_libDown), FIELD(_timeLib), FIELD(_chestLight).Optional(),
         FIELD(_scaleMin), FIELD(_scaleMax), FIELD(_timeScale), FIELD(_rotaParent).Optional(), FIELD(_minRota),
         FIELD(_maxRota), FIELD(_timeRota), FIELD(_ease), FIELD(_loopType), METHOD(PlayAnim));

void ChestCampaignAnim::WhenStarted() {
    // Kept in the parent's space, so that the body goes along when a layout or a list moves the chest.
    _ruongPosition = _ruong->LocalPosition();
    _napLocalPosition = _nap->LocalPosition();
}

void ChestCampaignAnim::EachFrame() {
    const float now = Time::Now();
    const auto wave = [now](float speed, float low, float high) {
        // Maps the sine's -1 to 1 onto low to high: for 2 to 3, a sine of 0 gives 2.5.
        return Remap(std::sin(now * speed), -1, 1, low, high);
    };

    GetTransform()->SetEulerAngles({0, 0, _rotaAmplitude * std::sin(now * _rotaSpeed)});
    // The absolute value keeps the body at or above its rest position, and makes it rise twice in
    // each full cosine period.
    _ruong->SetLocalPosition(_ruongPosition +
                             Vectors::Up * (_ruongMoveAmplitude * std::abs(std::cos(now * _ruongMoveSpeed))));
    _nap->SetLocalPosition(_napLocalPosition + Vectors::Up * wave(_napMoveSpeed, 0, _napMoveAmplitude));
    // Read back first, so that only x changes and the light keeps its y and z scale.
    Vector3 lightScale = _anhSang->LocalScale();
    lightScale.x = wave(_lightScaleSpeed, _lightScaleAmplitude.x, _lightScaleAmplitude.y);
    _anhSang->SetLocalScale(lightScale);
}

void ChestCampaignAnim2::PlayAnim() {
    // Without this, a second call would leave the old endless sequence moving the same parts.
    _sequence.Kill();
    _sequence = Tweens::Sequence(this).With(_ease).Repeat(Tween::Forever, _loopType);
    // The sequence holds only the way there, and a Yoyo loop plays the way back. So a time of 1
    // becomes 0.5 each way.
    AddBob(_chest, _chestDown, _chestUp, _timeChest / 2);
    AddBob(_lib, _libDown, _libUp, _timeLib / 2);
    if (_chestLight) _sequence.Join(Tweens::Scale(_chestLight, _scaleMax, _timeScale / 2).From(_scaleMin).With(_ease));
    if (_rotaParent) {
        // Set before the tween is made, so that the turn begins at the smallest angle.
        _rotaParent->SetLocalEulerAngles({0, 0, _minRota});
        _sequence.Join(Tweens::RotateLocal(_rotaParent, Vector3(0, 0, _maxRota), _timeRota / 2).With(_ease));
    }
}

void ChestCampaignAnim2::AddBob(Weak<RectTransform> part, Vector3 down, Vector3 up, float seconds) {
    if (!part) return;
    part->SetAnchoredPosition(Vector2(down));
    _sequence.Join(Tweens::MoveLocal(part, up, seconds).With(_ease));
}

}  // namespace ui
