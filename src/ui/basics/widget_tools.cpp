#include "ui/basics/widget_tools.h"

#include <algorithm>

#include "engine/animation/tweens.h"
#include "engine/gui/layout/layout.h"
#include "engine/platform/screen.h"
#include "engine/render/camera.h"
#include "engine/text/format.h"
#include "engine/text/number_format.h"
#include "engine/text/parse.h"

namespace data::TUtilitis {
namespace {

bool SticksOutAlong(Axis axis, const RectTransform& child, const RectTransform& parent) {
    constexpr int BottomLeft = 0;
    constexpr int TopRight = 2;
    const auto inner = child.WorldCorners();
    const auto outer = parent.WorldCorners();
    return inner[BottomLeft][axis] < outer[BottomLeft][axis] || inner[TopRight][axis] > outer[TopRight][axis];
}

/// Of a text that `ToText` has written.
float ReadNumber(std::string text) {
    std::erase(text, numberMarks.Thousands);
    std::ranges::replace(text, numberMarks.Decimals, '.');
    return ToNumber<float>(text);
}

}  // namespace

void SetActive(Weak<CanvasGroup> group, bool isOn) {
    group->SetAlpha(isOn ? 1 : 0);
    group->SetBlocksTouches(isOn);
    group->SetInteractable(isOn);
}

void SetTextAndSize(Weak<Text> label, std::string content) {
    label->SetText(std::move(content));
    label->GetRectTransform()->SetHeight(label->PreferredHeight());
}

void ForceUpdateCanvas(Weak<RectTransform> rect) {
    Layout::FlushFor(rect);
    Layout::RebuildNow(rect);
}

bool IsChildOutOfParentY(Weak<RectTransform> child, Weak<RectTransform> parent) {
    return SticksOutAlong(AxisY, *child, *parent);
}

bool IsChildOutOfParent(Weak<RectTransform> child, Weak<RectTransform> parent) {
    return IsChildOutOfParentY(child, parent) || SticksOutAlong(AxisX, *child, *parent);
}

void MoveLastChildToFirst(Weak<Transform> parent) {
    if (parent->ChildCount() > 1) parent->GetObject()->Child(parent->ChildCount() - 1)->SetAsFirstSibling();
}

void MoveFirstChildToLast(Weak<Transform> parent) {
    if (parent->ChildCount() > 1) parent->GetObject()->Child(0)->SetAsLastSibling();
}

Vector2 WorldPosToCanvasPos(Weak<Camera> camera, Vector3 point) {
    return (Vector2(camera->WorldToViewportPoint(point)) - 0.5f) * Screen::Size();
}

Tween TextUpgradeTween(Weak<Text> label, float target, float duration, bool roundToInt) {
    constexpr float PulseScale = 1.2f;
    const auto show = [label, roundToInt](float value) {
        label->SetText(roundToInt ? ToText(Math::Round(value, 0), "N0") : ToText(Math::Round(value, 2)));
    };
    const auto pose = label->GetTransform();
    return Tweens::Sequence(label)
        .Append(Tweens::Value(ReadNumber(label->GetText()), target, duration, show))
        .Insert(0, Tweens::Scale(pose, PulseScale, duration / 2))
        .Insert(duration / 2, Tweens::Scale(pose, 1.0f, duration / 2))
        .OnKill(Bind(label, [=] {
            show(target);
            pose->SetLocalScale({1, 1, 1});
        }));
}

Task<> ProcessInBatches(List<Task<>> tasks, int batchSize) {
    if (batchSize < 1) throw ArgumentError("A batch holds at least one task");
    for (int first = 0; first < tasks.Count(); first += batchSize) {
        const auto batch = tasks.Slice(first, batchSize);
        co_await WhenAll(batch.Items());
    }
}

}  // namespace data::TUtilitis
