#pragma once

#include "engine/animation/ease.h"
#include "engine/gui/rect_transform.h"
#include "engine/render/camera.h"
#include "engine/scene/component.h"
#include "race/layer.h"

// What the HUD shows for the tutorial's steps. Each is inactive until it is shown.
namespace race {

/// A prompt whose dim goes as soon as it is hidden, and its object a little later.
class TutorialPrompt : public Component {
public:
    DESCRIBED(TutorialPrompt);

    void SetShown(bool isShown);

protected:
    /// In real seconds.
    explicit TutorialPrompt(float lingerSeconds) : _lingerSeconds(lingerSeconds) {}

    virtual void ShowParts() {}
    virtual void HideParts() {}

private:
    float _lingerSeconds;
};

class SwipeHandTutorial : public TutorialPrompt {
public:
    DESCRIBED(SwipeHandTutorial);
    SwipeHandTutorial() : TutorialPrompt(2.5f) {}

private:
    void HideParts() override;

    Weak<SceneObject> _dimObj;
    Weak<SceneObject> _swipHandAnimObj;
};

class DodgeRocketTut : public TutorialPrompt {
public:
    DESCRIBED(DodgeRocketTut);
    DodgeRocketTut() : TutorialPrompt(0) {}
};

/// Dims the picture but for some layers of the world, which `CameraRawTutorial` draws again.
class HighlightPrompt : public TutorialPrompt {
public:
    DESCRIBED(HighlightPrompt);

protected:
    using TutorialPrompt::TutorialPrompt;

private:
    void ShowParts() override;
    void HideParts() override;

    Weak<SceneObject> _dim;
    Weak<SceneObject> _raw;
    LayerMask _layerRenderOnDim;
};

class GuideLineTutorial : public HighlightPrompt {
public:
    DESCRIBED(GuideLineTutorial);
    GuideLineTutorial() : HighlightPrompt(1.5f) {}
};

class ItemBoxTutorial : public HighlightPrompt {
public:
    DESCRIBED(ItemBoxTutorial);
    ItemBoxTutorial() : HighlightPrompt(1.1f) {}
};

class NitroTutorial : public HighlightPrompt {
public:
    DESCRIBED(NitroTutorial);
    NitroTutorial() : HighlightPrompt(1.1f) {}
};

/// Closes a hole in the dim round a button, then points at it.
class ButtonFocusPrompt : public TutorialPrompt {
public:
    DESCRIBED(ButtonFocusPrompt);
    ButtonFocusPrompt() : TutorialPrompt(1.5f) {}

private:
    /// May be absent.
    virtual Weak<RectTransform> FocusedButton() const = 0;

    void LateInFrame() override;
    void ShowParts() override;
    void HideParts() override;

    Weak<RectTransform> _dimRect;
    Weak<RectTransform> _tapHandRect;
    Weak<SceneObject> _caption;
    float _durationFocus = 0.3f;
    Ease _easeFocus = Ease::OutSine;
};

class TapUseNitroTutorial : public ButtonFocusPrompt {
public:
    DESCRIBED(TapUseNitroTutorial);

private:
    Weak<RectTransform> FocusedButton() const override;
};

class UseItemTutorial : public ButtonFocusPrompt {
public:
    DESCRIBED(UseItemTutorial);

private:
    Weak<RectTransform> FocusedButton() const override;
};

class DoubleTapUseNitro : public TutorialPrompt {
public:
    DESCRIBED(DoubleTapUseNitro);
    DoubleTapUseNitro() : TutorialPrompt(1) {}

private:
    void LateInFrame() override;
    void ShowParts() override;
    void HideParts() override;

    Weak<RectTransform> _dimRect;
    Weak<SceneObject> _animationTapObj;
};

/// A pointing hand. Near the right edge of the screen it comes from the left, so that all of it shows.
class TapHandAnimation : public Component {
public:
    DESCRIBED(TapHandAnimation);

private:
    void LateInFrame() override;
};

/// Points at the item button, without a dim, while a new player leaves the race's first item unused. In the tutorial
/// that is `UseItemTutorial`'s part.
class RemindUseItem : public Component {
public:
    DESCRIBED(RemindUseItem);

    void Show();
    void Hide() { _tapHandAnimation->GetObject()->SetActive(false); }

private:
    void WhenStarted() override;
    void EachFrame() override;
    void LateInFrame() override;
    bool IsDue() const { return _unusedSeconds >= _patienceSeconds; }
    void PointAtButton();

    Weak<TapHandAnimation> _tapHandAnimation;
    int _lastLevel = 2;  ///< Of a new player.
    float _patienceSeconds = 6;

    float _unusedSeconds = 0;
};

/// A notice that goes by itself.
class AutoDriveTut : public Component {
public:
    DESCRIBED(AutoDriveTut);

    void Show();
};

}  // namespace race
