#include "data/config/accessory_queries.h"
#include "data/config/bundle_queries.h"
#include "data/config/campaign_queries.h"
#include "data/config/car_queries.h"
#include "data/config/chest_queries.h"
#include "data/config/combat_queries.h"
#include "data/config/customisation_queries.h"
#include "data/config/game_flags.h"
#include "data/config/profile_queries.h"
#include "data/config/progression_queries.h"
#include "data/config/pvp_queries.h"
#include "data/config/race_reward_queries.h"
#include "data/config/race_tuning_queries.h"
#include "data/config/rank_queries.h"
#include "data/config/shop_queries.h"
#include "data/config/showroom_queries.h"
#include "data/config/tutorial_queries.h"
#include "data/config/unlock_queries.h"
#include "spare/data/config/event_queries.h"
#include "tests/support/engine_test.h"

namespace data::ConfigData {
namespace {

using NoConfiguration = test::EngineTest;

TEST_F(NoConfiguration, QuietQueriesFindNothingAndLogNoError) {
    EXPECT_FALSE(GetMetaFile("bundle"));
    EXPECT_EQ(GetCarDefaultId(), 101);
    EXPECT_EQ(GetCarPayloadCapacity(nullptr), 0);
    EXPECT_EQ(GetAccessoryPayloadCapacity(Quality::Rare), 0);
    EXPECT_FALSE(GetAccessoryById(1));
    EXPECT_TRUE(GetBodyKitAll().IsNull());
    EXPECT_FALSE(GetUnlockObject("Garage"));
    EXPECT_EQ(GetLevelCombatItem(Quality::Rare), 0);
    EXPECT_FALSE(GetMapConfig(0));
    EXPECT_FALSE(GetRaceLevel(0, 0));
    EXPECT_FALSE(GetNonLinearRaceLevel(0, 0));
    EXPECT_TRUE(GetMapConfigsUpToIndex(0).IsNull());
    EXPECT_EQ(GetTotalMap(), 0);
    EXPECT_EQ(GetIDStarMission(0, 0, 0), 0);
    EXPECT_TRUE(GetRaceLevelTip(0, 0).IsNull());
    EXPECT_EQ(GetStarByPoint(0, 0, 0, 2), 3);
    EXPECT_EQ(GetListPointStar(0, 0, 4), (List<int>{50, 100, 200}));
    EXPECT_EQ(GetAchivementConfigById("DRIFTED")->Id, "DRIFTED");
    EXPECT_FALSE(GetCarEnemyInfoById(1));
    EXPECT_FALSE(GetNextRankConfig(1));
    EXPECT_EQ(GetLastRankConfigByRankType(5)->RankType, 1);
    EXPECT_EQ(GetLobbyRoomSetting()->TimeToDissolve, 600);
    EXPECT_FALSE(GetChestItemById("1"));
    EXPECT_EQ(GetChestNameByChestID("1"), "");
    EXPECT_FALSE(IsFreeChest("1") || IsShowroomChest("1"));
    EXPECT_FALSE(GetShopCashItemById(1));
    EXPECT_FALSE(GetMoreCurrencyDailyData(CurrencyId::Gold));
    EXPECT_FALSE(GetCarEventByID(1) || GetCarPackEventContentById(1));
    EXPECT_FALSE(GetAvatarItemById(1));
    EXPECT_EQ(GetLanguageIndexByLanguageName("English"), -1);
}

TEST_F(NoConfiguration, GuardedQueriesLogWhatIsMissingAndFallBack) {
    const std::pair<const char*, std::function<bool()>> cases[] = {
        {"tutorial map name for index 1", [] { return GetTutorialMapName(1) == "Env_Race01_Sec02.1"; }},
        {"GetTutorialRewardItems: ",
         [] { return GetTutorialRewardItems().Select(&RewardItem::Quantity) == List<int>{500, 50}; }},
        {"cho màn: 3", [] { return GetCarIDRequiresByMapIndex(2).IsEmpty(); }},
        {"cho top: 2", [] { return GetRaceResultCoefficient(2) == 1; }},
        {"Chua config ranking type", [] { return GetRankIdByScore(10) == 0; }},
        {"RankBonusPoints 2", [] { return GetRankBonusPoints(2) == 0; }},
        {"RankingSeasonConfig", [] { return GetRankMileStoneReward(1, 1).IsEmpty(); }},
        {"RankModeInfo Rocket", [] { return GetRankModeInfo(MultiPlayMode::Rocket)->VehicleLimit == 6; }},
        {"Map 1 race 2 layout 3", [] { return GetLayoutPvP(1, 2, 3) == "01.01.20"; }},
        {"tips PVP", [] { return GetTipPvP().IsNull(); }},
        {"RewardMultiplierByRank is null", [] { return GetRewardMultiplierByRank(1) == 1; }},
        {"CollectionRewards!", [] { return GetCarCollectionRewards(Quality::Rare, true).First()->Quantity == 10; }},
        {"region code: VN", [] { return GetRegionIdByCode("VN") == 1; }},
        {"ShowRoomConfig code", [] { return !GetShowRoomLevelConfig(0); }},
        {"CarConfig",
         [] {
             return GetEnergyPrice()->Gold == 0 && GetRequestUnlockSell()->Level == 0 && GetGoldPackShop().IsEmpty();
         }},
    };
    for (const auto& [error, fallsBack] : cases) {
        EXPECT_TRUE(fallsBack()) << error;
        Errors.Expect(error);
    }
}

TEST_F(NoConfiguration, AnOnlineMatchShowsNoStars) {
    Flags().IsOnlineMatch = [] { return true; };
    EXPECT_TRUE(GetListPointStar(0, 0, 2).IsNull());
}

TEST_F(NoConfiguration, ATimeIsReadByItsFormatThenFreelyThenNotAtAll) {
    EXPECT_EQ(ConvertStringToDateTime("03/09/2024 14:05", "dd/MM/yyyy HH:mm"), DateTime(2024, 9, 3, 14, 5));
    EXPECT_EQ(ConvertStringToDateTime("2024-03-09", "dd/MM/yyyy"), DateTime(2024, 3, 9));
    EXPECT_EQ(ConvertStringToDateTime("31/02/2024", "dd/MM/yyyy"), DateTime::MinValue());
}

}  // namespace
}  // namespace data::ConfigData
