/*
 * Gives the customisation messages their wire numbers. Requests that change or equip something put
 * the car first, while purchases put the item first and the car third.
 */
#include "data/records/customisation/customisation_messages.h"

#include "data/records/accessories/accessory_messages.h"
#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(ChangeCarBodySurfaceRequest, WIRE(1, carInstanceId), WIRE(2, surfaceId));
DESCRIBE(ChangeCarRimSurfaceRequest, WIRE(1, carInstanceId), WIRE(2, surfaceId));
DESCRIBE(ChangeCarGlassSurfaceRequest, WIRE(1, carInstanceId), WIRE(2, surfaceId));
// Has the same layout as the three requests above, so the numbers alone do not tell which part is
// meant.
DESCRIBE(ChangeSurfaceRequest, WIRE(1, carInstanceId), WIRE(2, surfaceId));
// The four surface purchases share this layout, and the decal purchase differs only in its first
// member.
DESCRIBE(BuyCarBodySurfaceRequest, WIRE(1, surfaceId), WIRE(2, priceType), WIRE(3, carInstanceId), WIRE(4, IsOffline));
DESCRIBE(BuyCarRimSurfaceRequest, WIRE(1, surfaceId), WIRE(2, priceType), WIRE(3, carInstanceId), WIRE(4, IsOffline));
DESCRIBE(BuyCarGlassSurfaceRequest, WIRE(1, surfaceId), WIRE(2, priceType), WIRE(3, carInstanceId), WIRE(4, IsOffline));
DESCRIBE(BuyCarSurfaceRequest, WIRE(1, surfaceId), WIRE(2, priceType), WIRE(3, carInstanceId), WIRE(4, IsOffline));
DESCRIBE(BuyDecalRequest, WIRE(1, decalId), WIRE(2, priceType), WIRE(3, carInstanceId), WIRE(4, IsOffline));
DESCRIBE(EquipDecalRequest, WIRE(1, carInstanceId), WIRE(2, decalId));
// Stops at 3, as it has no IsOffline member.
DESCRIBE(BuyBodyKitRequest, WIRE(1, bodyKitId), WIRE(2, priceType), WIRE(3, carInstanceId));
DESCRIBE(EquipBodyKitRequest, WIRE(1, carInstanceId), WIRE(2, bodyKitId), WIRE(3, accessoryReplaceDatas));
DESCRIBE(EquipBodyKitResponse);

}  // namespace data
