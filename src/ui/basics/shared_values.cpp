#include "ui/basics/shared_values.h"

#include "engine/core/describe.h"
#include "engine/gui/rect_transform.h"

namespace ui {

DESCRIBE(SharedColors, FIELD(Colors));
DESCRIBE(SharedSprites, FIELD(Sprites));
DESCRIBE(SharedVector2, FIELD(ListPos));
DESCRIBE(SharedVector3, FIELD(ListPos));
DESCRIBE(MatchStateColor, FIELD(State), FIELD(Sprite));
DESCRIBE(SharedMatchStateColor, FIELD(MatchStateColors));
DESCRIBE(SetupSharedVector2, FIELD(sharedVector2).Optional(), FIELD(listItemPos), FIELD(isRectTrans));

void SharedSprites::CopySpritesToSelf(int targetCount) {
    if (Sprites.IsEmpty()) return Log::Warning("Sprite list is empty, nothing to copy.");

    for (int source = 0; Sprites.Count() < targetCount; source = (source + 1) % (Sprites.Count() / 2)) {
        Sprites.Add(Sprites[source]);
    }
}

void SetupSharedVector2::EachFrame() {
    if (!sharedVector2) return;

    sharedVector2->ListPos.Clear();
    for (const auto& item : listItemPos) {
        sharedVector2->ListPos.Add(isRectTrans ? RectTransform::Of(item)->AnchoredPosition()
                                               : Vector2(item->Position()));
    }
}

}  // namespace ui
