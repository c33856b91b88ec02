#include "menu/shared/items/cars/car_data_item.h"

#include "data/config/car_queries.h"
#include "data/display/icon_keys.h"
#include "data/display/level_texts.h"
#include "data/display/names.h"
#include "data/rules/cars/combat_power.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "ui/icons/item_pictures.h"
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

Task<> CarDataItem::LoadIconAsync() {
    const auto token = _iconLoad.Restart();
    const auto key = TUtilitis::GetCarImageKey(CarData);  // None for a car on sale, which nobody has photographed.
    const auto photograph = key.empty() ? Weak<Sprite>() : co_await ui::LoadStoredCarPicture.CallIfSet(key);
    if (token.IsCancelled() || !carIconImg) co_return;
    if (!photograph) co_return ui::ShowLatest(carIconImg, IconKeys::OfCar(*CarInfo), _iconLoad);

    carIconImg->SetSprite(photograph);
    carIconImg->SetEnabled(true);
}

}  // namespace menu
