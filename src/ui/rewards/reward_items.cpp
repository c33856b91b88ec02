#include "ui/rewards/reward_items.h"

#include "common/loading/loading_helper.h"
#include "data/display/icon_keys.h"
#include "data/display/item_facts.h"
#include "engine/core/describe.h"
#include "ui/icons/icon_tables.h"
#include "ui/setters/safe_setters.h"

namespace ui {

DESCRIBE(QualityBg, FIELD(Quality), FIELD(Sprite));
DESCRIBE(RewardItemAccessory, FIELD(iconAccessory), FIELD(background), FIELD(carIcon).Optional(),
         FIELD(accessoryQualityBackgrounds));
DESCRIBE(RewardItemBlueprint, FIELD(iconCar), FIELD(amount));
DESCRIBE(RewardItemCar, FIELD(carNameText), FIELD(carSubNameText), FIELD(carIconImage),
         FIELD(backgroundImage).Optional(), FIELD(carQualityBackgrounds));

void RewardItemAccessory::Setup(Shared<data::AccessoryData> accessory) {
    if (!accessory) return;

    AccessoryData = accessory;
    Conceal();
    const auto design = QuorUtils::GetAccessoryFromAccessoryData(accessory);
    if (!design) return;

    LoadingHelper::LoadSpriteAsync(iconAccessory, IconKeys::OfAccessory(*design));
    QuorUtils::TrySetSprite(background,
                            EntryOrBlank(accessoryQualityBackgrounds, &QualityBg::Quality, design->Quality).Sprite);
    SetCarIcon(carIcon, design->CarId);
}

void RewardItemBlueprint::Setup(Shared<data::CarBlueprint> blueprint) {
    if (!blueprint) return;

    CarBlueprint = blueprint;
    Conceal();
    SetCarIcon(iconCar, blueprint->CarId);
    amount->SetText(std::to_string(blueprint->FragmentAmount));
}

void RewardItemCar::Setup(Shared<data::CarData> carData) {
    if (!carData) return;

    CarData = carData;
    Conceal();
    if (const auto car = QuorUtils::GetCarByCarData(carData)) {
        carNameText->SetText(EnumName(car->Type));
        carSubNameText->SetText(car->Name);
    }
    SetCarIcon(carIconImage, carData->Id);
    QuorUtils::TrySetSprite(backgroundImage,
                            EntryOrBlank(carQualityBackgrounds, &QualityBg::Quality, carData->Quality).Sprite);
}

}  // namespace ui
