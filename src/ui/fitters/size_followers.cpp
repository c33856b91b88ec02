#include "ui/fitters/size_followers.h"

#include "engine/core/describe.h"

namespace ui {

DESCRIBE(RectTransformPreset, FIELD(anchoredPosition), FIELD(sizeDelta), FIELD(localScale), FIELD(pivot),
         FIELD(anchorMin), FIELD(anchorMax));

RectTransformPreset::RectTransformPreset(Weak<RectTransform> rectTransform)
    : anchoredPosition(rectTransform->AnchoredPosition()),
      sizeDelta(rectTransform->SizeDelta()),
      localScale(rectTransform->LocalScale()),
      pivot(rectTransform->Pivot()),
      anchorMin(rectTransform->AnchorMin()),
      anchorMax(rectTransform->AnchorMax()) {}

void RectTransformPreset::ApplyTo(Weak<RectTransform> rectTransform) const {
    rectTransform->SetAnchoredPosition(anchoredPosition);
    rectTransform->SetSizeDelta(sizeDelta);
    rectTransform->SetLocalScale(localScale);
    rectTransform->SetPivot(pivot);
    rectTransform->SetAnchors(anchorMin, anchorMax);
}

}  // namespace ui
