#include "ui/fitters/size_followers.h"

#include <algorithm>

#include "common/time/delays.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/tasks/wait.h"

namespace ui {

DESCRIBE_ENUM(UpdateSizeByRefence_WayType, AllTime, PerFrames, OnEnableToSeconds);
DESCRIBE_ENUM(UpdateSizeByRefence_UpdateType, Width, Height, Both);
DESCRIBE(UpdateSizeByRefence, FIELD(_refenceRect), FIELD(_wayType), FIELD(_frameUpdate), FIELD(_secondsUpdate),
         FIELD(_updateType), FIELD(_spaceOffset), METHOD(UpdateSize));
DESCRIBE(AdjustRatioWithRect, FIELD(_rectFollow), FIELD(RatioHeightvsWidth), FIELD(RatioThisWidthVsWidthRectFollow),
         METHOD(Bake));
DESCRIBE(ParticleMaskControlSize, FIELD(_particleMask), FIELD(_scrollView));
DESCRIBE(RectTransformPreset, FIELD(AnchoredPosition), FIELD(SizeDelta), FIELD(LocalScale), FIELD(Pivot),
         FIELD(AnchorMin), FIELD(AnchorMax));

namespace {

constexpr float MaskSizingDelay = 1.1f;

}  // namespace

void UpdateSizeByRefence::UpdateSize() {
    if (Approximately(_refenceRect->SizeDelta(), _refenceSize)) return;

    _refenceSize = _refenceRect->SizeDelta();
    Vector2 size = GetRectTransform()->SizeDelta();
    if (_updateType != UpdateSizeByRefence_UpdateType::Height) size.x = _refenceSize.x;
    if (_updateType != UpdateSizeByRefence_UpdateType::Width) size.y = _refenceSize.y;
    GetRectTransform()->SetSizeDelta(size + _spaceOffset);
}

void UpdateSizeByRefence::WhenEnabled() {
    _routine.Stop();
    _routine = StartRoutine(Follow());
}

Routine UpdateSizeByRefence::Follow() {
    using enum UpdateSizeByRefence_WayType;
    for (float elapsed = 0; _wayType != OnEnableToSeconds || elapsed < _secondsUpdate; elapsed += Time::Delta()) {
        UpdateSize();
        co_await WaitFrames(_wayType == PerFrames ? std::max(_frameUpdate, 1) : 1);
    }
}

void AdjustRatioWithRect::Bake() {
    const Vector2 size = GetRectTransform()->Size();
    RatioHeightvsWidth = size.y / size.x;
    RatioThisWidthVsWidthRectFollow = size.x / _rectFollow->Width();
}

void ParticleMaskControlSize::WhenStarted() {
    Helper::Delay(this, MaskSizingDelay, [this] {
        const auto mask = _particleMask->GetRectTransform();
        if (mask->Width() > 0)
            mask->SetLocalScale({_scrollView->Width() / mask->Width(), mask->LocalScale().y, mask->LocalScale().z});
    });
}

RectTransformPreset::RectTransformPreset(Weak<RectTransform> rectTransform)
    : AnchoredPosition(rectTransform->AnchoredPosition()),
      SizeDelta(rectTransform->SizeDelta()),
      LocalScale(rectTransform->LocalScale()),
      Pivot(rectTransform->Pivot()),
      AnchorMin(rectTransform->AnchorMin()),
      AnchorMax(rectTransform->AnchorMax()) {}

void RectTransformPreset::ApplyTo(Weak<RectTransform> rectTransform) const {
    rectTransform->SetAnchoredPosition(AnchoredPosition);
    rectTransform->SetSizeDelta(SizeDelta);
    rectTransform->SetLocalScale(LocalScale);
    rectTransform->SetPivot(Pivot);
    rectTransform->SetAnchors(AnchorMin, AnchorMax);
}

}  // namespace ui
