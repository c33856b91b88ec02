#pragma once

#include "engine/gui/controls/scroll_view.h"
#include "spare/ui/opening/opening_preset.h"
#include "ui/layer.h"

namespace ui {

/// Plays a shared opening motion whenever its layer is shown. Until then the panel and the dim are invisible.
class AnimUISimulatorController : public Component {
public:
    DESCRIBED(AnimUISimulatorController);

    Weak<AnimUIObject> Preset() const { return animUISimulator; }
    /// It does not raise `onAnimStart`.
    void PlayAnimation() { animUISimulator->OnPlayAnim(this, scaleRect, dimCanvasGroup); }

    bool IsUpdate = false;  ///< Plays it once, in the next frame.
    Event<> OnPrepare;
    Event<> onAnimStart;
    Event<> onAnimEnd;

private:
    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenDisabled() override;
    void EachFrame() override;
    void OnAnimStop() { onAnimEnd.Raise(); }

    Weak<AnimUIObject> animUISimulator;
    Weak<RectTransform> scaleRect;
    Weak<CanvasGroup> dimCanvasGroup;
};

/// Holds a layer's list at its start until the opening motion is over and the player has touched the screen.
class AnimationOpenUiScrollFixer : public Component {
public:
    DESCRIBED(AnimationOpenUiScrollFixer);

    Task<> TemporarilyBlockScroll();
    void BlockScroll();
    /// Vertical scrolling is on afterwards, whatever it was before.
    void UnBlockScroll();
    void ScrollTop();

private:
    void WhenCreated() override;
    void EachFrame() override;

    Weak<ScrollView> _scrollRect;  ///< The first below it, unless content names one.
    Weak<AnimUISimulatorController> _animUISimulatorController;
    bool _enableScroll = false;
    bool _alwayScrollTopWhenRunAnimation = false;
    bool _isScrolllHorizontal = false;

    bool _isTochedAfterOpen = false;
    bool _isBlocking = false;
    bool _horizontalState = false;
};

}  // namespace ui
