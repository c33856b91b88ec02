#include "pipeline/design/design_check.h"

#include <gmock/gmock.h>

#include "tests/support/content/content_test.h"

namespace pipeline {
namespace {

using DesignCheckTest = test::ContentTest;

TEST_F(DesignCheckTest, WhatLeadsNowhereOrIsOutOfReachIsNamedWithItsLine) {
    const std::pair<const char*, const char*> cases[] = {
        {"shared: {CarPacks: {1: [{Id: 101, UnlockRequirement: {ItemKeyIds: [999]}}]}}",
         "there is no pack of a car 999"},
        {"shared: {LevelUpRewards: {1: {Rewards: [{RewardType: Car, ItemId: 7}]}}}", "there is no car 7"},
        {"battle: {PVEConfig: {CampaignConfig: [{RaceConfig: {RaceLevels: [{Scene: Moon}]}}]}}",
         "there is no scene 'Moon'"},
        {"battle: {PVEConfig: {CampaignConfig: [{RaceConfig: {RaceLevels: [{Layout: '09'}]}}]}}",
         "there is no scene '09'"},
        {"battle: {PVEConfig: {CampaignConfig: [{RaceConfig: {RaceLevels: [{BotBehaviourProfileOverride: Slow}]}}]}}",
         "there is no asset 'Slow'"},
        {"battle: {PVEConfig: {CampaignConfig: [{RaceConfig: {RaceLevels: [{BotItemRateProfile: Mild}]}}]}}",
         "bots have no item odds 'Mild'"},
        {"shared: {QuestConfigs: {DailyQuestConfigItems: [{KeyID: 99}]}}", "no QuestKeyType is 99"},
        {"shared: {QuestConfigs: {DailyQuestConfigItems: [{KeyID: 98}]}}",
         "there is no text 'ui_main_sidebar_mission_info_98s'"},
        {"shared: {Emotes: {BasisPack: [{ImagePath: Emote/Grin}]}}", "there is no template 'Emote/Grin'"},
        {"shared: {CombatItemInfos: [{Id: 13}]}", "the race has no item 13"},
        {"shared: {ChestConfig: {ChestItems: [{ChestId: 1001}], CarChestIds: [1001]}, "
         "LevelUpRewards: {1: {Rewards: [{RewardType: Chest, ItemId: 1001}]}}}",
         "the shop sells chest 1001"},
        {"shared: {CarPacks: {1: [{Id: 101}, {Id: 101}]}}", "101 is there twice"},
        {"shared: {QuestConfigs: {WeeklyQuestConfigItems: [{QuestId: 7}, {QuestId: 7}]}}", "mission 7 is there twice"},
        {"shared: {ShopCashLayout: [{Type: GOLD, ShopCashItems: [{Id: 2}]}]}", "shows only item 1"},
        {"shared: {ShopCashLayout: [{Type: CASH, ShopCashItems: [{IsBigPack: true}, {IsBigPack: true}]}]}",
         "only one big pack"},
        {"shared: {ShopCashLayout: [{Type: CASH, ShopCashItems: [{RewardDatas: [{ItemId: 2}, {ItemId: 2}]}]}]}",
         "only its first reward"},
        {"shared: {ShopCashLayout: [{Type: CASH, ShopCashItems: [{RewardDatas: [{ItemId: 1}]}]}]}", "gives cash"},
        {"battle: {PVEConfig: {CampaignConfig: [{RaceConfig: {RaceLevels: [{ModePlay: Solo, Laps: 4, "
         "StarScoreMilestones: [1, 100]}]}}]}}",
         "the last star of a Solo race is out of reach"},
        {"shared: {RankConfigs: [{RankType: 1, RankScore: 90}, {RankType: 2, RankScore: 180}]}",
         "a rank of the campaign is out of reach"},
        {"shared: {CarPacks: {1: [{CarData: {Id: 101, CombatItemLevels: [{CombatItemId: 1}]}}]}, "
         "QuestConfigs: {WeeklyQuestConfigItems: [{KeyID: 4, TargetID: 8}]}}",
         "a mission asks for item 8, which car 101 lacks"},
        {"shared: {QuestConfigs: {DailyQuestConfigItems: [{Score: 20, RandomGroupID: 1}, "
         "{Score: 20, RandomGroupID: 1}], MilestoneDailyQuests: [{Score: 40}]}}",
         "a milestone of the missions is out of reach: it takes 40, and a player gets to 20"},
        {"shared: {Cars: {Sport: [{Id: 107}]}}", "nothing sells or gives car 107"},
        {"shared: {UnlockConfig: {UnlockObjects: {Market: {UserLevel: 6}}}}",
         "what opens with a level is out of reach"},
    };
    for (const auto& [design, fault] : cases) {
        const SourceTree sources(std::map<std::string, std::string>{{"a.design.yaml", std::string("\n") + design}});
        Faults faults;
        CheckDesign(sources, faults);
        EXPECT_THAT([&] { faults.ThrowIfAny(); },
                    testing::ThrowsMessage<ContentError>(
                        testing::AllOf(testing::HasSubstr("a.design.yaml:2: "), testing::HasSubstr(fault))));
    }
}

}  // namespace
}  // namespace pipeline
