/*
 * Fills the small widgets of a car popup, each from a car's id, its record or a ready-made set of
 * texts. What belongs to the model, such as name, category and skill, comes from the car's design,
 * while quality, level and combat item levels come from the record. The setups keep no car, so
 * they have to be called again when it changes. Widgets marked optional are written through the
 * TrySet helpers, so one component can serve layouts that leave some out.
 */
#include "menu/shared/items/cars/car_sheet.h"

#include "common/loading/loading_helper.h"
#include "common/text/ui_text_content.h"
#include "data/config/car_queries.h"
#include "data/config/combat_queries.h"
#include "data/config/text_queries.h"
#include "data/display/icon_keys.h"
#include "data/display/item_facts.h"
#include "data/display/stat_labels.h"
#include "data/rules/cars/car_stats.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "ui/setters/safe_setters.h"

namespace menu {

DESCRIBE(CarInfoItem, FIELD(carTypeTxt), FIELD(carNameTxt), FIELD(carIconImg));
DESCRIBE(CarTierItem, FIELD(_carImage), FIELD(_carName).Optional(), FIELD(_carClass).Optional(), FIELD(_dimLock));
DESCRIBE(CarIndexItem, FIELD(Type), FIELD(valueTxt), FIELD(maxValueTxt), FIELD(valueSlider), FIELD(maxValueSlider),
         FIELD(baseMaxIndex));
DESCRIBE(CarQualityItem, FIELD(qualityDisplaySO), FIELD(carTierDisplaySO), FIELD(tierText).Optional(),
         FIELD(qualityText).Optional(), FIELD(levelText).Optional(), FIELD(tierImage).Optional(),
         FIELD(qualityBgImg).Optional());
DESCRIBE(CarCombatSkillItem, FIELD(carMainSkillIconSO), FIELD(skillIconImg).Optional(), FIELD(skillName),
         FIELD(skillDescription));
DESCRIBE(CarCombatItemElement, FIELD(combatItemElementPF), FIELD(combatItemElementParent));

namespace {

// Picks one number out of the stats. A type without a case here yields 0, which shows as an empty
// bar.
float StatOf(const CarBaseIndex& stats, StatType type) {
    switch (type) {
        case StatType::Speed: return stats.Speed;
        case StatType::Acceleration: return stats.Acceleration;
        case StatType::Durability: return stats.Durable;
        case StatType::Nitro: return stats.Nitro;
        default: return 0;
    }
}

}  // namespace

// The id has to be one that the config knows, since the design is read straight away. The texts
// are set at once, while the picture is loaded asynchronously.
void CarInfoItem::SetupData(int carId) {
    const auto design = ConfigData::GetCarById(carId);
    carTypeTxt->SetText(ConfigData::GetI2CarTypeByID(carId));
    carNameTxt->SetText(design->Name);
    LoadingHelper::LoadSpriteAsync(carIconImg, IconKeys::OfFullCar(*design));
}

void CarTierItem::LoadCarTierData(const CarTierItemData& data) {
    LoadingHelper::LoadSpriteAsync(_carImage, data.CarSpritePath);
    QuorUtils::TrySetText(_carName, data.CarName);
    QuorUtils::TrySetText(_carClass, data.ClassName);
    _dimLock->SetEnabled(data.CarInstanceID.IsNullOrEmpty());
}

void CarIndexItem::SetupData(const Shared<CarData>& carData) {
    const float value = StatOf(*TUtilitis::GetCarIndex(carData, nullptr, true, true), Type);
    const float maximum = StatOf(*carData->GetCarMaxIndexValue(QuorUtils::GetCarByCarData(carData)), Type);

    valueTxt->SetText(TUtilitis::FormatIndexStat(value, Type));
    // Both bars are divided by the same base, which must not be 0, so they can be compared. With a
    // base of 500, a value of 200 fills 0.4 and a maximum of 350 fills 0.7.
    valueSlider->SetValue(value / baseMaxIndex);
    maxValueTxt->SetText(TUtilitis::FormatIndexStat(maximum, Type));
    maxValueSlider->SetValue(maximum / baseMaxIndex);
}

void CarQualityItem::SetupData(const Shared<CarData>& carData) {
    const auto design = QuorUtils::GetCarByCarData(carData);
    QuorUtils::TrySetText(tierText, TUtilitis::GetCategoryTxt(design->Category));
    // The category's number is the key into the tier displays, and the quality below has a display
    // table of its own. Both tables are consulted even when the images are absent, so both must be
    // assigned.
    QuorUtils::TrySetSprite(tierImage,
                            carTierDisplaySO->GetQualityDisplay(static_cast<int>(design->Category)).backGround);
    QuorUtils::TrySetText(qualityText, TUtilitis::GetQualityTxt(carData->Quality));
    QuorUtils::TrySetSprite(qualityBgImg, qualityDisplaySO->GetQualityDisplay(carData->Quality).textBackGround);
    QuorUtils::TrySetText(levelText, QuorUtils::GetCarLevelTxt(carData));
}

void CarCombatSkillItem::SetupData(const Shared<CarData>& carData) {
    // The skill hangs on the model, so two cars of one design show the same skill whatever their
    // levels.
    const int skillId = QuorUtils::GetCarByCarData(carData)->CombatSkillId;
    const auto skill = ConfigData::GetCombatSkillInfoById(skillId);
    QuorUtils::TrySetSprite(skillIconImg, carMainSkillIconSO->GetIconDisplay(skillId).icon);
    // The config holds text keys for the name and the description, which GetI2 turns into the
    // words to show.
    skillName->SetText(UITextContent::GetI2(skill->Name));
    skillDescription->SetText(UITextContent::GetI2(skill->DescriptionI2));
}

void CarCombatItemElement::SetupData(const Shared<CarData>& carData) {
    // Cells are drawn from the pool between BeginSetup and EndSetup. The pool is built in
    // WhenCreated, so that has to run first.
    _combatItemElementHolder.BeginSetup();
    // Each cell gets a clone of the level, so the car's own record is not shared with it.
    for (const auto& level : carData->CombatItemLevels) _combatItemElementHolder.Get()->SetupData(level->Clone());
    _combatItemElementHolder.EndSetup();
}

}  // namespace menu
