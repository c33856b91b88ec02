#pragma once

#include <optional>

#include "engine/core/asset.h"
#include "engine/gui/layout/alignment.h"
#include "ui/dynamic_list/element.h"
#include "ui/layer.h"

namespace ui {

/// What a cursor and a visibility checker know of their list.
struct DynamicListFrame {
    Weak<RectTransform> Content;
    Insets Padding;
    Vector2 Spacing;
    Vector2 Viewport;  ///< Without the padding.
};

/// Places a dynamic list's items one after another, and grows the content to hold them. Each list has its own copy.
class DynamicScrollViewCursor : public Asset {
public:
    DESCRIBED(DynamicScrollViewCursor);

    virtual void Reset(const DynamicListFrame& frame) = 0;
    /// Gives the item's position. The first item is the one after a `Reset`.
    virtual Vector2 MoveCursorToNextPosition(const DynamicListFrame& frame,
                                             const DynamicScrollViewPlaceHolder& item) = 0;
};

/// Centred rows of items of one size.
class SingleItemTopMiddleCursor : public DynamicScrollViewCursor {
public:
    DESCRIBED(SingleItemTopMiddleCursor);

    void Reset(const DynamicListFrame& frame) override;
    Vector2 MoveCursorToNextPosition(const DynamicListFrame& frame, const DynamicScrollViewPlaceHolder& item) override;

private:
    Vector2 _position;
    Vector2 _lastInverse;
    int _maxItemPerRow = 0;  ///< 0 before the first item.
    int _itemPerRowCount = 0;
    float _middlePadding = 0;
};

/// Lines of items of any size. A line ends when it is full, or when the next item's flags differ from the last one's.
class LineCursor : public DynamicScrollViewCursor {
public:
    DESCRIBED(LineCursor);

    void Reset(const DynamicListFrame& frame) override;
    Vector2 MoveCursorToNextPosition(const DynamicListFrame& frame, const DynamicScrollViewPlaceHolder& item) override;

protected:
    /// `along` is the axis of a line.
    explicit LineCursor(Axis along) : _along(along), _across(along == AxisX ? AxisY : AxisX) {}

    /// What the items and the padding of a line may take.
    virtual float LineLength(const DynamicListFrame& frame) const { return frame.Viewport[_along]; }
    /// Added to the padding before the first item of a line.
    virtual float Indent(const DynamicListFrame&, const DynamicScrollViewPlaceHolder&, bool /*isFirstLine*/) const {
        return 0;
    }

private:
    struct Previous {
        bool flexible = true;
        int numPerRow = 0;
        float Inverse = 0;
    };

    bool ShouldStartNewLine(const DynamicListFrame& frame, const DynamicScrollViewPlaceHolder& item) const;
    void StartLine(const DynamicListFrame& frame, const DynamicScrollViewPlaceHolder& item);

    Axis _along;
    Axis _across;
    Vector2 _offset;  ///< Right and down from the content's top left corner.
    std::optional<Previous> _previous;
    int _lineCount = 0;
    float _lineUsed = 0;
    float _lineReach = 0;  ///< How far its items extend past their pivots, towards the next line.
};

/// Rows from the top left.
class MultipleItemTopLeftCursor : public LineCursor {
public:
    DESCRIBED(MultipleItemTopLeftCursor);
    MultipleItemTopLeftCursor() : LineCursor(AxisX) {}
};

/// The same within the narrowest screen's width, in the middle of the content.
class MultipleItemTopLeftMiddleCursor : public MultipleItemTopLeftCursor {
public:
    DESCRIBED(MultipleItemTopLeftMiddleCursor);

private:
    static constexpr float ScreenWidth = 886;

    float LineLength(const DynamicListFrame&) const override { return ScreenWidth; }
    float Indent(const DynamicListFrame& frame, const DynamicScrollViewPlaceHolder& item,
                 bool isFirstLine) const override;
};

/// Columns from the top left.
class HorizontalCursor : public LineCursor {
public:
    DESCRIBED(HorizontalCursor);
    HorizontalCursor() : LineCursor(AxisY) {}
};

/// Says whether an item is within its own size of the viewport.
class ScrollElementVisibilityChecker : public Asset {
public:
    DESCRIBED(ScrollElementVisibilityChecker);

    virtual bool CheckVisible(const DynamicScrollViewPlaceHolder& item, Vector2 contentPosition,
                              Vector2 viewport) const = 0;
};

class VerticalScrollElementVisibilityChecker : public ScrollElementVisibilityChecker {
public:
    DESCRIBED(VerticalScrollElementVisibilityChecker);

    bool CheckVisible(const DynamicScrollViewPlaceHolder& item, Vector2 contentPosition,
                      Vector2 viewport) const override;
};

class HorizontalScrollElementVisibilityChecker : public ScrollElementVisibilityChecker {
public:
    DESCRIBED(HorizontalScrollElementVisibilityChecker);

    bool CheckVisible(const DynamicScrollViewPlaceHolder& item, Vector2 contentPosition,
                      Vector2 viewport) const override;
};

}  // namespace ui
