#include "spare/menu/campaign/map/panel_animations.h"

#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"
#include "engine/tasks/wait.h"

namespace menu {

DESCRIBE_ENUM(MatchPos, Left, Right);
DESCRIBE(MatchInfoAnim, FIELD(uISyncText), FIELD(PanelTrans), FIELD(TopbarTrans), FIELD(DecoTrans),
         FIELD(DecoCanvasGroup), FIELD(PanelCanvasGroup), FIELD(Duration), FIELD(DelayHide), FIELD(TopbarPosYStart),
         FIELD(TopbarPosYEnd), FIELD(PosXPanel2), FIELD(PosXPanel2Value), FIELD(DefaultSizePanel),
         FIELD(DefaultPosition), FIELD(DefaultScale), FIELD(DecoPosStart), FIELD(DecoPosEnd), METHOD(Show),
         METHOD(Hide));
DESCRIBE(MatchPanelAnim, FIELD(RectLeft), FIELD(RectRight), FIELD(Duration), FIELD(DelayTime), FIELD(matchPos),
         FIELD(StartPosL), FIELD(EndPosL), FIELD(StartPosR), FIELD(EndPosR), METHOD(OnPlayAnim));
DESCRIBE(LightScalerElement, FIELD(LightTransform), FIELD(StartScale), FIELD(EndScale), FIELD(Duration));
DESCRIBE(SparkleFlyUpAnimation, FIELD(LightScalerElements));

void MatchInfoAnim::SetValuePosXPanel2(MatchPos matchPos) {
    PosXPanel2 = PosXPanel2Value.at(static_cast<std::size_t>(matchPos));
}

Routine MatchInfoAnim::OnShowAnim() {
    _isShowDone = false;
    PanelCanvasGroup->SetAlpha(0);
    co_await WaitUntil(Bind(uISyncText, &UISyncText::IsInitDone));
    co_await WaitSeconds(DelayHide);

    const Vector2 place = PanelTrans->AnchoredPosition();
    const Vector2 size = PanelTrans->SizeDelta();
    PanelTrans->SetAnchoredPosition(DefaultPosition);
    PanelTrans->SetSizeDelta(DefaultSizePanel);
    PanelTrans->SetLocalScale(DefaultScale);

    Tweens::Scale(PanelTrans, Vectors::One, Duration).With(Ease::Linear);
    Tweens::Slide(PanelTrans, Along::X, PosXPanel2, Duration).With(Ease::Linear);
    Tweens::Fade(PanelCanvasGroup, 1, Duration).With(Ease::Linear);
    co_await WaitSeconds(Duration);

    Tweens::Slide(PanelTrans, place, Duration).With(Ease::Linear);
    Tweens::Resize(PanelTrans, size, Duration).With(Ease::Linear);
    co_await WaitSeconds(Duration);

    DecoCanvasGroup->SetAlpha(1);
    Tweens::Slide(TopbarTrans, Along::Y, TopbarPosYStart, Duration).From(TopbarPosYEnd).With(Ease::Linear);
    Tweens::Slide(DecoTrans, DecoPosEnd, Duration).From(DecoPosStart).With(Ease::Linear);
    co_await WaitSeconds(Duration);
    _isShowDone = true;
}

Routine MatchInfoAnim::OnHideAnim() {
    _isHideDone = false;
    Tweens::Slide(TopbarTrans, Along::Y, TopbarPosYEnd, Duration).From(TopbarPosYStart).With(Ease::Linear);
    Tweens::Slide(DecoTrans, DecoPosStart, Duration).From(DecoPosEnd).With(Ease::Linear);
    co_await WaitSeconds(Duration);

    DecoCanvasGroup->SetAlpha(0);
    Tweens::Slide(PanelTrans, Along::X, PosXPanel2, Duration).With(Ease::Linear);
    Tweens::Resize(PanelTrans, DefaultSizePanel, Duration).With(Ease::Linear);
    co_await WaitSeconds(Duration);

    Tweens::Scale(PanelTrans, DefaultScale, Duration).With(Ease::Linear);
    Tweens::Fade(PanelCanvasGroup, 0, Duration).With(Ease::Linear);
    co_await WaitSeconds(Duration);
    _isHideDone = true;
}

void MatchPanelAnim::OnPlayAnim(bool isOn) {
    const bool isLeft = matchPos == MatchPos::Right;
    const auto panel = isLeft ? RectLeft : RectRight;
    const Vector2 shown = isLeft ? StartPosL : StartPosR;
    const Vector2 hidden = isLeft ? EndPosL : EndPosR;
    Tweens::Kill(panel);
    if (isOn) {
        Tweens::Slide(panel, hidden, Duration).With(Ease::Linear);
    } else {
        Tweens::Slide(panel, shown, Duration).After(DelayTime).With(Ease::Linear);
    }
}

void SparkleFlyUpAnimation::WhenEnabled() {
    for (const auto& light : LightScalerElements) {
        Tweens::Kill(light.LightTransform);
        light.LightTransform->SetLocalScale(light.StartScale);
        Tweens::Scale(light.LightTransform, light.EndScale, light.Duration)
            .With(Ease::InOutSine)
            .Repeat(Tween::Forever, Loop::Yoyo);
    }
}

void SparkleFlyUpAnimation::WhenDisabled() {
    for (const auto& light : LightScalerElements) {
        if (light.LightTransform) Tweens::Kill(light.LightTransform);
    }
}

}  // namespace menu
