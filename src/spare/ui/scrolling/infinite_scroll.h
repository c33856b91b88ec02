#pragma once

#include "spare/ui/scrolling/looping_scroll.h"
#include "ui/layer.h"

namespace ui {

/// Its content is anchored at the left.
class InfiniteScrollRect : public LoopingScroll {
public:
    DESCRIBED(InfiniteScrollRect);
    InfiniteScrollRect() : LoopingScroll(AxisX) {}
};

class InfiniteHorizontalScrollRect : public InfiniteScrollRect {
public:
    DESCRIBED(InfiniteHorizontalScrollRect);
};

/// Its content is anchored at the middle or the bottom.
class InfiniteVerticalScrollRect : public LoopingScroll {
public:
    DESCRIBED(InfiniteVerticalScrollRect);
    InfiniteVerticalScrollRect() : LoopingScroll(AxisY) {}
};

}  // namespace ui
