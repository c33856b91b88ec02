#include "menu/shared/rewards/details/accessory_detail.h"

#include "data/config/car_queries.h"
#include "data/display/item_facts.h"
#include "data/display/stat_labels.h"
#include "data/rules/cars/accessory_stats.h"
#include "data/rules/cars/combat_power.h"
#include "engine/core/describe.h"
#include "ui/layers/open_layer.h"
#include "ui/setters/safe_setters.h"

namespace menu {

DESCRIBE(AccessoryCombatSkillItem, FIELD(combatItemIconSO), FIELD(skillImage), FIELD(skillNameTxt),
         FIELD(skillLevelTxt));
DESCRIBE(AccessoryStatItem, FIELD(statType), FIELD(statTxt));
DESCRIBE(PopupPackDetailAccessory, FIELD(accessoryTitleInfo), FIELD(accessoryDataItemOrigin),
         FIELD(accessoryCombatSkillItem), FIELD(accessoryStatItems), FIELD(_payloadText), FIELD(_powerText));

void AccessoryCombatSkillItem::SetupData(const Shared<AccessoryData>& accessoryData) {
    QuorUtils::TrySetSprite(skillImage, combatItemIconSO->GetIconSource(accessoryData->combatItemId));
    skillNameTxt->SetText(QuorUtils::GetAccessoryCombatItemName(accessoryData));
    skillLevelTxt->SetText(fmt::format("+{}", QuorUtils::GetCombatItemLevelBoostByAccessoryQuality(accessoryData)));
}

void AccessoryStatItem::SetupData(const Shared<AccessoryData>& accessoryData) {
    const float value = TUtilitis::GetAccessoryIndexByType(accessoryData, statType);
    GetObject()->SetActive(value > 0);
    statTxt->SetText(value > 0 ? TUtilitis::FormatIndexStat(value, statType) : "---");
}

void PopupPackDetailAccessory::SetupData(const PopupPackDetailAccessoryData& data) {
    const auto& accessory = data.AccessoryData;
    if (!accessory) return;

    accessoryTitleInfo->SetupData(accessory);
    accessoryDataItemOrigin->Setup(accessory);
    accessoryCombatSkillItem->SetupData(accessory);
    for (const auto& row : accessoryStatItems) row->SetupData(accessory);
    _payloadText->SetText(std::to_string(ConfigData::GetAccessoryPayloadCapacity(accessory)));
    _powerText->SetText(fmt::format("+{}", CombatPowerHelper::CalculateCombatPower(accessory)));
    popupPlaceSetup->Setup(data.RectTransform);
}

Task<> ShowPopupPackDetailAccessory(PopupPackDetailAccessoryData detailAccessoryData, Action<> onDone) {
    return OpenLayer<PopupPackDetailAccessory>(
        ShowLayerData::NormalPopup(LayerType::PopupPackDetailAccessory),
        [detailAccessoryData](PopupPackDetailAccessory& popup) { popup.SetupData(detailAccessoryData); },
        std::move(onDone));
}

}  // namespace menu
