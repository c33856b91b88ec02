#pragma once

#include "engine/gui/canvas.h"
#include "menu/layer.h"

namespace menu {

/// Follows the finger while the player drags a recipe.
class SchematicRecipeItemOverSelect : public Component {
public:
    DESCRIBED(SchematicRecipeItemOverSelect);

    void BeginDrag();

private:
    void WhenCreated() override { canvasGroup->SetAlpha(0); }
    void EachFrame() override;
    void FollowPointer();

    Weak<CanvasGroup> canvasGroup;
    Weak<RectTransform> schematicManager;  ///< The area in which it moves.
    bool _isDragging = false;
};

}  // namespace menu
