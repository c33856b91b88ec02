/*
 * Answers showroom questions from the loaded configuration and keeps no state of its own. Lookups
 * of a level, a floor or a floor upgrade run through QueryShowRoom, which turns an Error into an
 * empty answer. The keyed reward and point tables run through PairValue, which passes the Error on
 * to the caller. A car's decoration points are the sum of three such table lookups.
 */
#include "data/config/showroom_queries.h"

#include "data/config/car_queries.h"
#include "data/config/query_tools.h"
#include "data/records/values/vectors.h"
#include "engine/math/scalar.h"

namespace data::ConfigData {

namespace {

// An Error from fetching the configuration and one from the query itself end the same way: one log
// line and the default value of the query's result type, such as a null pointer or false.
template <class Query>
std::invoke_result_t<Query, const ShowRoomConfig&> QueryShowRoom(Query query) {
    try {
        return query(*GetShowRoomConfig());
    } catch (const Error&) {
        Log::Error("Chưa config ShowRoomConfig code ");
        return {};
    }
}

/// The table's pairs are a key in x and a value in y.
int PairValue(List<Vector2D> ShowRoomConfig::* table, int key) {
    try {
        const auto pair = Required((*GetShowRoomConfig()).*table).Find([&](Vector2D other) {
            // Keys and values are both cut to whole numbers, so the pair (3, 250.7) answers key 3
            // with 250.
            return Math::TruncateToInt(other.x) == key;
        });
        return Math::TruncateToInt(pair.y);
    } catch (const Error& error) {
        PrintFailure(error);
        throw;
    }
}

}  // namespace

Shared<ShowRoomConfig> GetShowRoomConfig() {
    return Root().ShowRoomConfig;
}

Shared<ShowRoomlevel> GetShowRoomLevelConfig(int level) {
    // The level is the list index itself, with no shift by one.
    return QueryShowRoom([&](const ShowRoomConfig& config) { return config.ShowRoomlevels[level]; });
}

Shared<ShowRoomFloor> GetShowRoomFloorConfig(int level) {
    return QueryShowRoom([&](const ShowRoomConfig& config) {
        return FirstWith(Required(config.ShowRoomFloors), &ShowRoomFloor::UnlockLevel, level);
    });
}

int GetShowRoomTotalFloor() {
    // This bypasses QueryShowRoom, so an Error here reaches the caller instead of becoming 0.
    return GetShowRoomConfig()->ShowRoomFloors.Count();
}

bool HaveShowRoomFloorUpgrade(const Shared<ShowRoomData>& showRoomData) {
    return QueryShowRoom([&](const ShowRoomConfig& config) {
        // With floors that open at levels 1, 5 and 10, level 5 gives index 1: a showroom with 1
        // floor can upgrade, one with 2 cannot. Level 6 matches no floor, gives -1 and answers
        // false.
        const int index = config.ShowRoomFloors.FindIndex(
            [&](const auto& floor) { return floor->UnlockLevel == showRoomData->Level; });
        return index >= 0 && showRoomData->ShowRoomFloor <= index;
    });
}

List<Shared<ShopCashItem>> GetShowroomPackConfig() {
    return Root().ShowroomPackConfig;
}
List<Shared<ShowroomChestItemInfo>> GetShowroomChestConfig() {
    return Root().ShowroomChestConfig;
}

int ShowRoom_CoinByCarLevel(int carLevel) {
    return PairValue(&ShowRoomConfig::RewardCoinByCarLevel, carLevel);
}
int ShowRoom_CoinByCarQuality(int carQuality) {
    return PairValue(&ShowRoomConfig::RewardCoinByCarQuality, carQuality);
}
int ShowRoom_CoinByCarTier(int tierId) {
    return PairValue(&ShowRoomConfig::RewardCoinByCarTier, tierId);
}
int ShowRoom_GoldByShowRoomLevel(int level) {
    return PairValue(&ShowRoomConfig::RewardGoldByLevel, level);
}
int ShowRoom_DecoPointByCarLevel(int carLevel) {
    return PairValue(&ShowRoomConfig::DecoPointByCarLevel, carLevel);
}
int ShowRoom_DecoPointByCarTier(int tierId) {
    return PairValue(&ShowRoomConfig::DecoPointByCarTier, tierId);
}
int ShowRoom_DecoPointByCarQuality(int carQuality) {
    return PairValue(&ShowRoomConfig::DecoPointByCarQuality, carQuality);
}
int ShowRoom_DecoPointByObject() {
    return GetShowRoomConfig()->DecoPointByObject;
}

int ShowRoom_GetCarDecoPoint(const Shared<CarData>& carData) {
    try {
        // The tier is not part of the player's car record, so it comes from the car's
        // configuration by id. With 10 points for level, 20 for tier and 5 for quality the sum is
        // 35; one failing lookup fails the whole sum.
        return ShowRoom_DecoPointByCarLevel(carData->Level) +
               ShowRoom_DecoPointByCarTier(GetCarById(carData->Id)->TierId) +
               ShowRoom_DecoPointByCarQuality(static_cast<int>(carData->Quality));
    } catch (const Error& error) {
        Log::Info("{}", error.what());
        throw;
    }
}

}  // namespace data::ConfigData
