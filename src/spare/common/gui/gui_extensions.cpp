/*
 * Places rectangles by one another even when their parents differ. Positions go through a common
 * space, the world or the pixels of the screen, and then into the space of the target's parent.
 */
#include "spare/common/gui/gui_extensions.h"

#include "engine/render/camera.h"

namespace common::TorvicExtensions {
namespace {

// On an overlay canvas, world positions already are pixels; otherwise a camera has to project
// them.
Vector2 PixelOf(Weak<RectTransform> rect, DrawSpace space, Weak<Camera> camera) {
    if (space == DrawSpace::Overlay) return Vector2(rect->Position());
    return Vector2((camera ? camera : Camera::Main())->WorldToScreenPoint(rect->Position()));
}

}  // namespace

void CopyRectTransformInWorldSpace(Weak<RectTransform> destination, Weak<RectTransform> source) {
    if (!destination || !source) return Log::Error("Source or Destination RectTransform is null!");

    destination->SetSizeDelta(source->SizeDelta());
    destination->SetAnchors(source->AnchorMin(), source->AnchorMax());
    destination->SetPivot(source->Pivot());
    // Takes the source's world position into the space of the destination's parent, which must
    // exist, and flattens the depth to 0.
    destination->SetLocalPosition({Vector2(destination->Parent()->InverseTransformPoint(source->Position())), 0});
    destination->SetLocalRotation(source->LocalRotation());
    destination->SetLocalScale(source->LocalScale());
}

void SetPositionRelativeTo(Weak<RectTransform> targetUI, Weak<RectTransform> referenceUI, Vector2 offset,
                           DrawSpace renderModeCanvas, Weak<Camera> camera) {
    if (renderModeCanvas == DrawSpace::Overlay)
        return targetUI->SetPosition(referenceUI->Position() + Vector3(offset, 0));

    const auto local = targetUI->ParentRect()->ScreenToLocal(PixelOf(referenceUI, renderModeCanvas, camera) + offset);
    // Without a point on the parent's plane the target stays where it is.
    if (local) targetUI->SetLocalPosition({*local, 0});
}

// The target's pixel minus the reference's: (300, 200) and (250, 180) give (50, 20). It is the
// offset that `SetPositionRelativeTo` takes for the same canvas and camera.
Vector2 GetOffsetFrom(Weak<RectTransform> targetUI, Weak<RectTransform> referenceUI, DrawSpace renderModeCanvas,
                      Weak<Camera> camera) {
    return PixelOf(targetUI, renderModeCanvas, camera) - PixelOf(referenceUI, renderModeCanvas, camera);
}

}  // namespace common::TorvicExtensions
