#pragma once

#include "data/records/cars/car_data.h"
#include "data/records/shop/shop_cash.h"
#include "data/records/showroom/showroom_config.h"
#include "data/records/showroom/showroom_data.h"

namespace data::ConfigData {

Shared<ShowRoomConfig> GetShowRoomConfig();
/// Logs an error and is absent for a level that is not configured.
Shared<ShowRoomlevel> GetShowRoomLevelConfig(int level);
/// The floor that opens at exactly that level, if any.
Shared<ShowRoomFloor> GetShowRoomFloorConfig(int level);
int GetShowRoomTotalFloor();
/// Whether the showroom's level opens a floor that has not been added yet.
bool HaveShowRoomFloorUpgrade(const Shared<ShowRoomData>& showRoomData);

List<Shared<ShopCashItem>> GetShowroomPackConfig();
List<Shared<ShowroomChestItemInfo>> GetShowroomChestConfig();

// Income and decoration points; 0 for a key that its table lacks.

int ShowRoom_CoinByCarLevel(int carLevel);
int ShowRoom_CoinByCarQuality(int carQuality);
int ShowRoom_CoinByCarTier(int tierId);
int ShowRoom_GoldByShowRoomLevel(int level);
int ShowRoom_DecoPointByCarLevel(int carLevel);
int ShowRoom_DecoPointByCarTier(int tierId);
int ShowRoom_DecoPointByCarQuality(int carQuality);
int ShowRoom_DecoPointByObject();
/// The sum of the car's points by level, tier and quality.
int ShowRoom_GetCarDecoPoint(const Shared<CarData>& carData);

}  // namespace data::ConfigData
