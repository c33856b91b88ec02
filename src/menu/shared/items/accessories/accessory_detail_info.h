#pragma once

#include "menu/shared/items/accessories/accessory_info.h"
#include "menu/shared/items/accessories/accessory_stat_list.h"
#include "ui/items/accessory_data_item_origin.h"

namespace menu {

/// The whole sheet of an accessory: its card, title, power, combat item and stats.
class AccessoryDetail_Info : public Component {
public:
    DESCRIBED(AccessoryDetail_Info);

    /// Ignores an absent accessory.
    void LoadAccessoryData(Shared<AccessoryData> accessoryData);

    Weak<menu::AccessoryPowerSkill> AccessoryPowerSkill() const { return accessoryPowerSkill; }
    Weak<UpgradeAccessoryIndexSpawner> StatsContainer() const { return upgradeAccessoryIndexSpawner; }

private:
    Weak<AccessoryDataItemOrigin> accessoryDataItemOrigin;
    Weak<AccessoryTitleInfo> accessoryTitleInfo;
    Weak<menu::AccessoryPowerSkill> accessoryPowerSkill;
    Weak<UpgradeAccessoryIndexSpawner> upgradeAccessoryIndexSpawner;
};

}  // namespace menu
