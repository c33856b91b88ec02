#include "ui/dynamic_list/element.h"

#include "engine/core/describe.h"
#include "ui/dynamic_list/view_pool.h"

namespace ui {

DESCRIBE(EmptyDataLoader);
DESCRIBE(DynamicScrollViewElement, FIELD(_dataLoader), FIELD(NumPerRow), FIELD(Flexible), FIELD(IgnoreLayout));

void DynamicScrollViewElement::WhenDestroyed() {
    DynamicScrollViewPool::Instance().OnElementDestroy(this);
}

DynamicScrollViewPlaceHolder::DynamicScrollViewPlaceHolder(Weak<DynamicScrollViewElement> cellTemplate)
    : Template(cellTemplate),
      Position(cellTemplate->GetRectTransform()->AnchoredPosition()),
      Bound(cellTemplate->GetRectTransform()->Size()),
      NumPerRow(cellTemplate->NumPerRow),
      Flexible(cellTemplate->Flexible),
      IgnoreLayout(cellTemplate->IgnoreLayout) {}

}  // namespace ui
