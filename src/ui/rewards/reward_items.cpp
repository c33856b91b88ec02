#include "ui/rewards/reward_items.h"

#include "common/loading/loading_helper.h"
#include "data/config/car_queries.h"
#include "data/display/icon_keys.h"
#include "data/display/item_facts.h"
#include "data/display/names.h"
#include "engine/core/describe.h"
#include "net/store/player.h"
#include "ui/icons/icon_tables.h"
#include "ui/setters/safe_setters.h"

namespace ui {

DESCRIBE(QualityBg, FIELD(Quality), FIELD(Sprite));
DESCRIBE(RewardItemAccessory, FIELD(iconAccessory), FIELD(background), FIELD(carIcon).Optional(),
         FIELD(nameText).Optional(), FIELD(accessoryQualityBackgrounds));
DESCRIBE(RewardItemBlueprint, FIELD(iconCar), FIELD(carName).Optional(), FIELD(amount));
DESCRIBE(RewardItemCar, FIELD(carNameText), FIELD(carSubNameText), FIELD(carIconImage),
         FIELD(backgroundImage).Optional(), FIELD(carQualityBackgrounds));

namespace {

/// Whether the player has had nothing of that design before. The store may or may not know of the thing yet.
template <class Thing, class Design, class Instance>
bool IsFirstOfItsKind(const List<Shared<Thing>>& owned, const Shared<Thing>& thing, Design Thing::* design,
                      Instance Thing::* instance) {
    const auto first = owned.Find([&](const auto& each) { return (*each).*design == (*thing).*design; });
    return !first || (*first).*instance == (*thing).*instance;
}

}  // namespace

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
    QuorUtils::TrySetText(nameText, TUtilitis::FormatAccessoryName(design));
    SetQuality(design->Quality);
    if (const auto player = DataManagerStatic::PlayerData()) {
        using Part = data::AccessoryData;
        SetNew(IsFirstOfItsKind(player->AccessoryDatas, accessory, &Part::itemId, &Part::instanceId));
    }
}

void RewardItemBlueprint::Setup(Shared<data::CarBlueprint> blueprint) {
    if (!blueprint) return;

    CarBlueprint = blueprint;
    Conceal();
    SetCarIcon(iconCar, blueprint->CarId);
    SetQuality(Quality::Rare);  // Their cards are blue.
    amount->SetText(std::to_string(blueprint->FragmentAmount));
    if (const auto car = ConfigData::GetCarById(blueprint->CarId)) QuorUtils::TrySetText(carName, car->Name);
}

void RewardItemCar::Setup(Shared<data::CarData> carData) {
    if (!carData) return;

    CarData = carData;
    Conceal();
    if (const auto car = QuorUtils::GetCarByCarData(carData)) {
        carNameText->SetText(TUtilitis::GetCarTypeTxt(car->Type));
        carSubNameText->SetText(car->Name);
    }
    SetCarIcon(carIconImage, carData->Id);
    SetQuality(carData->Quality);
    if (const auto player = DataManagerStatic::PlayerData()) {
        using Own = data::CarData;
        SetNew(IsFirstOfItsKind(player->CarDatas, carData, &Own::Id, &Own::InstanceID));
    }
    QuorUtils::TrySetSprite(backgroundImage,
                            EntryOrBlank(carQualityBackgrounds, &QualityBg::Quality, carData->Quality).Sprite);
}

}  // namespace ui
