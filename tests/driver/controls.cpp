/*
 * Finds the controls on the screen through the graphics that take part in hit tests. From each
 * graphic it climbs to the control around it. ControlsInReach then tries points of each control
 * against the same collection, until one has that control on top.
 */
#include "tests/driver/controls.h"

#include <algorithm>

#include "engine/gui/graphics/graphic.h"
#include "engine/gui/graphics/visible_graphics.h"
#include "engine/gui/layout/layout.h"
#include "engine/gui/rect_transform.h"
#include "engine/platform/screen.h"

namespace driver {

namespace {

VisibleGraphics Touchables() {
    Layout::Flush();
    VisibleGraphics visible;
    visible.Collect(VisibleGraphics::Purpose::HitTest);
    return visible;
}

std::vector<Weak<Control>> ControlsOf(const VisibleGraphics& visible) {
    std::vector<Weak<Control>> controls;
    for (const auto& sheet : visible.Sheets()) {
        for (const auto& item : visible.ItemsOf(sheet)) {
            const auto control = item.Source->FindInParents<Control>();
            // Several graphics may belong to one control, which is listed once, where the first of
            // them comes.
            if (control && std::ranges::count(controls, control) == 0) controls.push_back(control);
        }
    }
    return controls;
}

}  // namespace

std::vector<Weak<Control>> ControlsInView() {
    return ControlsOf(Touchables());
}

std::vector<ControlInReach> ControlsInReach() {
    const auto visible = Touchables();
    std::vector<ControlInReach> inReach;
    for (const auto& control : ControlsOf(visible)) {
        // Cut to the screen, so a control that is half outside is tried in the half that shows.
        const Rect area = RectTransform::Of(control)->ScreenRect().Intersection(Rect::FromMinMax({}, Screen::Size()));
        if (area.IsEmpty() || !control->AcceptsInput()) continue;

        // The middle comes first, then points near the edges, for a cover may hide only a part.
        for (const auto& share : {Vector2(0.5f, 0.5f), {0.5f, 0.95f}, {0.5f, 0.05f}, {0.05f, 0.5f}, {0.95f, 0.5f}}) {
            const auto hits = visible.FindAt(area.PointAt(share));
            if (hits.empty() || hits.front()->FindInParents<Control>() != control) continue;
            inReach.push_back({control, area.PointAt(share)});
            break;
        }
    }
    return inReach;
}

}  // namespace driver
