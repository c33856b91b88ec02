/*
 * Copies a template's size and flags into each new place holder, and reports destroyed cells to
 * the view pool.
 */
#include "ui/dynamic_list/element.h"

#include "engine/core/describe.h"
#include "ui/dynamic_list/view_pool.h"

namespace ui {

DESCRIBE(EmptyDataLoader);
DESCRIBE(DynamicScrollViewElement, FIELD(dataLoader), FIELD(numPerRow), FIELD(flexible), FIELD(ignoreLayout));

void DynamicScrollViewElement::WhenDestroyed() {
    DynamicScrollViewPool::Instance().OnElementDestroy(this);
}

// The copies belong to one item, so `SetItemHeight` leaves the template alone. The template must
// exist.
DynamicScrollViewPlaceHolder::DynamicScrollViewPlaceHolder(Weak<DynamicScrollViewElement> cellTemplate)
    : Template(cellTemplate),
      Position(cellTemplate->GetRectTransform()->AnchoredPosition()),
      Bound(cellTemplate->GetRectTransform()->Size()),
      numPerRow(cellTemplate->numPerRow),
      flexible(cellTemplate->flexible),
      ignoreLayout(cellTemplate->ignoreLayout) {}

}  // namespace ui
