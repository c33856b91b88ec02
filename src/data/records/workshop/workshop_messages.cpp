#include "data/records/workshop/workshop_messages.h"

#include "data/records/accessories/accessory_data.h"
#include "data/records/workshop/workshop.h"
#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(FuseAccessoryRequest, WIRE(1, AccessoryFuse), WIRE(2, Ingredients), WIRE(3, IsOffline),
         WIRE(4, AccessoryInstanceId));
DESCRIBE(FuseAccessoryResponse, WIRE(1, AccessoryData), WIRE(2, WorkShop));
DESCRIBE(UpgradeWorkShopRequest, WIRE(1, PriceType), WIRE(2, IsOffline));
DESCRIBE(SchematicAccessoryRequest, WIRE(1, RecipeId), WIRE(2, Ingredients));
DESCRIBE(SchematicAccessoryResponse, WIRE(1, AccessoryData), WIRE(2, WorkShop));
DESCRIBE(BuyAccessoryGuideRequest, WIRE(1, PriceType), WIRE(2, AccessoryGuideId), WIRE(3, CarInstanceId),
         WIRE(4, IsOffline), WIRE(5, AccessoryInstanceId));
DESCRIBE(BuyAccessoryGuideResponse, WIRE(1, AccessoryData));

}  // namespace data
