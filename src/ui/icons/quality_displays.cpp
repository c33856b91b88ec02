/*
 * Describes the tables that frame and colour qualities and tiers, and offers shortcuts from a car
 * or an accessory to its background. A car's record carries its quality, while an accessory's has
 * to be worked out first. A quality that the table lacks gives an empty sprite.
 */
#include "ui/icons/quality_displays.h"

#include "data/display/item_facts.h"
#include "engine/core/describe.h"

namespace ui {

DESCRIBE(CarQualityDisplayData, FIELD(quality), FIELD(backGround).Optional(), FIELD(ColorPrice),
         FIELD(backGround_collection).Optional(), FIELD(ColorText_collection));
DESCRIBE(CarQualityDisplaySO, FIELD(carQualityDisplayData));
DESCRIBE(CarTierDisplayData, FIELD(tierId), FIELD(backGround), FIELD(colorPrice));
DESCRIBE(CarTierDisplaySO, FIELD(carTierDisplayData));
DESCRIBE(AccessoryQualityDisplayData, FIELD(quality), FIELD(backGround), FIELD(subBackGround), FIELD(textBackGround),
         FIELD(ColorPrice));
DESCRIBE(AccessoryQualityDisplaySO, FIELD(accessoryQualityDisplayData));

}  // namespace ui

namespace data::QuorUtils {

Weak<Sprite> GetCarQualityBG(Weak<ui::CarQualityDisplaySO> table, const Shared<CarData>& car) {
    // Both the table and the car must be present, since neither is tested here.
    return table->GetQualityDisplay(car->Quality).backGround;
}

Weak<Sprite> GetAccessoryQualityBG(Weak<ui::AccessoryQualityDisplaySO> table, const Shared<AccessoryData>& accessory) {
    return table->GetQualityDisplay(GetAccessoryQuality(accessory)).backGround;
}

Weak<Sprite> GetAccessoryQualityTextBG(Weak<ui::AccessoryQualityDisplaySO> table,
                                       const Shared<AccessoryData>& accessory) {
    // Reads the same entry as the plain background, but takes the sprite that lies behind the
    // text.
    return table->GetQualityDisplay(GetAccessoryQuality(accessory)).textBackGround;
}

}  // namespace data::QuorUtils
