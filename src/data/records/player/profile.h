#pragma once

#include "data/records/record.h"

namespace data {

struct AccessoryData;
struct CarData;
struct MapProcessData;
struct PlayerRank;

/// The statistics of the player's profile.
struct GetProfileResponseData {
    DESCRIBED(GetProfileResponseData);

    GetProfileResponseData() = default;
    GetProfileResponseData(const GetProfileResponseData&) = default;
    GetProfileResponseData& operator=(const GetProfileResponseData&) = default;
    virtual ~GetProfileResponseData() = default;

    int timePlayed{};
    int highestBounty{};
    bool showAd{};
    DateTime lastActivity{};
    int adInterCount{};   ///< Interstitial ads watched.
    int adRewardCount{};  ///< Rewarded ads watched.
    String Description{};
    List<int> RecentUsedCars{};
    Dictionary<String, int> FavoriteCars{};  ///< Races finished, by the car's instance id.
    DateTime RegisteredDate{};
    int FirstPlaceCount{};  ///< Against bots.
    int PvPFirstPlaceCount{};
};

/// Asks for another player's profile.
struct GetOtherProfileRequestData {
    DESCRIBED(GetOtherProfileRequestData);

    String AccountId{};
};

/// Another player's profile. It travels as its base, with its own members in field 100.
struct GetOtherProfileResponseData : GetProfileResponseData {
    DESCRIBED(GetOtherProfileResponseData);

    String displayName{};
    int level{};
    int exp{};
    int regionId{};
    List<Shared<CarData>> carDatas{};
    List<Shared<AccessoryData>> accessoryDatas{};
    int avatarId{};
    int borderId{};
    float RaceDistance{};
    List<Shared<MapProcessData>> CampaignProcess{};
    Shared<data::PlayerRank> PlayerRank{};
    std::int64_t TotalSecondPlayed{};
    std::int64_t TotalRacesFinished{};
    std::int64_t TotalInGameSeconds{};
    std::int64_t TotalPvPRacesFinished{};
    std::int64_t RankScore{};
};

/// A short view of a player.
struct PlayerSimpleData {
    DESCRIBED(PlayerSimpleData);

    String AccountId{};
    String NickName{};
    int AvatarId{};
    int BorderId{};
    int RegionId{};
    Shared<data::PlayerRank> PlayerRank{};
};

/// A short profile of a client.
struct ClientProfileGeneralDatas {
    DESCRIBED(ClientProfileGeneralDatas);

    String clientID{};
    String inGameName{};
    int avatarID{};
    int borderID{};
    int regionID{};
};

}  // namespace data
