#pragma once

#include <vector>

#include "engine/animation/tween.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/rect_transform.h"
#include "engine/gui/text/text.h"
#include "race/layer.h"

namespace race {

class BaseCarController;

/// Blinks its images while it is enabled, twice as fast when the rocket is close.
class BlinkingRocketAlert : public Component {
public:
    DESCRIBED(BlinkingRocketAlert);

    enum class BlinkState { Normal, RocketClose };

    void SetState(BlinkState newState) { _state = newState; }
    float GetInterval() const { return _state == BlinkState::Normal ? blinkingInterval : blinkingInterval / 2; }

private:
    void WhenEnabled() override;
    void EachFrame() override;
    void Show(bool isLit);

    std::vector<Weak<Image>> images;
    float blinkingInterval = 0.2f;

    float _timer = 0;
    bool _isLit = true;
    BlinkState _state = BlinkState::Normal;
};

/// A warning that blinks while the player is a rocket's target.
class RocketAlertUI : public Component {
public:
    DESCRIBED(RocketAlertUI);

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
    void EachFrame() override;
    void HandlePlayerBecomeRocketTarget(bool isTrue);
    void Show(bool isShown);

    Weak<Image> mainImg;
    Weak<Text> text;
    int frameCounterThreshold = 10;  ///< Frames between two blinks.

    int _frameCounter = 0;
    bool _isTarget = false;
};

/// A frame that closes in on the rocket's sight each time it is enabled.
class RocketAlertScaler : public Component {
public:
    DESCRIBED(RocketAlertScaler);

private:
    void WhenEnabled() override;
    void WhenDisabled() override;

    Weak<RectTransform> rect;
    Weak<RectTransform> centerUI;
    float originalScale = 1;
    float scaleMultiplier = 10;
    float scaleBackTime = 0.2f;
    float scaleToSmallTime = 3;

    Tween _zoom;
};

/// Keeps an element, anchored to the canvas's middle, over the point of the player's car that rockets aim at.
class SetupPosition : public GuiComponent {
public:
    DESCRIBED(SetupPosition);

    void SetUp();

private:
    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenStarted() override;
    void WhenDisabled() override;
    void EachPhysicsStep() override;
    void SetupByEvent();

    Weak<BaseCarController> _vehicle;
    Weak<RectTransform> _canvasRect;
    int _frameCounter = 0;
};

}  // namespace race
