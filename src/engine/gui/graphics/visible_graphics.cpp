#include "engine/gui/graphics/visible_graphics.h"

#include <algorithm>
#include <tuple>

#include "engine/core/global.h"
#include "engine/gui/canvas.h"
#include "engine/gui/graphics/graphic.h"
#include "engine/gui/gui_system.h"
#include "engine/gui/plane_geometry.h"
#include "engine/scene/hidden.h"

namespace engine {

namespace {

constexpr Rect WholeSheet{-1e6f, -1e6f, 2e6f, 2e6f};

bool TouchAreaHolds(const VisibleGraphics::Item& item, Vector2 sheetPoint) {
    const auto local = Unproject(item.ToSheet, sheetPoint);
    if (!local || !item.Window.Contains(sheetPoint)) return false;

    const Rect area = item.Source->GetRectTransform()->LocalRect();
    const Insets padding = item.Source->TouchPadding();
    return Rect::FromMinMax(area.Min() + padding.Low(), area.Max() - padding.High()).Contains(*local);
}

}  // namespace

void VisibleGraphics::Collect(Purpose purpose) {
    _purpose = purpose;
    _sheets.clear();
    _items.clear();

    std::size_t next = 0;
    for (const auto& canvas : Global<GuiSystem>().Canvases()) {
        if (!canvas || !canvas->IsRoot() || !canvas->IsActiveAndEnabled()) continue;

        _sheets.push_back({.Root = canvas, .Top = canvas->GetObject(), .Order = canvas->SortingOrder()});
        while (next < _sheets.size()) CollectSheet(next++);
    }
    std::ranges::sort(_sheets, {}, [](const Sheet& sheet) {
        return std::tuple(sheet.Root->Space() == DrawSpace::Overlay, sheet.Order, sheet.Sequence);
    });
}

void VisibleGraphics::CollectSheet(std::size_t index) {
    _current = _sheets[index];
    _current.Sequence = index;
    _current.FirstItem = _items.size();

    const Canvas& root = *_current.Root;
    _worldToSheet = root.WorldToSheet();
    const Vector2 pixels = root.GetRectTransform()->Size() * root.ScaleFactor();
    const Rect window = root.Space() == DrawSpace::World ? WholeSheet : Rect::FromMinMax({}, pixels);
    Visit(*_current.Top, {.Tint = _current.Tint, .Window = window});

    _current.ItemCount = _items.size() - _current.FirstItem;
    _sheets[index] = _current;
}

void VisibleGraphics::Visit(const SceneObject& object, Item item) {
    if (!object.IsActiveSelf() || IsHidden(object)) return;

    if (const auto rect = object.GetTransform().As<RectTransform>()) {
        const GuiParts& parts = rect->Parts;
        const bool isHitTest = _purpose == Purpose::HitTest;
        if (const auto group = parts.Fader; group && (isHitTest ? !group->BlocksTouches() : group->Alpha() <= 0))
            return;

        if (const auto canvas = parts.OwnCanvas) {
            if (!canvas->IsEnabled() || (isHitTest && !canvas->ReceivesTouches())) return;
            if (canvas->OverridesSorting() && _current.Top != &object) {
                _sheets.push_back({_current.Root, object.GetObject(), item.Tint, canvas->SortingOrder()});
                return;
            }
        }

        item.Tint = item.Tint * parts.Tint;
        if (parts.Fader) item.Tint.a *= parts.Fader->Alpha();
        if (parts.Drawn || parts.Clip) item.ToSheet = _worldToSheet * rect->LocalToWorld();
        if (parts.Drawn && (!isHitTest || parts.Drawn->CatchesTouches())) {
            item.Source = parts.Drawn;
            _items.push_back(item);
        }
        if (parts.Clip) {
            item.Window = item.Window.Intersection(BoundsOf(rect->LocalRect(), item.ToSheet));
            item.IsClipped = true;
        }
    }
    for (int index = 0; index < object.ChildCount(); ++index) Visit(*object.Child(index), item);
}

Scratch<Weak<Graphic>> VisibleGraphics::FindAt(Vector2 screenPoint) const {
    Scratch<Weak<Graphic>> found;
    for (const Sheet& sheet : _sheets) {
        const auto point = sheet.Root->ScreenToSheet(screenPoint);
        for (const Item& item : ItemsOf(sheet)) {
            if (point && TouchAreaHolds(item, *point)) found.push_back(item.Source);
        }
    }
    std::ranges::reverse(found);
    return found;
}

}  // namespace engine
