#include "menu/shared/items/cars/car_detail.h"

#include "common/text/ui_text_content.h"
#include "data/display/level_texts.h"
#include "data/rules/cars/accessory_stats.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "engine/text/strings.h"
#include "menu/shared/items/abilities/popup_skill_info.h"
#include "ui/setters/safe_setters.h"

namespace menu {

DESCRIBE(FragmentBar, FIELD(_progressText), FIELD(_progressRectTransform), FIELD(_listSpritesProgress));
DESCRIBE(CarDetail_AccessorySlot, FIELD(_accessoryType), FIELD(_accessoryIcons), FIELD(_levelUnlockText),
         FIELD(_accessoryIconDefaultSO));
DESCRIBE(CarDetail_AccessoryGroup, FIELD(_nameTxt), FIELD(_subNameTxt), FIELD(_accessoryItemSource),
         FIELD(_leftItemContainer), FIELD(_rightItemContainer), FIELD(_fragmentBar));
DESCRIBE(CarDetail_Skill, FIELD(_skillIcon), FIELD(_skillNameTxt), FIELD(_skillDescriptionTxt), FIELD(_skillInfoButton),
         FIELD(_carMainSkillIconSO));
DESCRIBE(CarIndexMaxValue, FIELD(StatType), FIELD(CarIndexMax));
DESCRIBE(CarStatMaxIndexSO, FIELD(ListCarStatMaxIndex));
DESCRIBE(StatItem, FIELD(_type), FIELD(_icon), FIELD(_valueText), FIELD(_fillRecttransform),
         FIELD(_fillMaxRecttransform).Optional(), FIELD(_carStatMaxIndexSO), FIELD(_listSpriteIcon),
         FIELD(_isActiveProgress));
DESCRIBE(StatItem_Single);
DESCRIBE(CarDetail_Stats, FIELD(_statItems), FIELD(_powerTxt));
DESCRIBE(CarDetail_Items, FIELD(_carItems));
DESCRIBE(ClassCarType, FIELD(_classText));

void FragmentBar::Show(int owned, int needed) {
    const float ratio = needed > 0 ? Math::Clamp01(static_cast<float>(owned) / static_cast<float>(needed)) : 1;
    _progressText->SetText(fmt::format("{}/{}", owned, needed));
    _progressRectTransform->SetSprite(_listSpritesProgress.at(ratio == 1 ? 1 : 0));
    const auto bar = _progressRectTransform->GetRectTransform();
    bar->SetAnchors({0, bar->AnchorMin().y}, {ratio, bar->AnchorMax().y});
}

void CarDetail_AccessorySlot::SetupNullItemData(data::AccessoryType accessoryType, int levelUnlock) {
    _accessoryType = accessoryType;
    _levelUnlockText->SetText(QuorUtils::GetCarLevelLockTxt(levelUnlock));
    const auto icon = _accessoryIconDefaultSO->GetAccessoryIconDefaultByType(accessoryType).Sprite;
    for (const auto& image : _accessoryIcons) image->SetSprite(icon);
}

void CarDetail_AccessoryGroup::WhenCreated() {
    _leftPool = {_accessoryItemSource, _leftItemContainer};
    _rightPool = {_accessoryItemSource, _rightItemContainer};
}

void CarDetail_AccessoryGroup::LoadCarData(const Shared<BlueprintDataObject>& blueprintDataObject) {
    const auto& car = *blueprintDataObject;
    _nameTxt->SetText(car.Name);
    _subNameTxt->SetText(TUtilitis::GetCarTypeTxt(car.CarType));

    const int leftCount = (car.AccessoryDataSlots.Count() + 1) / 2;
    int index = 0;
    _leftPool.BeginSetup();
    _rightPool.BeginSetup();
    for (const auto& [type, slot] : car.AccessoryDataSlots)
        (index++ < leftCount ? _leftPool : _rightPool).Get()->SetupNullItemData(type, slot.LevelUnlock);
    _leftPool.EndSetup();
    _rightPool.EndSetup();

    _fragmentBar->Show(car.FragmentProgress.first, car.FragmentProgress.second);
}

void CarDetail_Skill::WhenCreated() {
    _skillInfoButton->OnClick += Bind(this, [this] {
        if (ClickAction) ClickAction();
        OnShowCarCombatSkillInfo(_skillData, false);
    });
}

void CarDetail_Skill::LoadSkillData(const SkillData& skillData) {
    _skillData = skillData;
    _skillInfoButton->SetInteractable(true);
    QuorUtils::TrySetSprite(_skillIcon, _carMainSkillIconSO->GetIconDisplay(skillData.ID).icon);
    _skillNameTxt->SetText(Strings::ToUpper(skillData.Name));
    _skillDescriptionTxt->SetText(skillData.Description);
}

float CarStatMaxIndexSO::GetCarIndexMaxByStatType(data::StatType statType) const {
    return ui::EntryOrBlank(ListCarStatMaxIndex, &CarIndexMaxValue::StatType, statType).CarIndexMax;
}

void StatItem::WhenCreated() {
    QuorUtils::TrySetSprite(_icon, _listSpriteIcon.at(static_cast<std::size_t>(_type)));
    if (_fillMaxRecttransform) _fillMaxRecttransform->GetObject()->Parent()->SetActive(_isActiveProgress);
}

void StatItem::ShowBar(Weak<RectTransform> bar, float value, float fullValue) {
    const float part = fullValue > 0 ? Math::Clamp01(value / fullValue) : 0;
    bar->SetAnchors({0, bar->AnchorMin().y}, {part, bar->AnchorMax().y});
}

void StatItem::LoadStatData(Vector2D statValues) {
    const auto text = [](float value) { return ToText(QuorUtils::RoundDecimal(value, 2)); };
    _valueText->SetText(text(statValues.x) + " - " + text(statValues.y));
    const float fullValue = _carStatMaxIndexSO->GetCarIndexMaxByStatType(_type);
    ShowBar(_fillRecttransform, statValues.x, fullValue);
    if (_fillMaxRecttransform) ShowBar(_fillMaxRecttransform, statValues.y, fullValue);
}

void StatItem::LoadStatData(float statValue) {
    _valueText->SetText(statValue == 0 ? "---" : ToText(statValue));
    _valueText->SetColor(statValue == 0 ? Colors::Gray : Colors::White);
}

void StatItem_Single::LoadStatData(Vector2D statValues) {
    const bool isWhole = _type == StatType::Speed || _type == StatType::Durability;
    _valueText->SetText(ToText(QuorUtils::RoundDecimal(statValues.x, isWhole ? 0 : 2)));
    ShowBar(_fillRecttransform, statValues.x, statValues.y);
}

void CarDetail_Stats::LoadCarData(const Shared<BlueprintDataObject>& blueprintDataObject) {
    const auto& [lowest, highest] = blueprintDataObject->PowerRange;
    _powerTxt->SetText(fmt::format("{} - {}", lowest, highest));
    for (const auto& item : _statItems) item->LoadStatData(blueprintDataObject->CarStatusValue[item->Type()]);
}

void CarDetail_Items::LoadCarItemData(const List<CarCombatItemData>& combatItemDatas) {
    for (const auto& cell : _carItems) {
        if (combatItemDatas.IsNull()) {
            cell->LoadNoneData();
            continue;
        }
        CarCombatItem::Progress level;
        for (const auto& item : combatItemDatas) {
            if (item.CombatItemType != cell->CombatItemType()) continue;
            level = {item.Level.first, item.Level.second};
            break;
        }
        cell->LoadLevelItem(level);
    }
}

void ClassCarType::LoadTierData(int tier) {
    TierID = tier;
    _classText->SetText(UITextContent::GetI2("ui_garage_info_tier_id_" + std::to_string(tier)));
}

}  // namespace menu
