#include <set>

#include <fmt/core.h>
#include <gmock/gmock.h>

#include "data/config/accessory_queries.h"
#include "data/config/campaign_queries.h"
#include "data/config/car_queries.h"
#include "data/config/chest_queries.h"
#include "data/config/combat_queries.h"
#include "data/config/config_store.h"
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
#include "data/config/workshop_queries.h"
#include "data/records/account/meta_file.h"
#include "data/records/account/version.h"
#include "data/records/cars/car.h"
#include "data/records/combat/combat_info.h"
#include "data/records/race/battle_config.h"
#include "data/records/race/car_enemy.h"
#include "data/records/race/entrance_requirement.h"
#include "data/records/race/race_level.h"
#include "data/records/roots/car_config.h"
#include "data/records/shop/car_pack.h"
#include "data/rules/cars/car_stats.h"
#include "data/rules/cars/combat_power.h"
#include "engine/core/class_info.h"
#include "tests/support/game/sample_design.h"

namespace data::ConfigData {
namespace {

// A query that falls back for want of a table logs an error, which fails the test.
using SampleDesign = test::GameTest;

int FirstMapOfTier(int tier) {
    int map = 0;
    while (GetCarById(GetCarIDRequiresByMapIndex(map).First())->TierId < tier) ++map;
    return map;
}

TEST_F(SampleDesign, TheThreeFilesHaveTheVersionsThatTheRootExpects) {
    const auto root = GetConfigData();
    EXPECT_FALSE(GetDataVersion().IsNullOrEmpty());
    EXPECT_EQ(root->BattleConfig->Version, root->VersionConfig->battleVersion);
    EXPECT_EQ(GetMetaFileCollection()->version, root->VersionConfig->metaVersion);
}

TEST_F(SampleDesign, OnlyTablesThatTheGameDoesNotReadAreLeftOut) {
    std::vector<std::string_view> absent;
    for (const auto& field : CarConfig::DescribedClass().Fields()) {
        const void* const value = field.In(&*GetConfigData());
        const bool isFilled = field.Type->Kind == TypeKind::Shared
                                  ? static_cast<bool>(field.Type->As<SharedType>().Get(value))
                                  : field.Type->As<CollectionType>().Count(value) > 0;
        if (!isFilled) absent.push_back(field.Name);
    }
    EXPECT_THAT(absent,
                testing::UnorderedElementsAre("MoneyConfig", "ShowEventConfig", "ConvertItemToOtherItems", "ABConfig",
                                              "ShowroomPackConfig", "WorkShopTutorial", "RewardReplaceConfig"));
}

TEST_F(SampleDesign, EveryCarIsDrivableAtEveryLevelAndStrongEnoughForItsMap) {
    EXPECT_EQ(GetCarAccountNew()->Id, 101);
    ASSERT_FALSE(GetCars().IsEmpty());
    for (const auto& car : GetCars()) {
        SCOPED_TRACE(car->Id);
        EXPECT_EQ(GetCarTypeByModel(car->Model), car->Type);
        EXPECT_EQ(GetAccessoryByCarId(car->Id).Count(), 8 * 4);
        for (int level = 1; level <= car->LevelMaxUpgrade(); ++level) {
            const float speed = TUtilitis::GetBaseIndexByLevelRemote(car->Id, level)->Speed / 3.6F;
            EXPECT_THAT(speed, testing::AllOf(testing::Ge(47), testing::Le(55)));
        }

        const auto pack = GetCarPackById(car->Id);
        if (!pack) continue;  // It comes from blueprints.
        const int power = CombatPowerHelper::CalculateCombatPower(pack->CarData, {}, false);
        const int map = FirstMapOfTier(car->TierId);
        EXPECT_GE(power, GetRaceLevel(map, 5)->EntranceRequirement->Power);
        if (car->TierId < 3)
            EXPECT_LT(power, GetRaceLevel(FirstMapOfTier(car->TierId + 1), 0)->EntranceRequirement->Power);
    }
}

TEST_F(SampleDesign, EveryStageHasWhatItsModeNeeds) {
    ASSERT_GT(GetTotalMap(), 0);
    int mapsOfChapters = 0;
    for (int chapter = 1; chapter <= GetTotalChapter(); ++chapter) mapsOfChapters += GetTotalMapOnChapter(chapter);
    EXPECT_EQ(mapsOfChapters, GetTotalMap());
    for (int map = 0; map < GetTotalMap(); ++map) {
        ASSERT_GT(GetMaxMatchOnMap(map), 0);
        std::set<std::string> layouts;
        for (int stage = 0; stage < GetMaxMatchOnMap(map); ++stage) {
            SCOPED_TRACE(fmt::format("map {}, stage {}", map + 1, stage + 1));
            const auto race = GetRaceLevel(map, stage);
            layouts.insert(race->Layout);
            const auto mode = race->ModePlay;
            if (mode == ModePlay::Elimination) EXPECT_TRUE(race->EliminationRoundConfig);
            if (mode == ModePlay::Rocket) EXPECT_TRUE(GetCombatItemInfo_RocketMode(race, 3));
            if (mode == ModePlay::CheckPoint) EXPECT_TRUE(race->CheckPointLapConfig);
            if (mode == ModePlay::TimeTrial) EXPECT_GT(race->FinishTimeRequired, 0);
            EXPECT_EQ(race->Layout.Str().substr(0, 5),
                      race->Scene.Str().substr(8, 2) + "." + race->Scene.Str().substr(14, 2));
            EXPECT_FALSE(race->Enemies.IsEmpty());
            EXPECT_FALSE(GetRaceRewards(map, stage, false).IsEmpty());
            EXPECT_FALSE(GetRaceLevelLoadingImage(map, stage).IsNullOrEmpty());
            EXPECT_EQ(GetStarByPoint(map, stage, 0, race->Laps), 0);
        }
        for (int difficulty = 0; difficulty < 3; ++difficulty)
            EXPECT_EQ(GetNonLinearRaceLevel(map, difficulty)->Scene, GetRaceLevel(map, 0)->Scene);
        for (int race = 0; race < 3; ++race) EXPECT_TRUE(layouts.contains(GetLayoutPvP(map, race, 0)));
    }
}

TEST_F(SampleDesign, TheRaceFindsEachItemByItsKeywordWithTenLevels) {
    // From the race's ability identity to the item's id.
    const std::pair<int, int> items[] = {{0, 1}, {1, 2}, {2, 3},  {3, 4},  {4, 5},   {5, 6},
                                         {6, 7}, {7, 8}, {10, 9}, {8, 10}, {15, 11}, {11, 12}};
    for (const auto& [identity, id] : items) {
        EXPECT_EQ(GetCombatSkillIDByIdentityId(identity), id);
        const auto levels = GetCombatItemInfoById(id)->UpgradeInfos;
        EXPECT_EQ(levels.Count(), 10);
        EXPECT_GE(levels.First()->UpgradeIndex[SkillEffectType::Usage], 1);
    }
    for (int id = 1; id <= 4; ++id) EXPECT_EQ(GetCombatSkillInfoById(id)->UpgradeInfos.Count(), 5);
    EXPECT_EQ(GetCombatSkillEnglishName(GetCombatSkillInfoById(2)), "Meteour");
}

TEST_F(SampleDesign, TheMenusQueriesAnswerWithoutFallingBack) {
    EXPECT_EQ(GetTutorialMapName(1), GetRaceLevel(0, 0)->Scene);
    EXPECT_EQ(GetGarageTutorialRewardAll().Count(), 2);
    EXPECT_EQ(GetUnlockRequirement("Chest"), 4);
    EXPECT_EQ(GetLevelUpExpOfLevel(1), 100);
    EXPECT_FALSE(GetDailyGiftReward(35, true).IsEmpty());
    EXPECT_EQ(GetQuestScoreByQuestID(2, QuestType::DailyQuest), 20);
    EXPECT_EQ(GetCarCollectionRewards(Quality::Legendary, true).Count(), 1);
    EXPECT_EQ(GetLevelUnLockWSFuse(Quality::Epic), 3);
    EXPECT_TRUE(IsFreeChestInShop("6"));
    EXPECT_EQ(GetHighestQualityCarChestById("1002"), Quality::Legendary);
    EXPECT_FALSE(GetCashPackShop().IsEmpty());
    EXPECT_EQ(GetPathRewardIconByRewardAmount(90, 1), "Gold_2");
    EXPECT_EQ(GetRegionIdByCode("JP"), 6);
    EXPECT_EQ(GetRankIdByScore(100), 2);
    EXPECT_EQ(GetRankMileStoneReward(7, 14).Count(), 3);
    EXPECT_FLOAT_EQ(GetRewardMultiplierByRank(6), 0.2F);
    EXPECT_EQ(ShowRoom_GetCarDecoPoint(GetCarAccountNew()), 2 + 10 + 5);
}

}  // namespace
}  // namespace data::ConfigData
