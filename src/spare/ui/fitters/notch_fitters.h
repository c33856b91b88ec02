#pragma once

#include <optional>
#include <vector>

#include "engine/gui/gui_component.h"
#include "engine/gui/rect_transform.h"
#include "ui/layer.h"

namespace ui {

// These act once, when they are created. The cutout is the band of the screen above its safe area.

/// Marks an object that has to do with the cutout.
class NotchHelper : public Component {
public:
    DESCRIBED(NotchHelper);
};

/// The base of those that keep panels clear of the cutout.
class NotchAdjuster : public Component {
public:
    DESCRIBED(NotchAdjuster);

    /// Puts the first rectangle just above the second, or without a notch just below it.
    void SetUIHaveNotch(bool isNotch);

    bool IsNotch = false;

protected:
    /// In pixels. Also sets `IsNotch` and orders the two rectangles.
    std::optional<Rect> DetectCutout();

    std::vector<Weak<RectTransform>> rectPanelSafes;

private:
    bool HaveNotch = false;  ///< Whether the two rectangles are reordered.
    Weak<RectTransform> rect1;
    Weak<RectTransform> rect2;
};

/// Ends full-screen panels at the cutout.
class SafeAreaUIAdjuster : public NotchAdjuster {
public:
    DESCRIBED(SafeAreaUIAdjuster);

private:
    void WhenCreated() override;
};

/// Moves down those of the race's panels that the cutout would cover.
class SafeAreaUIAdjusterInGame : public NotchAdjuster {
public:
    DESCRIBED(SafeAreaUIAdjusterInGame);

private:
    void WhenCreated() override;
};

/// Makes its panel cover the cutout.
class UnsafeAreaUIAdjuster : public GuiComponent {
public:
    DESCRIBED(UnsafeAreaUIAdjuster);

private:
    void WhenCreated() override;
};

}  // namespace ui
