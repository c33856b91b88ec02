#pragma once

#include "data/records/record.h"
#include "data/records/values/list_elements.h"

namespace data {

struct ABConfig;
struct AccessoryData;
struct AdUnlock;
struct BattleChestInfo;
struct CarBlueprint;
struct CarData;
struct ChestClaimInfo;
struct EnergyData;
struct FreeGoldHaveAds;
struct MapProcessData;
struct PVPRankData;
struct PlayerRank;
struct UnlockObject;
struct WorkShop;

/// The player's whole state, as the game server keeps it.
struct PlayerData {
    DESCRIBED(PlayerData);

    String NickName{};
    int Level{};
    int Exp{};  ///< Gathered within the current level.
    std::int64_t Gold{};
    std::int64_t Cash{};
    Shared<data::EnergyData> EnergyData{};
    int AvatarId{};
    List<int> OwnedAvatar{};
    int BorderId{};
    List<int> OwnedBorder{};
    int RegionID{};
    List<Shared<MapProcessData>> CampaignProcess{};  ///< One entry for each map reached.
    DateTime LastTimeGetFreeGold{};                  ///< The free gold that needs no ad.
    Shared<data::FreeGoldHaveAds> FreeGoldHaveAds{};
    String AccountId{};  ///< Null while an account made offline is not yet registered.
    List<Shared<CarData>> CarDatas{};
    List<Shared<AccessoryData>> AccessoryDatas{};
    int ChangeNameTimes{};  ///< Selects the price of the next change.
    float RaceDistance{};   ///< Kilometres.
    Shared<data::PlayerRank> PlayerRank{};
    String DataVersion{};
    List<int> BodyKitOwned{};
    List<int> BodySurfaceOwned{};
    List<int> RimSurfaceOwned{};
    List<int> DecalOwned{};
    List<int> DailyGiftRewardDay{};  ///< The day of each claim, counted from 1 January 2024.
    bool IsUpLevel{};                ///< Until the level-up popup has been shown.
    int TotalDayPlay{};
    Shared<data::WorkShop> WorkShop{};
    List<int> OwnedEmoteIDs{};
    List<int> EquipedEmoteIDs{};  ///< The quick chat's, in slot order.
    List<Shared<CarBlueprint>> CarBlueprints{};
    bool HasCompletedTutorialOne{};  ///< Until then the player counts as new.
    bool HasCompletedTutorialSecone{};
    List<int> CarPackOwned{};
    List<Shared<AdUnlock>> AdUnlocks{};
    int NumberMarketSlotBought{};
    std::int64_t TotalSecondPlayed{};  ///< As the server counts it.
    Dictionary<String, int> OpenChestAttemptsById{};
    std::int64_t ShowRoomMoney{};
    float CashScale{};
    float ExpScale{};
    int SkipAdsAmount{};
    List<int> AccessoryGuideOwned{};
    List<int> GlassSurfaceOwned{};
    int TotalRaceFinished{};  ///< Against bots.
    int ChangeRegionTimes{};
    List<int> TutorialGarageCompletes{};  ///< Section numbers.
    Shared<data::ABConfig> ABConfig{};    ///< Only carried: the configuration's own is in force.
    List<Shared<ChestClaimInfo>> ChestClaimInfos{};
    List<int> TutorialWorkShopFuseCompleted{};  ///< The tutorial is due while this is empty.
    Shared<data::BattleChestInfo> BattleChestInfo{};
    std::int64_t TotalInGameSeconds{};                   ///< As the client has reported it.
    Dictionary<int, List<int>> MenuTutorialCompleted{};  ///< Sections, by `MenuTutorialType`.
    List<DateTime> LoginDayHistory{};                    ///< Oldest first.
    bool IsLoginInNewDay{};                              ///< This login is the day's first.
    String GoogleId{};
    String GameCenterId{};
    int UserType{};
    Dictionary<String, Shared<UnlockObject>> UnlockStatus{};  ///< Of menu tabs and showroom items.
    List<StringPair> RaceHistory{};                           ///< Each race's name and result.
    Dictionary<String, int> OpenChestAttemptsForSpecialRewardById{};
    Shared<PVPRankData> PvPRankData{};
    int TotalPvPRaceFinished{};
    int RankWinStreak{};  ///< Only counts from the sixth PvP race on.
};

}  // namespace data
