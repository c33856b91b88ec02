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

    Weak<RectTransform> ruong;    ///< The body.
    Weak<RectTransform> nap;      ///< The lid.
    Weak<RectTransform> anhSang;  ///< The light.
    float rotaAmplitude = 6;      ///< Degrees.
    float rotaSpeed = 1;
    float ruongMoveAmplitude = 6;
    float ruongMoveSpeed = 1;
    float napMoveAmplitude = 6;
    float napMoveSpeed = 1.2f;
    Vector2 lightScaleAmplitude{2, 3};  ///< The smallest and the largest x scale.
    float lightScaleSpeed = 1;

    Vector3 ruongPosition;
    Vector3 napLocalPosition;
};

/// The same as an endless sequence. Each part is optional, and each time is that of there and back.
class ChestCampaignAnim2 : public Component {
public:
    DESCRIBED(ChestCampaignAnim2);

    void PlayAnim();

private:
    void WhenCreated() override { PlayAnim(); }
    void AddBob(Weak<RectTransform> part, Vector3 down, Vector3 up, float seconds);

    Weak<RectTransform> chest;
    Vector3 chestUp;
    Vector3 chestDown;
    float timeChest = 1;
    Weak<RectTransform> lib;  ///< The lid.
    Vector3 libUp;
    Vector3 libDown;
    float timeLib = 1;
    Weak<RectTransform> chestLight;
    float scaleMin = 0.5f;
    float scaleMax = 1.5f;
    float timeScale = 1;
    Weak<RectTransform> rotaParent;
    float minRota = -10;
    float maxRota = 10;
    float timeRota = 1;
    Ease ease = Ease::Linear;
    Loop loopType = Loop::Yoyo;

    Tween sequence;
};

}  // namespace ui
