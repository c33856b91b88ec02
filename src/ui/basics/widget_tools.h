#pragma once

#include "engine/animation/tween.h"
#include "engine/core/list.h"
#include "engine/gui/canvas.h"
#include "engine/gui/controls/control.h"
#include "engine/gui/rect_transform.h"
#include "engine/gui/text/text.h"
#include "ui/layer.h"

namespace engine {
class Camera;
}

namespace data::TUtilitis {

/// Shows or hides what is in the group, and lets touches reach it or pass it, without deactivating anything.
void SetActive(Weak<CanvasGroup> group, bool isOn);

inline void ChangeImageAlpha(Weak<Graphic> image, float alpha) {
    image->SetAlpha(alpha);
}
inline void ChangeTextAlpha(Weak<Text> label, float alpha) {
    label->SetAlpha(alpha);
}
/// Also makes the label as high as its text.
void SetTextAndSize(Weak<Text> label, std::string content);
/// The button no longer fades while it is locked.
inline void SetHighLightInteractable(Weak<Control> button) {
    button->SetDisabledTint(Colors::White);
}
/// Does all layout that is due, also on a hidden screen, and then the rectangle's.
void ForceUpdateCanvas(Weak<RectTransform> rect);

// Whether any of the child sticks out: at the top or bottom, or on any side.
bool IsChildOutOfParentY(Weak<RectTransform> child, Weak<RectTransform> parent);
bool IsChildOutOfParent(Weak<RectTransform> child, Weak<RectTransform> parent);

void MoveLastChildToFirst(Weak<Transform> parent);
void MoveFirstChildToLast(Weak<Transform> parent);

/// In pixels from the middle of the screen.
Vector2 WorldPosToCanvasPos(Weak<Camera> camera, Vector3 point);

/// Counts from the number that the label shows, with a pulse. However the tween ends, the label then shows the target.
Tween TextUpgradeTween(Weak<Text> label, float target, float duration, bool roundToInt);

/// Waits for the tasks so many at a time. The first batch that fails ends the wait with its error.
Task<> ProcessInBatches(List<Task<>> tasks, int batchSize);

}  // namespace data::TUtilitis
