#pragma once

#include "engine/core/weak.h"

namespace engine {

class RectTransform;

/// Indexes a `Vector2`.
enum Axis { AxisX, AxisY };

/// What a rectangle asks of the layout group that places it, along one axis.
struct SizeWish {
    float Min = 0;
    float Preferred = 0;
    float Flex = 0;        ///< Its share of the room that is left over.
    bool IsFixed = false;  ///< It has a size of its own, so the group does not stretch it.
};

/// Sizes and places whatever layout groups and `FitToContent` govern. Widths are settled before heights, because the
/// height of text depends on its width.
namespace Layout {

/// A `LayoutElement` has the first word, then the size that the rectangle was given, then its content.
SizeWish Measure(const RectTransform& rect, Axis axis);
/// What the rectangle's layout group, text or picture needs.
float ContentSize(const RectTransform& rect, Axis axis);

/// Whether a layout group on its parent places it.
bool IsPlacedByGroup(const RectTransform& rect);

/// Has the layout that the rectangle takes part in redone before the next picture. A hidden screen waits until it
/// shows.
void MarkDirty(Weak<RectTransform> rect);
/// Lays out the rectangle and all below it at once, for code that reads sizes right after changing them.
void RebuildNow(Weak<RectTransform> rect);
/// Does all that is marked. The frame calls it after the late callbacks.
void Flush();
/// The same, and also for the hidden screen that the rectangle may be on.
void FlushFor(Weak<RectTransform> rect);
/// Whether anything has been marked since the last flush.
bool IsPending();

/// How many layouts have been redone since the engine started.
int RebuildCount();

}  // namespace Layout

}  // namespace engine
