#include "menu/shared/items/accessories/accessory_info.h"

#include "data/config/accessory_queries.h"
#include "data/config/car_queries.h"
#include "data/config/combat_queries.h"
#include "data/display/names.h"
#include "data/display/passive_effects.h"
#include "data/rules/cars/accessory_stats.h"
#include "data/rules/cars/combat_power.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "engine/text/strings.h"
#include "ui/setters/safe_setters.h"

namespace menu {
namespace {

/// Every sheet needs the design; an accessory without one is shown nowhere.
Shared<Accessory> DesignOf(const Shared<AccessoryData>& accessory) {
    return accessory ? ConfigData::GetAccessoryById(accessory->itemId) : nullptr;
}

void ShowFirstEffect(const PassiveLine& line, const AccessoryData& accessory, const Accessory& design,
                     PassiveEffects::Side side, const CombatItemIconSO& icons) {
    const auto effects = PassiveEffects::Of(accessory, side);
    const auto effect = effects.IsEmpty() ? nullptr : effects.First();
    const auto strength = effect ? PassiveEffects::Strength(*effect, PassiveEffects::Of(design, side)) : std::nullopt;
    const auto item = strength ? ConfigData::GetCombatItemInfoById(effect->id) : nullptr;
    QuorUtils::TrySetActive(line.Line, static_cast<bool>(item));
    if (!item) return;

    line.Text->SetText(Strings::Substring(PassiveEffects::Sentence(side, *item, *strength), 1));
    QuorUtils::TrySetSprite(line.CombatItemIcon, icons.GetIconSource(effect->id));
    QuorUtils::TrySetSprite(line.ArrowIcon, line.ArrowSprite);
}

}  // namespace

DESCRIBE(AccessoryTitleInfo, FIELD(accessoryQualityDisplaySO), FIELD(qualityBg).Optional(),
         FIELD(qualityTxt).Optional(), FIELD(accessoryNameTxt).Optional(), FIELD(carNameTxt).Optional());
DESCRIBE(AccessoryPowerSkill, FIELD(combatItemIconSO), FIELD(powerTxt), FIELD(skillLevelTxt).Optional(),
         FIELD(skillIcon).Optional());
DESCRIBE(AccessoryIndexElement, FIELD(accessoryIndexIconSO), FIELD(iconImg).Optional(), FIELD(indexTxt));
DESCRIBE(PassiveLine, FIELD(Line), FIELD(Text), FIELD(CombatItemIcon).Optional(), FIELD(ArrowIcon).Optional(),
         FIELD(ArrowSprite).Optional());
DESCRIBE(AccessoryPassiveElement, FIELD(_combatItemIconSO), FIELD(Advantage), FIELD(Disadvantage));

void AccessoryTitleInfo::SetupData(Shared<AccessoryData> accessoryData) {
    const auto design = DesignOf(accessoryData);
    if (!design) return;

    QuorUtils::TrySetSprite(qualityBg, accessoryQualityDisplaySO->GetQualityDisplay(design->Quality).textBackGround);
    QuorUtils::TrySetText(qualityTxt, TUtilitis::GetQualityTxt(design->Quality));
    QuorUtils::TrySetText(accessoryNameTxt, TUtilitis::FormatAccessoryName(design));
    QuorUtils::TrySetText(carNameTxt, ConfigData::GetCarById(design->CarId)->Name);
}

void AccessoryPowerSkill::SetupData(Shared<data::AccessoryData> accessoryData) {
    if (!accessoryData) return;

    _accessoryData = accessoryData;
    _accessory = DesignOf(accessoryData);
    if (!_accessory) return;
    SetupPower();
    SetupSkill();
}

void AccessoryPowerSkill::SetupPower() {
    powerValues = CombatPowerHelper::CalculateCombatPower(_accessoryData);
    powerTxt->SetText("+" + ToText(powerValues, "N0"));
    powerTxt->SetColor(Colors::White);
}

void AccessoryPowerSkill::SetupSkill() {
    QuorUtils::TrySetText(skillLevelTxt, "+" + std::to_string(ConfigData::GetLevelCombatItem(_accessory->Quality)));
    QuorUtils::TrySetSprite(skillIcon, combatItemIconSO->GetIconSource(_accessoryData->combatItemId));
}

void AccessoryPowerSkill::ComparePowerOtherItem(int comparePower) {
    powerTxt->SetColor(powerValues > comparePower   ? Colors::Green
                       : powerValues < comparePower ? Colors::Red
                                                    : Colors::White);
}

void AccessoryIndexElement::WhenCreated() {
    if (iconImg) _iconDefault = iconImg->GetSprite();
}

void AccessoryIndexElement::SetupData(Shared<AccessoryData> accessoryData, ui::AccessoryIndexType type) {
    if (!accessoryData) return;

    AccessoryIndexType = type;
    IndexValue = GetIndexValue(accessoryData, type);
    if (iconImg) iconImg->SetSprite(GetIcon(type));
    indexTxt->SetText(ToText(IndexValue));
    indexTxt->SetColor(Colors::White);
    GetObject()->SetActive(true);
}

Weak<Sprite> AccessoryIndexElement::GetIcon(ui::AccessoryIndexType type) const {
    const auto icon = accessoryIndexIconSO->GetAccessoryIndexIconByType(type).Sprite;
    return icon ? icon : _iconDefault;
}

float AccessoryIndexElement::GetIndexValue(const Shared<AccessoryData>& accessoryData, ui::AccessoryIndexType type) {
    const auto ranges = DesignOf(accessoryData)->AccessoryBaseInfo;
    const auto rolled = [](Vector2D range, float roll) {
        return QuorUtils::RoundDecimal(range.At(Math::Clamp01(roll)), 2);
    };
    switch (type) {
        case ui::AccessoryIndexType::Speed: return rolled(ranges->Speed, accessoryData->speed);
        case ui::AccessoryIndexType::Acceleration: return rolled(ranges->Acceleration, accessoryData->acceleration);
        case ui::AccessoryIndexType::Durable: return rolled(ranges->Durable, accessoryData->durable);
        case ui::AccessoryIndexType::Nitro: return rolled(ranges->NitroTime, accessoryData->nitro);
        case ui::AccessoryIndexType::Payload:
            return static_cast<float>(ConfigData::GetAccessoryPayloadCapacity(accessoryData));
    }
    return 0;
}

void AccessoryPassiveElement::SetupData(Shared<AccessoryData> accessoryData) {
    const auto design = DesignOf(accessoryData);
    if (!design) return;

    ShowFirstEffect(Advantage, *accessoryData, *design, PassiveEffects::Side::Advantage, *_combatItemIconSO);
    ShowFirstEffect(Disadvantage, *accessoryData, *design, PassiveEffects::Side::Disadvantage, *_combatItemIconSO);
}

}  // namespace menu
