#include "menu/shared/items/accessories/accessory_detail_info.h"

#include "engine/core/describe.h"

namespace menu {

DESCRIBE(AccessoryDetail_Info, FIELD(accessoryDataItemOrigin), FIELD(accessoryTitleInfo), FIELD(accessoryPowerSkill),
         FIELD(upgradeAccessoryIndexSpawner));

void AccessoryDetail_Info::LoadAccessoryData(Shared<AccessoryData> accessoryData) {
    if (!accessoryData) return;

    accessoryDataItemOrigin->Setup(accessoryData);
    accessoryTitleInfo->SetupData(accessoryData);
    accessoryPowerSkill->SetupData(accessoryData);
    upgradeAccessoryIndexSpawner->SpawnAccessoryIndexElement(accessoryData);
}

}  // namespace menu
