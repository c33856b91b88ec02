#pragma once

#include "ui/layer.h"

namespace ui {

/// Where a rectangle was, to put one there again.
struct RectTransformPreset {
    DESCRIBED(RectTransformPreset);

    RectTransformPreset() = default;
    explicit RectTransformPreset(Weak<RectTransform> rectTransform);
    void ApplyTo(Weak<RectTransform> rectTransform) const;

    Vector2 anchoredPosition;
    Vector2 sizeDelta;
    Vector3 localScale{1, 1, 1};
    Vector2 pivot{0.5f, 0.5f};
    Vector2 anchorMin{0.5f, 0.5f};
    Vector2 anchorMax{0.5f, 0.5f};
};

}  // namespace ui
