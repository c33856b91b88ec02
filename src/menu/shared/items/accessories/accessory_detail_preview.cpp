#include "menu/shared/items/accessories/accessory_detail_preview.h"

#include "data/config/accessory_queries.h"
#include "data/config/car_queries.h"
#include "data/config/combat_queries.h"
#include "engine/core/describe.h"
#include "menu/shared/events/accessory_events.h"
#include "menu/shared/events/car_events.h"
#include "menu/shared/items/accessories/inventory_cells.h"
#include "ui/setters/safe_setters.h"

namespace menu {

DESCRIBE(AccessoryDetail_Preview, FIELD(_itemBoosterName), FIELD(_itemBoosterDescription),
         FIELD(_booserEffectContainer), FIELD(_effectText), FIELD(_itemBosterImage), FIELD(_itemBoosterLevelButtons),
         FIELD(_itemBoosterLevelText), FIELD(_videoPreview), FIELD(_boosterRectTransform),
         FIELD(_previewLayoutElement).Optional(), FIELD(_combatItemIconSO));

void AccessoryDetail_Preview::WhenCreated() {
    _effectTextPool = {_effectText, _booserEffectContainer};
    _itemBoosterLevelButtons.at(0)->OnClick += Bind(this, [this] { NextEquipmentLevelClick(false); });
    _itemBoosterLevelButtons.at(1)->OnClick += Bind(this, [this] { NextEquipmentLevelClick(true); });
}

void AccessoryDetail_Preview::LoadPreviewData(const Shared<AccessoryData>& accessoryData,
                                              const Shared<Accessory>& /*accessoryConfig*/) {
    constexpr int LevelsWithoutTable = 5;
    const auto info = ConfigData::GetCombatItemInfoById(accessoryData->combatItemId);
    const auto page = PageOfCombatItem(info->Id, 1);
    _combatItemId = info->Id;
    if (!page.Name.empty()) _itemBoosterName->SetText(page.Name);
    if (!page.Description.empty()) _itemBoosterDescription->SetText(page.Description);
    QuorUtils::TrySetSprite(_itemBosterImage, _combatItemIconSO->GetIconSource(info->Id));

    _totalLevel = info->UpgradeInfos.IsNull() ? LevelsWithoutTable : std::max(info->UpgradeInfos.Count(), 1);
    _currentLevel = 1;
    LoadLoadPreviewLevel();
}

void AccessoryDetail_Preview::NextEquipmentLevelClick(bool isNext) {
    _currentLevel = std::clamp(_currentLevel + (isNext ? 1 : -1), 1, _totalLevel);
    LoadLoadPreviewLevel();
}

Task<> AccessoryDetail_Preview::LoadLoadPreviewLevel() {
    const auto page = PageOfCombatItem(_combatItemId, _currentLevel);
    _itemBoosterLevelButtons.at(0)->SetInteractable(_currentLevel > 1);
    _itemBoosterLevelButtons.at(1)->SetInteractable(_currentLevel < _totalLevel);
    _itemBoosterLevelText->SetText(std::to_string(_currentLevel));
    PlayPreview(_videoPreview, page);
    ShowEffects(_effectTextPool, page);

    co_await NextFrame(DestructionToken());
    if (_previewLayoutElement) _previewLayoutElement->SetMinSize({0, _boosterRectTransform->Height()});
}

Task<> AccessoryDetail_Preview::SetPreviewCarData(Shared<Accessory> accessoryConfig) {
    const auto car = ConfigData::GetCarById(accessoryConfig->CarId);
    co_await EventManager::OnChangeCarByCarModelAsync(car->Model, accessoryConfig->CarId,
                                                      GarageTurningTabOf(accessoryConfig->Type));
    EventManager::OnCollectionPreviewAccessory(accessoryConfig, true);
}

}  // namespace menu
