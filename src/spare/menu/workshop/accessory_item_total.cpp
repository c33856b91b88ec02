#include "spare/menu/workshop/accessory_item_total.h"

#include "engine/core/describe.h"

namespace menu {

DESCRIBE(WSAccessoryItemTotal, FIELD(wsAccessoryItemPF), FIELD(wsAddAccessoryButton));

void WSAccessoryItemTotal::InitCell(Shared<WSAccessoryData> data) {
    _data = data;
    wsAccessoryItemPF->SetupData(data);
    wsAccessoryItemPF->GetObject()->SetActive(static_cast<bool>(data));
    wsAddAccessoryButton->SetActive(!data);
}

}  // namespace menu
