/*
 * Describes the carousel's horizontal and vertical forms, which add no fields.
 */
#include "spare/ui/scrolling/infinite_scroll.h"

#include "engine/core/describe.h"

namespace ui {

DESCRIBE(InfiniteScrollRect);
DESCRIBE(InfiniteHorizontalScrollRect);
DESCRIBE(InfiniteVerticalScrollRect);

}  // namespace ui
