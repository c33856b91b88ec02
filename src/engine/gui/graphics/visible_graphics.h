#pragma once

#include <span>
#include <vector>

#include "engine/core/scratch.h"
#include "engine/core/weak.h"
#include "engine/math/color.h"
#include "engine/math/rect.h"

namespace engine {

class Canvas;
class Graphic;
class SceneObject;

/// The graphics of all canvases in drawing order, as they stand at one moment. Collecting again keeps the memory.
class VisibleGraphics {
public:
    enum class Purpose {
        Drawing,  ///< Leaves out what is wholly transparent.
        HitTest,  ///< Leaves out what lets presses through.
    };

    struct Item {
        Weak<Graphic> Source;
        Matrix4 ToSheet;
        Color Tint = Colors::White;
        Rect Window;  ///< The part of the sheet in which it shows.
        bool IsClipped = false;
    };

    /// What a root canvas, or a nested one that overrides the sorting, draws by itself.
    struct Sheet {
        Weak<Canvas> Root;
        Weak<SceneObject> Top;
        Color Tint = Colors::White;
        int Order = 0;
        std::size_t Sequence = 0;
        std::size_t FirstItem = 0;
        std::size_t ItemCount = 0;
    };

    void Collect(Purpose purpose);

    /// From back to front.
    std::span<const Sheet> Sheets() const { return _sheets; }
    std::span<const Item> ItemsOf(const Sheet& sheet) const {
        return std::span(_items).subspan(sheet.FirstItem, sheet.ItemCount);
    }
    /// The graphics whose touch area holds a pixel, the topmost first.
    Scratch<Weak<Graphic>> FindAt(Vector2 screenPoint) const;

private:
    void CollectSheet(std::size_t index);
    /// `inherited` is what the object gets from above.
    void Visit(const SceneObject& object, Item inherited);

    Purpose _purpose = Purpose::Drawing;
    std::vector<Sheet> _sheets;
    std::vector<Item> _items;
    Sheet _current;
    Matrix4 _worldToSheet;
};

}  // namespace engine
