#pragma once

#include "data/records/enums/car_enums.h"
#include "data/records/record.h"
#include "data/records/values/price.h"
#include "data/records/values/vectors.h"

namespace data {

struct ShowRoomFloor;
struct ShowRoomLevelInfor;
struct ShowRoomlevel;

/// The showroom's design. In its tables, x is the key and y the amount; income is by the hour.
struct ShowRoomConfig {
    DESCRIBED(ShowRoomConfig);

    int RequiresOwnNumberCar{};
    int RequiresPassMatch{};
    int MaxCarSlot{};
    List<Shared<ShowRoomlevel>> ShowRoomlevels{};       ///< By showroom level, from 0.
    Shared<Price> ChangeCharacterPrice = New<Price>();  ///< The first choice is free.
    List<Vector2D> RewardCoinByCarLevel{};
    List<Vector2D> RewardGoldByLevel{};  ///< By showroom level.
    List<Vector2D> RewardCoinByCarQuality{};
    List<Vector2D> RewardCoinByCarTier{};
    List<Vector2D> DecoPointByCarTier{};
    List<Vector2D> DecoPointByCarQuality{};
    List<Vector2D> DecoPointByCarLevel{};
    int DecoPointByObject{};
    List<Shared<ShowRoomFloor>> ShowRoomFloors{};  ///< The floors above the first.
};

/// One level of the showroom. Prices are in showroom money.
struct ShowRoomlevel {
    DESCRIBED(ShowRoomlevel);

    int MaxSlot{};         ///< Over all levels so far.
    int MaxShowOffTime{};  ///< Minutes that a car earns once its slot is activated.
    String BaseModel{};
    int MaxReceiveTimeOnceDay{};  ///< Takings a day from other players' showrooms.
    int UnlockSlotPrice{};
    int UpdatePrice{};  ///< To leave this level.
    int IncomeBonusPercent{};
    int BaseDecorationPoint{};  ///< For having passed this level.
    Shared<data::ShowRoomLevelInfor> ShowRoomLevelInfor{};
};

/// A level's figures, as the upgrade screen shows them.
struct ShowRoomLevelInfor {
    DESCRIBED(ShowRoomLevelInfor);

    int MaxSlot{};
    int MaxFloor{};
    int Area{};
    int MaxDecorObject{};
};

/// An extra floor.
struct ShowRoomFloor {
    DESCRIBED(ShowRoomFloor);

    int UnlockLevel{};  ///< The showroom level at which it can be bought.
    int MaxSlot{};
    int UnlockPrice{};
};

/// A chest that is sold for showroom money.
struct ShowroomChestItemInfo {
    DESCRIBED(ShowroomChestItemInfo);

    String ChestId{};
    int ItemQuantity{};
    int CurrencyId{};
    int ChestPrice{};
    int ChestType{};
};

/// The showroom chests whose rewards have one quality.
struct ShowroomChestRewardQualityIds {
    DESCRIBED(ShowroomChestRewardQualityIds);

    data::Quality Quality{};
    List<String> ChestIds{};
};

}  // namespace data
