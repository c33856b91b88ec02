#pragma once

#include "menu/workshop/accessory_item.h"
#include "ui/scrolling/cell_window.h"

namespace menu {

/// A cell that shows one of the workshop's accessories, or without one the way to get more.
class WSAccessoryItemTotal : public Component, public ITorvicScrollCell<Shared<WSAccessoryData>> {
public:
    DESCRIBED(WSAccessoryItemTotal);

    void InitCell(Shared<WSAccessoryData> data) override;
    Shared<WSAccessoryData> GetCellData() const override { return _data; }

private:
    Weak<WSAccessoryItem> wsAccessoryItemPF;
    Weak<SceneObject> wsAddAccessoryButton;
    Shared<WSAccessoryData> _data;
};

}  // namespace menu
