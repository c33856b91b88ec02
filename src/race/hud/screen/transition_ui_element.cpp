#include "race/hud/screen/transition_ui_element.h"

#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"

namespace race {

DESCRIBE(TransitionUI_Config, FIELD(NewPosOffset), FIELD(CanReverseLayout));
DESCRIBE(TransitionUIElement, FIELD(RectTrans).Optional(), FIELD(TransitionUIConfig).Optional());
DESCRIBE(SeparateUIChild, FIELD(_newParent).Optional());

void TransitionUIElement::Setup(int layoutReverse) {
    if (!RectTrans || !TransitionUIConfig) return;
    _move.Kill();
    DefaultPosition = RectTrans->AnchoredPosition();
    TransitionPosition =
        DefaultPosition + TransitionUIConfig->NewPosOffset * static_cast<float>(CanReverseLayout() ? layoutReverse : 1);
    if (_isAway) StartTransition(0);
}

void TransitionUIElement::ReSetup(int layoutReverse) const {
    if (CanReverseLayout()) RectTrans->SetLocalScale({static_cast<float>(-layoutReverse), 1, 1});
}

void TransitionUIElement::DoAnchorPos(bool isAway, float seconds) {
    if (!RectTrans || !TransitionUIConfig) return;
    _move.Kill();
    _isAway = isAway;
    const Vector2 to = isAway ? TransitionPosition : DefaultPosition;
    if (seconds <= 0) return RectTrans->SetAnchoredPosition(to);
    _move = Tweens::Slide(RectTrans, to, seconds).From(isAway ? DefaultPosition : TransitionPosition);
}

void SeparateUIChild::WhenEnabled() {
    if (!_cloneRect) {
        const auto rect = GetRectTransform();
        _cloneRect = RectTransform::Create("CloneRect", _rootParent);
        _cloneRect->SetAnchors(rect->AnchorMin(), rect->AnchorMax());
        _cloneRect->SetPivot(rect->Pivot());
        _cloneRect->SetSizeDelta(rect->SizeDelta());
        _cloneRect->SetAnchoredPosition(rect->AnchoredPosition());
        _cloneRect->SetLocalRotation(rect->LocalRotation());
        _cloneRect->SetLocalScale(rect->LocalScale());
    }
    GetObject()->SetParent(_newParent);
}

}  // namespace race
