#include "spare/menu/workshop/schematic_recipe_item_over_select.h"

#include "engine/core/describe.h"
#include "engine/platform/input.h"

namespace menu {

DESCRIBE(SchematicRecipeItemOverSelect, FIELD(canvasGroup), FIELD(schematicManager), METHOD(BeginDrag));

void SchematicRecipeItemOverSelect::BeginDrag() {
    _isDragging = true;
    canvasGroup->SetAlpha(1);
    FollowPointer();
}

void SchematicRecipeItemOverSelect::EachFrame() {
    if (!_isDragging) return;
    if (Input::IsPointerHeld()) return FollowPointer();

    _isDragging = false;
    canvasGroup->SetAlpha(0);
}

void SchematicRecipeItemOverSelect::FollowPointer() {
    if (const auto place = schematicManager->ScreenToLocal(Input::PointerPosition()))
        GetTransform()->SetLocalPosition(Vector3(*place, 0));
}

}  // namespace menu
