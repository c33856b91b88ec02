// The queries that work something out, on the sample configuration.

#include <gmock/gmock.h>

#include "data/config/accessory_queries.h"
#include "data/config/campaign_queries.h"
#include "data/config/car_queries.h"
#include "data/config/chest_queries.h"
#include "data/config/config_store.h"
#include "data/config/customisation_queries.h"
#include "data/config/profile_queries.h"
#include "data/config/progression_queries.h"
#include "data/config/race_reward_queries.h"
#include "data/config/rank_queries.h"
#include "data/config/showroom_queries.h"
#include "data/config/text_queries.h"
#include "data/config/unlock_queries.h"
#include "data/records/campaign/campaign_progress.h"
#include "data/records/player/other_config.h"
#include "data/records/player/player_data.h"
#include "data/records/roots/car_config.h"
#include "engine/platform/desktop.h"
#include "spare/data/config/event_queries.h"
#include "tests/support/content/content_test.h"
#include "tests/support/game/sample_design.h"

namespace data::ConfigData {
namespace {

using testing::ElementsAre;
using testing::IsSupersetOf;

class QueryRules : public test::ContentTest {
protected:
    QueryRules() { test::InstallSampleDesign(); }
};

TEST_F(QueryRules, CarTypesAndChaptersHaveTheirTexts) {
    EXPECT_EQ(GetI2CarTypeByID(202), "Pickup");
    EXPECT_EQ(GetI2ShopCarTypeByID(101), "Sports car");
    EXPECT_EQ(GetI2ShopCarTypeByID(999), "Other");
    EXPECT_EQ(GetCarTierRequireOnMap(1, 1), "Chapter 1 - <color=#00A1FC>Class B</color>");

    GetCarById(GetCarIDRequiresByMapIndex(1).First())->TierId = 4;
    EXPECT_EQ(GetCarTierRequireOnMap(1, 1), "Chapter 1 - ");
}

TEST_F(QueryRules, TheCatalogueIsFilteredAndOrdered) {
    EXPECT_THAT(GetListCarByTier(2).Select(&Car::Id), IsSupersetOf({102, 202, 205, 302}));
    EXPECT_TRUE(GetListCarByTier(2).All([](const auto& car) { return car->TierId == 2; }));
    EXPECT_EQ(GetListCarCategory().Last(), CarCategory::All);
    EXPECT_FLOAT_EQ(GetDurableIndex(0.3f), 3333.3f);
    EXPECT_THAT(GetRandomAccessory(101, AccessoryType::Spoiler, Quality::Rare).Select(&Accessory::Id),
                ElementsAre(10142));

    GetBodyKit(101)->AccessoryIds = {{AccessoryType::Hood, 1}, {AccessoryType::Rim, 10153}};
    EXPECT_THAT(GetAccessoryByBodyKit(101).Select(&Accessory::Id), ElementsAre(10153));
    EXPECT_TRUE(GetAccessoryByBodyKit(-1).IsNull());
    EXPECT_THAT(GetListAccessoryFakeData(2).Select(&AccessoryData::instanceId), ElementsAre("0", "1"));
}

TEST_F(QueryRules, AMapKnowsItsPlaceAndItsPredecessor) {
    GetMapConfig(2)->ChapterID = 2;
    EXPECT_EQ(GetTotalChapter(), GetMapConfig(GetTotalMap() - 1)->ChapterID);
    EXPECT_EQ(GetMapIndexOnChapter(2, 2), 0);
    EXPECT_EQ(GetMapIndexOnChapter(1, 2), -1);
    EXPECT_EQ(GetPreviousCampaignConfig(2, 0), GetMapConfig(1));
    EXPECT_FALSE(GetPreviousCampaignConfig(1, 0));
}

TEST_F(QueryRules, OnlyPodiumFinishesCountTowardsAnUnlock) {
    const auto map = [](const List<int>& places) {
        const auto matches = places.Select([](int place) { return New<MatchProcessData>({.RaceResultValue = place}); });
        return New<MapProcessData>({.MatchProcessData = matches});
    };
    const auto player = New<PlayerData>({.CampaignProcess = {map({1, 4, 3}), map({2})}});
    EXPECT_TRUE(IsMatchPassed(player, 3));
    EXPECT_FALSE(IsMatchPassed(player, 4));
    EXPECT_FALSE(IsMatchPassed(New<PlayerData>(), 0));
}

TEST_F(QueryRules, StarsGoByTheLastMilestoneReachedAndScoresByTheNumberOfPlays) {
    const auto race = GetRaceLevel(0, 0);
    race->StarScoreMilestones = {100, 300, 201};
    EXPECT_EQ(GetStarByPoint(0, 0, 250, 2), 3);
    EXPECT_THAT(GetListPointStar(0, 0, 3), ElementsAre(150, 450, 301));

    const auto last = race->RankScoreInGameConfig->RacingModeItems.Last();
    EXPECT_EQ(GetEndGameRankScrore(0, 0, 99, 3), last->ScoreFrame1);
    EXPECT_EQ(GetEndGameRankScrore(0, 0, 99, 4), last->ScoreFrame2);
}

// The sample's ranks between players end at 100, 400, 900 and so on. Those of the campaign end at 80, 160 and so on,
// with a threshold 50 below each end.
TEST_F(QueryRules, ARankRunsFromTheEndOfTheOneBelow) {
    EXPECT_EQ(GetRankPointRangeById(1), Vector2(0, 100));
    EXPECT_EQ(GetRankPointRangeById(2), Vector2(100, 400));
    EXPECT_EQ(GetRankPointRangeById(99), Vector2(19600, 19600));
    EXPECT_EQ(GetLastPreviousRankPoint(3), 160);
    EXPECT_EQ(GetRankValueToUpRank(3), 50);

    testing::internal::CaptureStdout();
    EXPECT_EQ(GetLastPreviousRankPoint(1), 0);
    EXPECT_THAT(testing::internal::GetCapturedStdout(), testing::HasSubstr("no rank type 0"));

    std::ranges::reverse(GetRankTypeConverters().Edit());
    EXPECT_EQ(GetRankTypeConverterByScore(400)->RankId, 3);
    EXPECT_EQ(GetRankIdByScore(99), 1);
}

TEST_F(QueryRules, SeasonsTakeTurns) {
    EXPECT_EQ(GetRankSeasonConfig(7)->SeasonId, 1);
    EXPECT_NE(GetPVPTopWorldRankRewards(7), GetPVPTopRegionRankRewards(7));
    EXPECT_TRUE(GetPVPTopRegionRankRewards(-1).IsEmpty());
    Errors.Expect("GetRankingSeasonConfig: No season found");
    Errors.Expect("GetPVPTopRegionRankRewards: No season found");
}

TEST_F(QueryRules, ABattleChestGivesTheEndsOfItsTier) {
    using Ids = std::pair<String, String>;
    GetBattleChestConfig()->ProgressConfigs[1]->ChestRewards->Tier2 = {"a", "b", "c"};
    EXPECT_EQ(GetBattleChestRewardIdExtendVer2("b", 1), Ids("a", "c"));
    EXPECT_EQ(GetBattleChestRewardIdExtendVer2("b", 0), Ids("", ""));
}

TEST_F(QueryRules, EachEventLookUpReadsItsOwnList) {
    using LookUp = Shared<EventContent> (*)(int);
    // An event's second parameter is the pack that it offers.
    const auto groupOf = [](int pack) {
        return List{New<EventContent>({.Id = pack + 1, .Events = {New<EventData>({.Parameters = {0, pack}})}})};
    };
    const auto events = New<EventConfig>();
    events->SpecialEvent = groupOf(10);
    events->SpecialEvent2 = groupOf(20);
    events->CarEvent = groupOf(30);
    events->CarEvent2 = groupOf(40);
    events->AccessoryEvent = groupOf(50);
    events->GoldEvent = groupOf(60);
    GetConfigData()->EventConfig = events;
    const std::tuple<List<Shared<EventContent>>, LookUp, LookUp> cases[] = {
        {events->SpecialEvent, GetSpecialPackEventById, GetStarterPackEventContentById},
        {events->SpecialEvent2, GetSpecial2PackEventById, GetSpecialPackEventContentById},
        {events->CarEvent, GetCarEventByID, GetCarPackEventContentById},
        {events->CarEvent2, GetCarEvent2ByID, GetCarPackEvent2ContentById},
        {events->AccessoryEvent, GetAccessoryEventByID, GetAccessoryEventContentById},
        {events->GoldEvent, GetGoldEventByID, GetGoldEventContentById},
    };
    for (const auto& [groups, byId, byPack] : cases) {
        EXPECT_EQ(byId(groups[0]->Id), groups[0]);
        EXPECT_EQ(byPack(groups[0]->Events[0]->Parameters[1]), groups[0]);
    }

    events->CarEvent2[0]->Events[0]->Parameters = {};
    EXPECT_THROW(GetCarPackEvent2ContentById(40), RangeError);
    EXPECT_FALSE(GetCarEvent2ByPackId(40));
}

TEST_F(QueryRules, GiftsRepeatTheFourthWeek) {
    const auto calendar = GetConfigData()->DailyGiftConfig->BackupRewards;
    for (const auto& [day, index] : {std::pair{28, 27}, {29, 21}, {35, 27}, {36, 21}})
        EXPECT_TRUE(GetDailyGiftReward(day, true).IsSameAs(calendar[index]->Rewards)) << day;
}

TEST_F(QueryRules, AShowroomFloorIsDueAtExactlyItsLevelAndTablesTruncateTheirKeys) {
    for (const auto& [level, floors, isDue] : {std::tuple{2, 0, true}, {2, 1, false}, {3, 0, false}, {4, 1, true}}) {
        const auto showroom = New<ShowRoomData>();
        showroom->Level = level;
        showroom->ShowRoomFloor = floors;
        EXPECT_EQ(HaveShowRoomFloorUpgrade(showroom), isDue) << level << " " << floors;
    }

    GetShowRoomConfig()->RewardCoinByCarLevel = {{1, 10}, {2.7f, 40}};
    EXPECT_EQ(ShowRoom_CoinByCarLevel(2), 40);
    EXPECT_EQ(ShowRoom_CoinByCarLevel(3), 0);
}

TEST_F(QueryRules, ALegalPageThatIsNotConfiguredOpensTheFallback) {
    const auto opened = New<List<std::string>>();
    Desktop::OnUrlOpened() += [opened](std::string url) { opened->Add(url); };
    GetConfigData()->Others->TermsofServiceUrl = "https://example.com/terms";
    GetConfigData()->Others->PrivacyPolicyUrl = {};
    OpenTermUrl();
    OpenPolicyUrl();
    EXPECT_THAT(*opened, ElementsAre("https://example.com/terms", "https://example.com/tessaloon/legal"));
}

}  // namespace
}  // namespace data::ConfigData
