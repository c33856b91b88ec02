#include "menu/showroom/accessories/accessory_item.h"

#include "data/display/names.h"
#include "engine/core/describe.h"
#include "menu/showroom/events.h"

namespace menu {

DESCRIBE(AccessoryTypeInfo, FIELD(Type), FIELD(Icon));
DESCRIBE(ShowRoom_AccessoryItem, FIELD(accessoryTypeIcon), FIELD(accessoryTypeText), FIELD(selectBtn),
         FIELD(accessoryTypeInfos));

void ShowRoom_AccessoryItem::WhenCreated() {
    selectBtn->OnClick += Bind(this, &ShowRoom_AccessoryItem::OnSelectItem);
}

void ShowRoom_AccessoryItem::SetupData(Shared<data::AccessoryData> accessoryData, AccessoryViewState viewState,
                                       bool combatPowerInRange) {
    AccessoryDataItem::SetupData(accessoryData, viewState, combatPowerInRange);
    if (!Accessory) return;
    if (const auto icon = GetAccessoryTypeSprite(Accessory->Type)) accessoryTypeIcon->SetSprite(icon);
    accessoryTypeText->SetText(TUtilitis::GetAccessoryCategoryTxt(Accessory->Type));
}

Weak<Sprite> ShowRoom_AccessoryItem::GetAccessoryTypeSprite(AccessoryType type) const {
    const auto found = std::ranges::find(accessoryTypeInfos, type, &AccessoryTypeInfo::Type);
    return found == accessoryTypeInfos.end() ? nullptr : found->Icon;
}

void ShowRoom_AccessoryItem::OnSelectItem() {
    ShowRoomEventManager::OnSelectAccessoryItem.Raise(this);
}

}  // namespace menu
