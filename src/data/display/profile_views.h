#pragma once

#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car_data.h"
#include "data/records/enums/social_enums.h"
#include "data/records/player/player_data.h"
#include "data/records/showroom/showroom_data.h"
#include "data/records/values/identifi_data.h"

// The records that the profile screens show, and how they are put together.
namespace data {

enum class ProfileTabType { Avatar, Frame, Region };

struct DecorationItemData {
    int ID = 0;
    data::ProfileTabType ProfileTabType = data::ProfileTabType::Avatar;
};

/// What the player wears and owns, and how the rest is come by. An id may be in several of the `Lock` lists.
struct PlayerDecorateData {
    int AvatarId = 0;
    List<int> OwnedAvatar;
    int BorderId = 0;
    List<int> OwnedBorder;
    int RegionID = 0;
    List<int> LockGoldIdAvatars;
    List<int> LockGoldIdFrames;
    List<int> LockObtainIdAvatars;
    List<int> LockObtainIdFrames;
    List<int> LockAdsIdAvatars;
    List<int> LockAdsIdFrames;
    String Description{};
};

struct UserProfileData {
    String AccountId{};
    String NickName{};
    bool IsPlayerProfile = true;
    bool IsBlocked = false;
    data::FriendStatus FriendStatus{};
    int AllTimeBest = 0;
    List<Shared<CarData>> OwnedCars{};
    Dictionary<String, int> FavoriteCars{};  ///< Races finished with each.
    List<Shared<AccessoryData>> AccessoryDatas{};
    int TotalRaceFinished = 0;
    int TotalPvPRaceFinished = 0;
    int FirstPlaceCount = 0;
    int PvPFirstPlaceCount = 0;
    DateTime RegisteredDate{};
    int RankScore = 0;
};

struct CarDetailData {
    bool IsPlayerProfile = true;
    Shared<CarData> carData{};
    int Power = 0;
    int TimeUsed = 0;
    List<Shared<AccessoryData>> Accessories{};
    String OtherPlayerNickName{};
};

namespace TUtilitis {

/// Only what a name plate shows is filled in.
Shared<PlayerData> GetPlayerDataByShowRoomInfo(const Shared<ShowRoomInfoData>& info);

}  // namespace TUtilitis

namespace QuorUtils {

/// The design's catalogue for a tab.
List<Shared<IdentifiData>> GetIdentifiData(ProfileTabType type);
PlayerDecorateData DecorateDataOf(const PlayerData& player);

/// The power is 100 when it cannot be worked out.
Shared<CarDetailData> ProduceProfileCarDetailInput(const Shared<CarData>& carData,
                                                   const List<Shared<AccessoryData>>& accs, bool isLocalPlayer,
                                                   const String& otherPlayerNickName);

/// The map and the match, each counted from 1, of the furthest race won; (1, 0) when there is none.
std::pair<int, int> GetLatestMapProcess(const List<Shared<MapProcessData>>& maps);

}  // namespace QuorUtils
}  // namespace data
