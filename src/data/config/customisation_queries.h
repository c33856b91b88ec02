#pragma once

#include "data/records/accessories/accessory.h"
#include "data/records/cars/car.h"
#include "data/records/customisation/body_kit.h"
#include "data/records/customisation/decal.h"
#include "data/records/values/price.h"

namespace data::ConfigData {

/// Null without a configuration.
List<Shared<BodyKit>> GetBodyKitAll();
/// A new list.
List<Shared<BodyKit>> GetBodyKitByCar(int carId);
Shared<BodyKit> GetBodyKit(int id);
Shared<Price> GetBodyKitPrice(int dataId);
/// A new list of the kit's parts; null for a kit that is unknown or has none.
List<Shared<Accessory>> GetAccessoryByBodyKit(int bodyKitId);
/// A new map of the parts' models where the player has fitted none: the design's, or those of the body kit, if the car
/// wears one.
Dictionary<AccessoryType, String> GetStockModels(const Car& design, int bodyKitId);

Shared<Price> GetBodySurfacePrice(int dataSurfaceId);
Shared<Price> GetRimSurfacePrice(int surfaceId);
Shared<Price> GetGlassSurfacePrice(int surfaceId);
Shared<Price> GetDecalPrice(int decalId);
/// Absent for a plain decal.
Shared<DecalExtend> GetDecalExtend(int decalId);
List<int> GetDecalIds();
List<int> GetBodySurfaceIds();

}  // namespace data::ConfigData
