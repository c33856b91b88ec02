#pragma once

#include "data/records/enums/profile_enums.h"
#include "data/records/record.h"
#include "data/records/values/vectors.h"

namespace data {

struct ReceiveIncomeTime;
struct ShowRoomCharacterData;
struct ShowRoomEarnCoin;
struct ShowRoomItemData;
struct ShowRoomPoint;
struct ShowRoomSlot;
struct ShowRoomVisitor;

/// One player's showroom.
struct ShowRoomData {
    DESCRIBED(ShowRoomData);

    String AccountID{};
    int Level{};  ///< From 0; players see one more.
    List<Shared<ShowRoomItemData>> ShowRoomItems{};
    List<DateTime> ReceiveIncomeTimes{};
    bool FirstTimeEnter{};  ///< The owner has yet to choose a character.
    List<Shared<ShowRoomSlot>> ShowRoomCarSlots{};
    List<Shared<ShowRoomVisitor>> ShowRoomVisitors{};
    Shared<ShowRoomCharacterData> CharacterData{};
    Shared<data::ShowRoomPoint> ShowRoomPoint{};
    List<Shared<ShowRoomEarnCoin>> EarnCoinByItems{};
    DateTime OpenShowRoomDay{};
    int ShowRoomFloor{};                                        ///< Floors opened above the first.
    List<Shared<ReceiveIncomeTime>> ReceiveIncomeOtherTimes{};  ///< The owner's takings from other showrooms.
};

/// Something that stands in a showroom.
struct ShowRoomItemData {
    DESCRIBED(ShowRoomItemData);

    ShowRoomItemType Type{};
    String InstanceId{};  ///< A car's instance id, or an item's id.
    Vector3D Positon{};
    Vector3D Rotation{};
    DateTime TimeStartShowOff{};
};

/// A place for one car.
struct ShowRoomSlot {
    DESCRIBED(ShowRoomSlot);

    int Id{};
    ShowRoomSlotState State{};
    Shared<ShowRoomItemData> Data{};
    std::int64_t StartActiveTime{};  ///< When it began to earn, in Unix milliseconds; 0 for not yet.
    int LevelsSinceEarned{};  ///< That the showroom has risen while the income waited. It is paid as of before them.
};

/// One visit to a showroom.
struct ShowRoomVisitor {
    DESCRIBED(ShowRoomVisitor);

    String AccountID{};
    DateTime TimeVisitor{};
};

/// A showroom's points, by source.
struct ShowRoomPoint {
    DESCRIBED(ShowRoomPoint);

    int GetTotalPoint() const { return LevelPoint + CarPoint + DecorationPoint; }

    int LevelPoint{};
    int CarPoint{};
    int DecorationPoint{};
};

/// The showroom money that one car has earned.
struct ShowRoomEarnCoin {
    DESCRIBED(ShowRoomEarnCoin);

    String InstanceId{};
    int EarnCoin{};
};

/// One taking from another player's showroom.
struct ReceiveIncomeTime {
    DESCRIBED(ReceiveIncomeTime);

    String AccountId{};
    std::int64_t TimeReceive{};  ///< Unix milliseconds.
};

/// The character who walks the showroom.
struct ShowRoomCharacterData {
    DESCRIBED(ShowRoomCharacterData);

    data::SexType SexType{};
};

/// A showroom's line in a ranking or among friends.
struct ShowRoomInfoData {
    DESCRIBED(ShowRoomInfoData);

    String AccountID{};
    String NickName{};
    int AvatarID{};
    int BorderID{};
    int RegionID{};
    int Level{};
    int Rank{};
    int ShowRoomPoint{};
};

}  // namespace data
