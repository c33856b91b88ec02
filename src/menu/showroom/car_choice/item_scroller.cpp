#include "menu/showroom/car_choice/item_scroller.h"

#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"
#include "engine/gui/layout/layout.h"

namespace menu {

DESCRIBE(ShowRoom_ItemScroller, FIELD(scrollRect), FIELD(_targetOffset), FIELD(isSmoothScroll), FIELD(scrollSpeed),
         FIELD(scrollDuration));

void ShowRoom_ItemScroller::ScrollToTarget(Weak<RectTransform> item) {
    const float target = PositionOf(*item);
    isSmoothScroll ? ScrollSmoothly(target, scrollSpeed) : ScrollToPosition(target);
}

void ShowRoom_ItemScroller::ScrollToIndex(Weak<RectTransform> item) {
    ScrollSmoothly(PositionOf(*item), scrollDuration);
}

float ShowRoom_ItemScroller::PositionOf(const RectTransform& item) const {
    const auto content = scrollRect->Content();
    Layout::RebuildNow(content);
    const float hidden = content->Height() - scrollRect->Viewport()->Height();
    const float above = content->LocalRect().Max().y - item.BoundsIn(*content).Max().y - _targetOffset;
    return hidden > 0 ? 1 - Math::Clamp01(above / hidden) : 1;
}

void ShowRoom_ItemScroller::ScrollSmoothly(float target, float seconds) {
    _scroll.Kill();
    _scroll = Tweens::Scroll(scrollRect, Along::Y, target, seconds);
}

void ShowRoom_ItemScroller::ScrollToPosition(float normalized) {
    _scroll.Kill();
    scrollRect->SetVerticalPosition(normalized);
}

}  // namespace menu
