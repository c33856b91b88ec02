#pragma once

#include <vector>

#include "data/records/accessories/accessory.h"
#include "engine/gui/controls/button.h"
#include "menu/shared/items/accessories/accessory_data_item.h"

namespace menu {

/// The picture of a kind of part.
struct AccessoryTypeInfo {
    DESCRIBED(AccessoryTypeInfo);

    AccessoryType Type{};
    Weak<Sprite> Icon;
};

/// A part of a car in the showroom, with its kind. A tap picks it.
class ShowRoom_AccessoryItem : public AccessoryDataItem {
public:
    DESCRIBED(ShowRoom_AccessoryItem);

    using AccessoryDataItem::SetupData;
    void SetupData(Shared<data::AccessoryData> accessoryData) {
        SetupData(std::move(accessoryData), AccessoryViewState::CombatPower);
    }
    void SetupData(Shared<data::AccessoryData> accessoryData, AccessoryViewState viewState,
                   bool combatPowerInRange = false) override;
    void OnSelectItem();

private:
    void WhenCreated() override;
    Weak<Sprite> GetAccessoryTypeSprite(AccessoryType type) const;

    Weak<Image> accessoryTypeIcon;
    Weak<Text> accessoryTypeText;
    Weak<Button> selectBtn;
    std::vector<AccessoryTypeInfo> accessoryTypeInfos;
};

}  // namespace menu
