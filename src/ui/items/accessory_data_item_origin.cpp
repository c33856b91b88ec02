/*
 * Fills an accessory's card from its design, found by the record's `itemId`. The icon and the
 * car's picture load separately, each with its own cancellation source, so one does not cancel the
 * other when a card is filled again.
 */
#include "ui/items/accessory_data_item_origin.h"

#include "common/loading/loading_helper.h"
#include "data/config/accessory_queries.h"
#include "data/config/car_queries.h"
#include "data/display/icon_keys.h"
#include "engine/core/describe.h"
#include "ui/icons/item_pictures.h"
#include "ui/setters/safe_setters.h"

namespace ui {

DESCRIBE(AccessoryDataItemOrigin, FIELD(accessoryQualityDisplaySO), FIELD(iconAccessoryImg),
         FIELD(backgroundImg).Optional(), FIELD(accessorySetIcon).Optional(), FIELD(carIcon).Optional(),
         FIELD(equippedIcon).Optional());

void ShowAccessorySet(Weak<Image> badge, const Accessory& design) {
    if (!badge) return;

    const auto sprite = LoadingHelper::LoadResourceDataCache<Sprite>(IconKeys::OfAccessorySet(design));
    // An empty sprite is set too, and the badge is then switched off.
    badge->SetSprite(sprite);
    badge->SetEnabled(static_cast<bool>(sprite));
}

void AccessoryDataItemOrigin::Setup(Shared<AccessoryData> accessoryData) {
    const auto design = accessoryData ? ConfigData::GetAccessoryById(accessoryData->itemId) : nullptr;
    // Nothing has been touched yet, so the card keeps its earlier content.
    if (!design) return;

    QuorUtils::TrySetSprite(backgroundImg, accessoryQualityDisplaySO->GetQualityDisplay(design->Quality).backGround);
    ShowLatest(iconAccessoryImg, IconKeys::OfAccessory(*design), _iconLoad);
    ShowAccessorySet(accessorySetIcon, *design);
    // `ShowLatest` needs an existing image, so the optional `carIcon` is tested here.
    if (const auto car = ConfigData::GetCarById(design->CarId); car && carIcon)
        ShowLatest(carIcon, IconKeys::OfCar(*car), _carIconLoad);
    QuorUtils::TrySetActive(equippedIcon, !accessoryData->carDataEquipId.IsNullOrEmpty());
}

}  // namespace ui
