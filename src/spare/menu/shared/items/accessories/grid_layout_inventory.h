#pragma once

#include "engine/gui/layout/layout_group.h"
#include "menu/layer.h"

namespace menu {

/// A grid whose columns share out its width.
class GridLayoutInventory : public GridLayout {
public:
    DESCRIBED(GridLayoutInventory);

private:
    void EachFrame() override;

    int _heightIncrease = 10;  ///< By how much a cell is higher than wide.
};

}  // namespace menu
