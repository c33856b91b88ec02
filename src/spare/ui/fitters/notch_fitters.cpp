#include "spare/ui/fitters/notch_fitters.h"

#include "engine/core/describe.h"
#include "engine/gui/canvas.h"
#include "engine/platform/screen.h"

namespace ui {

DESCRIBE(NotchHelper);
DESCRIBE(NotchAdjuster, FIELD(rectPanelSafes), FIELD(HaveNotch), FIELD(rect1).Optional(), FIELD(rect2).Optional());
DESCRIBE(SafeAreaUIAdjuster);
DESCRIBE(SafeAreaUIAdjusterInGame);
DESCRIBE(UnsafeAreaUIAdjuster);

namespace {

/// As a fraction of the screen's height; 1 without a cutout.
float CutoutLowerEdge() {
    return Screen::SafeArea().Max().y / Screen::Size().y;
}

}  // namespace

void NotchAdjuster::SetUIHaveNotch(bool isNotch) {
    if (HaveNotch) rect1->GetObject()->SetSiblingIndex(rect2->GetObject()->SiblingIndex() + (isNotch ? 1 : -1));
}

std::optional<Rect> NotchAdjuster::DetectCutout() {
    IsNotch = CutoutLowerEdge() < 1;
    SetUIHaveNotch(IsNotch);
    if (!IsNotch) return std::nullopt;

    const float lowerEdge = Screen::SafeArea().Max().y;
    return Rect{0, lowerEdge, Screen::Size().x, Screen::Size().y - lowerEdge};
}

void SafeAreaUIAdjuster::WhenCreated() {
    DetectCutout();
    for (const auto& panel : rectPanelSafes) {
        if (!panel) {
            if (IsNotch) Log::Info("Null in list");
            continue;
        }
        panel->SetAnchors(IsNotch ? panel->AnchorMin() : Vector2(), {1, CutoutLowerEdge()});
        panel->SetAnchoredPosition({});
    }
}

void SafeAreaUIAdjusterInGame::WhenCreated() {
    const Rect safe = Screen::SafeArea();
    Log::Info("CUTOUT NUMBER:     ({:.2f}, {:.2f}) ({:.2f}, {:.2f})", safe.Min().x, safe.Min().y, safe.Max().x,
              safe.Max().y);
    const auto cutout = DetectCutout();
    if (!cutout) return;

    for (const auto& panel : rectPanelSafes) {
        if (!panel) {
            Log::Error("Null in list");
            continue;
        }
        const auto tested = panel->Name() == "LapUIparent" ? RectTransform::Of(panel->Child(0)) : panel;
        if (!tested->ScreenRect().Overlaps(*cutout)) continue;
        panel->SetAnchoredY(panel->AnchoredPosition().y - cutout->Size().y / Canvas::RootOf(panel)->ScaleFactor());
    }
}

void UnsafeAreaUIAdjuster::WhenCreated() {
    GetRectTransform()->SetAnchorMin({0, CutoutLowerEdge()});
}

}  // namespace ui
