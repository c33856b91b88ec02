/*
 * Switches arrows by their distance and direction from the main camera. `Reload` colours them and
 * puts them out; after that `Process` hands those with a direction type to `Judge`, which lights
 * an arrow, fades it, puts it out or leaves it alone. The camera's transform is cached on first
 * use, so nothing is judged until a main camera exists.
 */
#include "race/track/trackside/giving_direction_arrows.h"

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/render/camera.h"
#include "engine/scene/transform.h"
#include "race/track/trackside/direction_arrow.h"

namespace race {
namespace {

constexpr float MaxCheckAngle = 90;
constexpr float MaxCheckDistance = 350;
constexpr float DistanceFadeOut = 30;
constexpr float MinCheckDistance = 10;
/// One frame in so many goes without a check.
constexpr int RestingFramePeriod = 3;

}  // namespace

DESCRIBE(GivingDirectionArrows, FIELD(ArrowDatas));

void GivingDirectionArrows::Reload() {
    for (const auto& arrow : ArrowDatas) {
        arrow->SetArrowColor();
        arrow->FadeOutImmediately();
    }
}

void GivingDirectionArrows::Process(float) {
    if (!_cameraTransform && Camera::Main()) _cameraTransform = Camera::Main()->GetTransform();
    // Rests on frames 0, 3, 6 and so on, so two frames in three do the checks.
    if (!_cameraTransform || Time::FrameCount() % RestingFramePeriod == 0) return;

    for (const auto& arrow : ArrowDatas) {
        if (arrow && arrow->DirectionType != GivingDirectionType::None) Judge(*arrow);
    }
}

void GivingDirectionArrows::Judge(DirectionArrow& arrow) const {
    const Vector3 toArrow = arrow.GetTransform()->Position() - _cameraTransform->Position();
    // The range test comes first because the fade-out test has no lower limit. In front of the
    // camera, 10 up to 30 fades out and 30 up to 350 lights up. An arrow within range but behind
    // the camera keeps its state.
    if (IsOutOfDistanceRange(SqrLength(toArrow))) {
        arrow.FadeOutImmediately();
    } else if (ShouldFadeInArrow(toArrow)) {
        ActivateArrow(arrow, Length(toArrow));
    } else if (ShouldFadeOutArrow(toArrow)) {
        arrow.StartFadeOut();
    }
}

bool GivingDirectionArrows::ShouldFadeInArrow(Vector3 toArrow) const {
    return Length(toArrow) >= DistanceFadeOut && IsArrowInFront(toArrow);
}

bool GivingDirectionArrows::ShouldFadeOutArrow(Vector3 toArrow) const {
    return Length(toArrow) < DistanceFadeOut && IsArrowInFront(toArrow);
}

bool GivingDirectionArrows::IsOutOfDistanceRange(float sqrDistance) {
    return sqrDistance < MinCheckDistance * MinCheckDistance || sqrDistance >= MaxCheckDistance * MaxCheckDistance;
}

bool GivingDirectionArrows::IsArrowInFront(Vector3 toArrow) const {
    return Angle(_cameraTransform->Forward(), toArrow) <= MaxCheckAngle;
}

void GivingDirectionArrows::ActivateArrow(DirectionArrow& arrow, float distance) {
    arrow.SetEnabled(true);
    arrow.FadeInImmediately();
    // The board reaches zero where the fade-out begins: at a distance of 130 it gets 100.
    if (arrow.GivingDirectionBoard) arrow.GivingDirectionBoard->SetDistance(distance - DistanceFadeOut);
}

}  // namespace race
