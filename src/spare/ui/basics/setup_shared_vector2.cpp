#include "spare/ui/basics/setup_shared_vector2.h"

#include "engine/core/describe.h"
#include "engine/gui/rect_transform.h"

namespace ui {

DESCRIBE(SetupSharedVector2, FIELD(sharedVector2).Optional(), FIELD(listItemPos), FIELD(isRectTrans));

void SetupSharedVector2::EachFrame() {
    if (!sharedVector2) return;

    sharedVector2->ListPos.Clear();
    for (const auto& item : listItemPos) {
        sharedVector2->ListPos.Add(isRectTrans ? RectTransform::Of(item)->AnchoredPosition()
                                               : Vector2(item->Position()));
    }
}

}  // namespace ui
