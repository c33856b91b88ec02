/*
 * Moves the content so that one cell takes the place of another.
 */
#include "spare/ui/scrolling/scroll_controller.h"

#include "engine/core/describe.h"

namespace ui {

DESCRIBE(ScrollController, FIELD(GhostCell).Optional(), FIELD(CellToBeDisplayed).Optional(), FIELD(scrollRect),
         METHOD(ResetScroll), METHOD(ScrollToCell));

void ScrollController::ScrollToCell() {
    if (!GhostCell || !CellToBeDisplayed) return Log::Error("Missing references");
    // A ghost at -100 and a cell at -700 put the content at 600.
    scrollRect->Content()->SetAnchoredY(GhostCell->AnchoredPosition().y - CellToBeDisplayed->AnchoredPosition().y);
}

}  // namespace ui
