/*
 * Answers questions about the visible GUI from the graphics that would be drawn and their clipped
 * areas in pixels. Each query builds a new list with `FindShownGraphics`, so nothing is kept
 * between calls and each costs a full collection. The list runs from the top down, which makes the
 * first match the topmost. `PressPoint` takes candidate points from these areas and asks
 * `PointerRouter` what a press there would reach.
 */
#include "engine/gui/screen_reader.h"

#include <algorithm>

#include <glm/common.hpp>

#include "engine/gui/canvas.h"
#include "engine/gui/graphics/visible_graphics.h"
#include "engine/gui/input/pointer_router.h"
#include "engine/gui/text/text.h"
#include "engine/platform/screen.h"

namespace engine::ScreenReader {

namespace {

struct ShownGraphic {
    Weak<Graphic> Source;
    Rect Area;
};

/// The topmost first.
std::vector<ShownGraphic> FindShownGraphics() {
    // The areas are read from the rectangles, so pending layout has to be settled first.
    Layout::Flush();
    VisibleGraphics visible;
    visible.Collect(VisibleGraphics::Purpose::Drawing);

    std::vector<ShownGraphic> shown;
    for (const auto& sheet : visible.Sheets()) {
        const bool isInWorld = sheet.Root->Space() == DrawSpace::World;
        for (const auto& item : visible.ItemsOf(sheet)) {
            const Rect window = isInWorld ? Rect::FromMinMax({}, Screen::Size()) : item.Window;
            const Rect area = item.Source->GetRectTransform()->ScreenRect().Intersection(window);
            // A graphic with no alpha is kept if it catches touches, since its area still matters
            // to `PressPoint`.
            const bool matters = item.Source->Alpha() > 0 || item.Source->CatchesTouches();
            if (matters && !area.IsEmpty()) shown.push_back({item.Source, area});
        }
    }
    std::ranges::reverse(shown);
    return shown;
}

// The last name must be the object's own, and the rest may match any ancestor, so levels can be
// left out. "Shop/Buy" fits a Buy in a Panel in a Shop: Panel fails, then Shop matches.
bool MatchesPath(Weak<SceneObject> object, std::string_view path) {
    const auto slash = path.rfind('/');
    if (slash == path.npos) return object->Name() == path;
    if (object->Name() != path.substr(slash + 1)) return false;

    for (auto above = object->Parent(); above; above = above->Parent()) {
        if (MatchesPath(above, path.substr(0, slash))) return true;
    }
    return false;
}

bool PressReaches(Weak<SceneObject> object, Vector2 point) {
    if (!PointerRouter::TakesTap(point)) return false;
    const auto hit = PointerRouter::HitTest(point);
    // No hit gives false; a hit on the object or below it gives true.
    if (!hit || hit->IsWithin(object)) return static_cast<bool>(hit);

    // A label lets the press through to the body of its button. A control must catch it itself.
    if (object->Find<IPressHandler>() || object->Find<IClickHandler>()) return false;
    return object->IsWithin(hit) || object->IsWithin(PointerRouter::FindPressTarget(point));
}

std::optional<Rect> AreaOf(Weak<SceneObject> object, bool onlyOfWhatCatches) {
    std::optional<Rect> total;
    for (const auto& [graphic, area] : FindShownGraphics()) {
        // The object's own graphic settles the area at once, even after descendants have been
        // merged and whether or not it catches touches. Only without one is the result the union
        // of the descendants' areas.
        if (graphic->GetObject() == object) return area;
        if (!graphic->GetObject()->IsWithin(object) || (onlyOfWhatCatches && !graphic->CatchesTouches())) continue;

        total = total ? Rect::FromMinMax(glm::min(total->Min(), area.Min()), glm::max(total->Max(), area.Max())) : area;
    }
    return total;
}

}  // namespace

std::optional<Rect> VisibleArea(Weak<SceneObject> object) {
    return AreaOf(object, false);
}

Weak<SceneObject> Find(std::string_view path) {
    for (const auto& shown : FindShownGraphics()) {
        // Climbing from each graphic finds objects that draw nothing themselves through what shows
        // below them.
        for (auto object = shown.Source->GetObject(); object; object = object->Parent()) {
            if (MatchesPath(object, path)) return object;
        }
    }
    return nullptr;
}

Weak<SceneObject> FindText(std::string_view text) {
    for (const auto& shown : FindShownGraphics()) {
        const auto label = shown.Source.As<Text>();
        if (label && label->PlainText() == text) return label->GetObject();
    }
    return nullptr;
}

std::optional<Vector2> PressPoint(Weak<SceneObject> object) {
    auto area = AreaOf(object, true);  // What only shines around a control may reach far.
    if (!area) area = VisibleArea(object);
    if (!area) return std::nullopt;

    // Tries the centre first, then points 5% in from the edges, so a control whose middle is
    // covered can still be pressed beside the cover.
    for (const float y : {0.5f, 0.95f, 0.05f}) {
        for (const float x : {0.5f, 0.05f, 0.95f}) {
            if (PressReaches(object, area->PointAt({x, y}))) return area->PointAt({x, y});
        }
    }
    return std::nullopt;
}

std::vector<std::string> VisibleTexts() {
    std::vector<std::string> texts;
    for (const auto& shown : FindShownGraphics()) {
        const auto label = shown.Source.As<Text>();
        if (label && !label->GetText().empty()) texts.push_back(label->PlainText());
    }
    // Back from topmost first to drawing order.
    std::ranges::reverse(texts);
    return texts;
}

}  // namespace engine::ScreenReader
