#pragma once

#include <vector>

#include "engine/core/list.h"
#include "engine/gui/controls/scroll_view.h"
#include "ui/dynamic_list/cursors.h"
#include "ui/layer.h"

namespace ui {

/// A list of any length, of cells from any templates, that has views only for those in sight. It sits beside a scroll
/// view whose content has no layout. Items are named by their hash code; an unknown one stands for the top.
class DynamicScrollViewData : public Component {
public:
    DESCRIBED(DynamicScrollViewData);

    using PlaceHolder = Shared<DynamicScrollViewPlaceHolder>;

    template <class Record>
    static List<PlaceHolder> ConvertToElementDatas(const List<Record>& datas, Weak<DynamicScrollViewElement> element) {
        return datas.Select([&](const Record& record) { return New<DynamicScrollViewPlaceHolder>(element, record); });
    }

    Weak<ScrollView> ScrollControl() const { return _scrollControl; }
    Weak<RectTransform> Content() const { return _content ? _content : _scrollControl->Content(); }
    /// Without the padding.
    float ViewportWidth() const { return Content()->Width() - Padding.Total().x; }
    float ViewportHeight() const { return _scrollControl->Viewport()->Height() - Padding.Total().y; }

    void AddElement(PlaceHolder placeHolder) { AddRangeElements({placeHolder}); }
    void AddRangeElements(const List<PlaceHolder>& placeHolders);
    /// Only the first with that code.
    void RemoveElement(int hashCode);
    void RemoveRangeElement(const List<int>& hashCodes);
    void ClearData();

    void ResetLayout();
    /// Places every item anew, after a size or the padding has changed. `UpdateScroll` should follow.
    void UpdatePosition();
    /// Gives views to the items that have come into sight, and takes them from those that have left it.
    void UpdateScroll();
    /// The same, and every cell in sight loads its record again.
    void UpdateScrollExtend();

    // The content's y that shows an item at that place of the viewport; not clamped.
    float GetAnchorYToElementTop(int hashCode) const;
    float GetAnchorYToElementMiddle(int hashCode) const;
    float GetAnchorYToElementBottom(int hashCode) const;
    float GetClampedPosition(float y) const;
    bool HasReachedTheTop(int hashCode) const;

    /// The views follow later in the frame.
    void JumpToPosition(float y) { Content()->SetAnchoredY(GetClampedPosition(y)); }
    void JumpToElementMiddle(int hashCode) { JumpToPosition(GetAnchorYToElementMiddle(hashCode)); }
    void JumpToElementBottom(int hashCode) { JumpToPosition(GetAnchorYToElementBottom(hashCode)); }
    void JumpToElementTop(int hashCode);
    void JumpToTop();
    /// Also goes to the bottom left corner.
    void StopScroll();

    List<PlaceHolder> ElementPlaceHolders = List<PlaceHolder>::New();
    Insets Padding;
    Vector2 Spacing;

private:
    void WhenCreated() override;
    void WhenDestroyed() override;

    /// The working copy, made on first use so that a list can be filled before its screen is active.
    DynamicScrollViewCursor& Cursor();
    DynamicListFrame Frame() const;
    PlaceHolder FindItem(int hashCode) const;
    void WhenScrolled();
    void SynchronizeElements() const;

    Weak<ScrollView> _scrollControl;
    Weak<RectTransform> _content;
    Weak<DynamicScrollViewCursor> _cursorAsset;                    ///< Centred rows by default.
    Weak<ScrollElementVisibilityChecker> _visibilityCheckerAsset;  ///< Vertical by default.

    Weak<DynamicScrollViewCursor> _cursor;
    Vector2 _laidOutFor;  ///< The viewport's size.
};

}  // namespace ui
