#include "spare/menu/shared/items/accessories/grid_layout_inventory.h"

#include "engine/core/describe.h"
#include "menu/shared/events/accessory_events.h"

namespace menu {

DESCRIBE(GridLayoutInventory, FIELD(_heightIncrease));

void GridLayoutInventory::EachFrame() {
    const int columns = FixedColumns();
    if (columns < 1) return;

    const auto padding = Padding();
    const int sides = static_cast<int>(padding.Left) / columns + static_cast<int>(padding.Right) / columns;
    const float width = GetRectTransform()->Width() / columns - (Spacing().x + sides);
    SetCellSize({width, width + _heightIncrease});
}

}  // namespace menu
