#include "menu/shared/items/cars/car_data_item.h"

#include "data/config/car_queries.h"
#include "data/display/icon_keys.h"
#include "data/display/level_texts.h"
#include "data/display/names.h"
#include "data/rules/cars/combat_power.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "ui/setters/safe_setters.h"

namespace menu {

DESCRIBE(CarDataItem, FIELD(carQualityDisplaySO), FIELD(carLevelTxt), FIELD(carName), FIELD(carTypeTxt),
         FIELD(combatPowerTxt), FIELD(carBgImage), FIELD(carIconImg));

void CarDataItem::SetupData(Shared<data::CarData> carData) {
    const auto design = carData ? ConfigData::GetCarById(carData->Id) : nullptr;
    if (!design) return;

    CarData = std::move(carData);
    CarInfo = design;
    SetupIcon();
    carLevelTxt->SetText(QuorUtils::GetLevelTxt(CarData->Level));
    carName->SetText(CarInfo->Name.Str());
    carTypeTxt->SetText(TUtilitis::GetCarTypeTxt(CarInfo->Type));
    QuorUtils::TrySetSprite(carBgImage, carQualityDisplaySO->GetQualityDisplay(CarData->Quality).backGround);
    combatPowerTxt->SetText(ToText(CombatPowerHelper::CalculateCombatPower(CarData, {}, true), "N0"));
}

void CarDataItem::SetupIcon() {
    carIconImg->Show(CarData, TUtilitis::GetCarImageKey(CarData));
}

}  // namespace menu
