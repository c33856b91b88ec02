#include "spare/ui/fitters/size_copiers.h"

#include <algorithm>

#include "common/time/delays.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/tasks/wait.h"

namespace ui {

DESCRIBE_ENUM(UpdateSizeByRefence_WayType, AllTime, PerFrames, OnEnableToSeconds);
DESCRIBE_ENUM(UpdateSizeByRefence_UpdateType, Width, Height, Both);
DESCRIBE(UpdateSizeByRefence, FIELD(refenceRect), FIELD(wayType), FIELD(frameUpdate), FIELD(secondsUpdate),
         FIELD(updateType), FIELD(spaceOffset), METHOD(UpdateSize));
DESCRIBE(AdjustRatioWithRect, FIELD(_rectFollow), FIELD(RatioHeightvsWidth), FIELD(RatioThisWidthVsWidthRectFollow),
         METHOD(Bake));
DESCRIBE(ParticleMaskControlSize, FIELD(_particleMask), FIELD(_scrollView));

namespace {

constexpr float MaskSizingDelay = 1.1f;

}  // namespace

void UpdateSizeByRefence::UpdateSize() {
    if (Approximately(refenceRect->SizeDelta(), _refenceSize)) return;

    _refenceSize = refenceRect->SizeDelta();
    Vector2 size = GetRectTransform()->SizeDelta();
    if (updateType != UpdateSizeByRefence_UpdateType::Height) size.x = _refenceSize.x;
    if (updateType != UpdateSizeByRefence_UpdateType::Width) size.y = _refenceSize.y;
    GetRectTransform()->SetSizeDelta(size + spaceOffset);
}

void UpdateSizeByRefence::WhenEnabled() {
    _routine.Stop();
    _routine = StartRoutine(Follow());
}

Routine UpdateSizeByRefence::Follow() {
    using enum UpdateSizeByRefence_WayType;
    for (float elapsed = 0; wayType != OnEnableToSeconds || elapsed < secondsUpdate; elapsed += Time::Delta()) {
        UpdateSize();
        co_await WaitFrames(wayType == PerFrames ? std::max(frameUpdate, 1) : 1);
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

}  // namespace ui
