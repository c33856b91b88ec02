#pragma once

#include "common/layer.h"
#include "engine/gui/canvas.h"
#include "engine/gui/graphics/graphic.h"

namespace common::Helper {

/// Lays out the rectangle and all below it at once.
inline void RebuildLayout(Weak<RectTransform> rectTransform) {
    Layout::RebuildNow(rectTransform);
}

}  // namespace common::Helper

namespace common::TorvicExtensions {

/// Absent when the object is, or has a plain transform.
inline Weak<RectTransform> AsRectTransform(Weak<SceneMember> member) {
    return RectTransform::Of(member);
}

/// Ignores an absent graphic.
inline void SetAlpha(Weak<Graphic> graphic, float alpha) {
    if (graphic) graphic->SetAlpha(Math::Clamp01(alpha));
}

/// Lays one rectangle of an overlay canvas over another, whatever their parents.
void CopyRectTransformInWorldSpace(Weak<RectTransform> destination, Weak<RectTransform> source);

// Offsets are in pixels. Unless the canvas is an overlay, the main camera stands in for an absent one.
void SetPositionRelativeTo(Weak<RectTransform> targetUI, Weak<RectTransform> referenceUI, Vector2 offset,
                           DrawSpace renderModeCanvas = DrawSpace::Overlay, Weak<Camera> camera = {});
Vector2 GetOffsetFrom(Weak<RectTransform> targetUI, Weak<RectTransform> referenceUI,
                      DrawSpace renderModeCanvas = DrawSpace::Overlay, Weak<Camera> camera = {});

}  // namespace common::TorvicExtensions
