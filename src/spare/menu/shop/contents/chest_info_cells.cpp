#include "spare/menu/shop/contents/chest_info_cells.h"

#include "data/display/icon_keys.h"
#include "engine/core/describe.h"
#include "ui/icons/item_pictures.h"

namespace menu {

DESCRIBE(AccessoryItemOrigin, FIELD(iconAccessory));
DESCRIBE(PopupChestInfoCellsData);

void AccessoryItemOrigin::Setup(Shared<Accessory> accessory) {
    if (!accessory) return;
    _accessory = std::move(accessory);
    ShowLatest(iconAccessory, IconKeys::OfAccessory(*_accessory), _iconLoad);
}

void PopupChestInfoCellsData::SetupData(const List<Shared<Accessory>>& accessories) {
    cellDatas.Clear();
    AddRange(accessories);
}

}  // namespace menu
