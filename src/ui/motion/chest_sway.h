#pragma once

#include "engine/animation/tween.h"
#include "engine/gui/rect_transform.h"
#include "ui/layer.h"

namespace ui {

/// Sways a chest, bobs its lid and pulses its light, by sine waves of the game time.
class ChestCampaignAnim : public Component {
public:
    DESCRIBED(ChestCampaignAnim);

    static float Remap(float value, float from1, float to1, float from2, float to2) {
        return (value - from1) / (to1 - from1) * (to2 - from2) + from2;
    }

private:
    void WhenStarted() override;
    void EachFrame() override;

    Weak<RectTransform> _ruong;    ///< The body.
    Weak<RectTransform> _nap;      ///< The lid.
    Weak<RectTransform> _anhSang;  ///< The light.
    float _rotaAmplitude = 6;      ///< Degrees.
    float _rotaSpeed = 1;
    float _ruongMoveAmplitude = 6;
    float _ruongMoveSpeed = 1;
    float _napMoveAmplitude = 6;
    float _napMoveSpeed = 1.2f;
    Vector2 _lightScaleAmplitude{2, 3};  ///< The smallest and the largest x scale.
    float _lightScaleSpeed = 1;

    Vector3 _ruongPosition;
    Vector3 _napLocalPosition;
};

/// The same as an endless sequence. Each part is optional, and each time is that of there and back.
class ChestCampaignAnim2 : public Component {
public:
    DESCRIBED(ChestCampaignAnim2);

    void PlayAnim();

private:
    void WhenCreated() override { PlayAnim(); }
    void AddBob(Weak<RectTransform> part, Vector3 down, Vector3 up, float seconds);

    Weak<RectTransform> _chest;
    Vector3 _chestUp;
    Vector3 _chestDown;
    float _timeChest = 1;
    Weak<RectTransform> _lib;  ///< The lid.
    Vector3 _libUp;
    Vector3 _libDown;
    float _timeLib = 1;
    Weak<RectTransform> _chestLight;
    float _scaleMin = 0.5f;
    float _scaleMax = 1.5f;
    float _timeScale = 1;
    Weak<RectTransform> _rotaParent;
    float _minRota = -10;
    float _maxRota = 10;
    float _timeRota = 1;
    Ease _ease = Ease::Linear;
    Loop _loopType = Loop::Yoyo;

    Tween _sequence;
};

}  // namespace ui
