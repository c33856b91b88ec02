#pragma once

#include <vector>

#include "engine/animation/tween.h"
#include "engine/gui/canvas.h"
#include "menu/layer.h"
#include "spare/ui/motion/marquee.h"

namespace menu {

/// The side of the screen on which a stage's panel stands.
enum class MatchPos { Left, Right };
DESCRIBED_ENUM(MatchPos);

/// Opens the panel that tells about a stage: it grows to its laid-out size, and then its heading and its decoration
/// move in. Closing is the same backwards.
class MatchInfoAnim : public Component, public IEntranceAnimation {
public:
    DESCRIBED(MatchInfoAnim);

    void SetValuePosXPanel2(MatchPos matchPos);
    /// Waits until the panel's labels have their sizes.
    Routine OnShowAnim();
    Routine OnHideAnim();

    bool IsShowDone() const override { return _isShowDone; }
    bool IsHideDone() const { return _isHideDone; }

private:
    void Show() { StartRoutine(OnShowAnim()); }
    void Hide() { StartRoutine(OnHideAnim()); }

    Weak<UISyncText> uISyncText;
    Weak<RectTransform> PanelTrans;
    Weak<RectTransform> TopbarTrans;
    Weak<RectTransform> DecoTrans;
    Weak<CanvasGroup> DecoCanvasGroup;
    Weak<CanvasGroup> PanelCanvasGroup;
    float Duration = 0.5f;  ///< Seconds for each of the three steps.
    float DelayHide = 0.5f;
    float TopbarPosYStart = 0;
    float TopbarPosYEnd = 0;
    float PosXPanel2 = 0;                ///< Where the panel unfolds from.
    std::vector<float> PosXPanel2Value;  ///< The same, on the left and on the right.
    Vector2 DefaultSizePanel;            ///< Folded.
    Vector2 DefaultPosition;
    Vector3 DefaultScale = Vectors::Zero;
    Vector2 DecoPosStart;
    Vector2 DecoPosEnd;

    bool _isShowDone = false;
    bool _isHideDone = false;
};

/// Moves the panel on the other side out of the way while a stage's toggle is on.
class MatchPanelAnim : public Component {
public:
    DESCRIBED(MatchPanelAnim);

private:
    void OnPlayAnim(bool isOn);

    Weak<RectTransform> RectLeft;
    Weak<RectTransform> RectRight;
    float Duration = 0.5f;
    float DelayTime = 0.5f;  ///< Before the panel comes back.
    MatchPos matchPos = MatchPos::Left;
    Vector2 StartPosL;  ///< In view.
    Vector2 EndPosL;    ///< Out of the way.
    Vector2 StartPosR;
    Vector2 EndPosR;
};

struct LightScalerElement {
    DESCRIBED(LightScalerElement);

    Weak<RectTransform> LightTransform;
    Vector3 StartScale = Vectors::One;
    Vector3 EndScale = Vectors::One;
    float Duration = 1;  ///< One way.
};

/// Lights that swell and shrink for as long as they are on.
class SparkleFlyUpAnimation : public Component {
public:
    DESCRIBED(SparkleFlyUpAnimation);

private:
    void WhenEnabled() override;
    void WhenDisabled() override;

    std::vector<LightScalerElement> LightScalerElements;
};

}  // namespace menu
