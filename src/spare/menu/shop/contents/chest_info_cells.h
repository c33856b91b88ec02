#pragma once

#include "data/records/accessories/accessory.h"
#include "engine/gui/graphics/image.h"
#include "engine/tasks/cancellation.h"
#include "menu/layer.h"
#include "ui/scrolling/cell_window.h"

namespace menu {

/// The icon of an accessory, by its design alone.
class AccessoryItemOrigin : public Component, public ITorvicScrollCell<Shared<Accessory>> {
public:
    DESCRIBED(AccessoryItemOrigin);

    /// Ignores an absent one.
    void Setup(Shared<Accessory> accessory);
    void InitCell(Shared<Accessory> data) override { Setup(std::move(data)); }
    Shared<Accessory> GetCellData() const override { return _accessory; }

private:
    Weak<Image> iconAccessory;
    Shared<Accessory> _accessory;
    CancellationSource _iconLoad;
};

/// A plain list of accessories that a chest can give.
class PopupChestInfoCellsData : public TorvicScrollDatas<Shared<Accessory>> {
public:
    DESCRIBED(PopupChestInfoCellsData);

    void SetupData(const List<Shared<Accessory>>& accessories);
};

}  // namespace menu
