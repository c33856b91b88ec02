#include "menu/market/filters/fold_out.h"

#include "common/time/delays.h"
#include "engine/core/describe.h"
#include "engine/gui/layout/layout.h"

namespace menu {

DESCRIBE(FoldOut, FIELD(toggleShow), FIELD(arrow), FIELD(frame), FIELD(content), FIELD(animTime));

void FoldOut::WhenCreated() {
    toggleShow->OnValueChanged += Bind(this, &FoldOut::OnToggleChange);
    Unfold(toggleShow->IsOn() ? 1 : 0);
}

void FoldOut::SetAdvanceFilterShow(bool isShow, bool canFold) {
    _folding.Stop();
    toggleShow->SetIsOnWithoutNotify(isShow);
    toggleShow->SetInteractable(canFold);
    arrow->GetObject()->SetActive(canFold);
    Unfold(isShow ? 1 : 0);
}

void FoldOut::OnToggleChange(bool isShow) {
    _folding.Stop();
    _folding = Helper::To(this, _share, Bind(this, &FoldOut::Unfold), isShow ? 1 : 0, animTime);
}

void FoldOut::Unfold(float share) {
    _share = share;
    arrow->SetLocalEulerAngles({0, 0, Math::Lerp(90, 0, share)});
}

void FoldOut::LateInFrame() {
    frame->SetPreferredHeight(Layout::ContentSize(*content, AxisY) * _share);
}

}  // namespace menu
