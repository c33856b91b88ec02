#pragma once

#include "engine/gui/canvas.h"
#include "ui/layer.h"

namespace ui {

enum class UpdateSizeByRefence_WayType { AllTime, PerFrames, OnEnableToSeconds };
DESCRIBED_ENUM(UpdateSizeByRefence_WayType);

enum class UpdateSizeByRefence_UpdateType { Width, Height, Both };
DESCRIBED_ENUM(UpdateSizeByRefence_UpdateType);

/// Follows the size delta of another rectangle.
class UpdateSizeByRefence : public GuiComponent {
public:
    DESCRIBED(UpdateSizeByRefence);

    /// Nothing while the other's size stays the same.
    void UpdateSize();

private:
    void WhenEnabled() override;
    Routine Follow();

    Weak<RectTransform> refenceRect;
    UpdateSizeByRefence_WayType wayType = UpdateSizeByRefence_WayType::AllTime;
    int frameUpdate = 5;
    float secondsUpdate = 1;
    UpdateSizeByRefence_UpdateType updateType = UpdateSizeByRefence_UpdateType::Both;
    Vector2 spaceOffset;  ///< Also added, at each change, to an axis that does not follow.

    Vector2 _refenceSize;
    RoutineHandle _routine;
};

/// Records the proportions of its rectangle.
class AdjustRatioWithRect : public GuiComponent {
public:
    DESCRIBED(AdjustRatioWithRect);

    void Bake();

    float RatioHeightvsWidth = 0;
    float RatioThisWidthVsWidthRectFollow = 0;

private:
    Weak<RectTransform> _rectFollow;
};

/// Stretches the clip around some particles to the width of a list, once the screen has opened.
class ParticleMaskControlSize : public Component {
public:
    DESCRIBED(ParticleMaskControlSize);

private:
    void WhenStarted() override;

    Weak<RectClip> _particleMask;
    Weak<RectTransform> _scrollView;
};

}  // namespace ui
