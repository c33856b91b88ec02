#include "spare/menu/market/goods/market_accessory_info.h"

#include "common/text/ui_text_content.h"
#include "data/display/item_facts.h"
#include "data/display/passive_effects.h"
#include "data/rules/cars/accessory_stats.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "ui/icons/item_pictures.h"

namespace menu {

DESCRIBE(MarketAccessoryInfo, FIELD(accessoryQualityDisplaySO), FIELD(combatItemIconSO), FIELD(qualityTxt),
         FIELD(accessoryNameTxt), FIELD(combatItemNameTxt), FIELD(combatItemLevelTxt), FIELD(qualityBGImg),
         FIELD(accessoryBGImg), FIELD(accessoryIconImg), FIELD(combatItemImg), FIELD(carIcon), FIELD(speedTxt),
         FIELD(accelerationTxt), FIELD(durableTxt), FIELD(nitroTxt), FIELD(advantageStatTxt),
         FIELD(disadvantageStatTxt));

namespace {

/// Only its first effect on that side. One that the design doesn't know leaves the text as it is.
void ShowEffect(Text& text, const AccessoryData& accessory, const Accessory& design, PassiveEffects::Side side,
                const char* withoutOne) {
    const auto effects = PassiveEffects::Of(accessory, side);
    const auto info = effects.IsEmpty() ? nullptr : ConfigData::GetItemPassiveEffectInfoById(effects.First()->id);
    if (!info) return text.SetText(withoutOne);

    const auto pattern = UITextContent::GetI2(info->DescriptionI2);
    const auto strength = PassiveEffects::Strength(*effects.First(), PassiveEffects::Of(design, side));
    if (strength && !pattern.empty()) text.SetText(UITextContent::StringFormat(pattern, *strength));
}

}  // namespace

void MarketAccessoryInfo::SetupData(const Shared<AccessoryData>& accessoryData) {
    const auto design = QuorUtils::GetAccessoryFromAccessoryData(accessoryData);
    SetupTitle(accessoryData, *design);
    SetupItemIndex(accessoryData);
    ShowEffect(*advantageStatTxt, *accessoryData, *design, PassiveEffects::Side::Advantage, "advantage stat");
    ShowEffect(*disadvantageStatTxt, *accessoryData, *design, PassiveEffects::Side::Disadvantage, "disadvantage stat");
}

void MarketAccessoryInfo::SetupTitle(const Shared<AccessoryData>& accessory, const Accessory& design) {
    const auto look = accessoryQualityDisplaySO->GetQualityDisplay(design.Quality);
    qualityTxt->SetText(TUtilitis::GetQualityTxt(design.Quality));
    qualityBGImg->SetSprite(look.textBackGround);
    accessoryNameTxt->SetText(design.Name);
    accessoryBGImg->SetSprite(look.backGround);
    QuorUtils::SetAccessoryIconSprite(accessoryIconImg, accessory);
    QuorUtils::SetCarSpriteFromCar(carIcon, ConfigData::GetCarById(design.CarId));
    combatItemImg->SetSprite(combatItemIconSO->GetIconSource(accessory->combatItemId));
    combatItemNameTxt->SetText(QuorUtils::GetAccessoryCombatItemName(accessory));
    combatItemLevelTxt->SetText("+" + std::to_string(ConfigData::GetLevelCombatItem(design.Quality)));
}

void MarketAccessoryInfo::SetupItemIndex(const Shared<AccessoryData>& accessory) {
    const auto stat = [&](StatType type) { return TUtilitis::GetAccessoryIndexByType(accessory, type); };
    const auto exact = [&](StatType type) { return ToText(QuorUtils::RoundDecimal(stat(type), 2)); };
    speedTxt->SetText(ToText(stat(StatType::Speed), "N0"));
    accelerationTxt->SetText(exact(StatType::Acceleration));
    durableTxt->SetText(exact(StatType::Durability));
    nitroTxt->SetText(exact(StatType::Nitro));
}

}  // namespace menu
