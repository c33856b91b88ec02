#pragma once

#include "menu/shared/items/accessories/accessory_info.h"
#include "menu/shared/rewards/details/pack_details.h"
#include "ui/items/accessory_data_item_origin.h"

namespace menu {

/// The combat item of an accessory, with the levels that it adds.
class AccessoryCombatSkillItem : public Component {
public:
    DESCRIBED(AccessoryCombatSkillItem);

    void SetupData(const Shared<AccessoryData>& accessoryData);

private:
    Weak<CombatItemIconSO> combatItemIconSO;
    Weak<Image> skillImage;
    Weak<Text> skillNameTxt;
    Weak<Text> skillLevelTxt;
};

/// One stat of an accessory; hidden if it adds nothing to that.
class AccessoryStatItem : public Component {
public:
    DESCRIBED(AccessoryStatItem);

    void SetupData(const Shared<AccessoryData>& accessoryData);

private:
    StatType statType = StatType::Speed;
    Weak<Text> statTxt;
};

class PopupPackDetailAccessory : public PopupPackDetail {
public:
    DESCRIBED(PopupPackDetailAccessory);

    /// Ignores an absent accessory.
    void SetupData(const PopupPackDetailAccessoryData& data);

private:
    Weak<AccessoryTitleInfo> accessoryTitleInfo;
    Weak<AccessoryDataItemOrigin> accessoryDataItemOrigin;
    Weak<AccessoryCombatSkillItem> accessoryCombatSkillItem;
    std::vector<Weak<AccessoryStatItem>> accessoryStatItems;
    Weak<Text> _payloadText;
    Weak<Text> _powerText;
};

}  // namespace menu
