#include "data/config/campaign_queries.h"
#include "data/config/config_store.h"
#include "data/config/unlock_queries.h"
#include "data/records/campaign/campaign_progress.h"
#include "data/records/player/player_data.h"
#include "data/records/race/battle_config.h"
#include "data/records/roots/car_config.h"
#include "tests/support/engine_test.h"

namespace data::ConfigData {
namespace {

/// Chapter 1 has maps of 3, 4 and 5 races; chapter 2 has one map of 2.
class UnevenCampaign : public test::EngineTest {
protected:
    UnevenCampaign() {
        const auto map = [](int chapter, int races) {
            auto config = New<CampaignConfig>({.RaceConfig = New<RaceConfig>(), .ChapterID = chapter});
            while (races-- > 0) config->RaceConfig->RaceLevels.Add(New<RaceLevel>());
            return config;
        };
        const auto campaign = New<PVEConfig>({.CampaignConfig = {map(1, 3), map(1, 4), map(1, 5), map(2, 2)}});
        Install(New<CarConfig>({.BattleConfig = New<BattleConfig>({.PVEConfig = campaign})}));
    }
};

TEST_F(UnevenCampaign, AMapLiesInTheChapterThatItNames) {
    EXPECT_EQ(GetChapterByMapIndex(2), 1);
    EXPECT_EQ(GetChapterByMapIndex(3), 2);
    EXPECT_EQ(GetMapIndexOnConfigByChapterID(2, 0), 3);
}

TEST_F(UnevenCampaign, MatchesAreNumberedAcrossMaps) {
    EXPECT_EQ(GetMatchNumber(1, 2), 6);
    EXPECT_EQ(GetMatchNumber(5, 0), 14);
    EXPECT_EQ(GetStartMatchIndex(2), 7);
    EXPECT_EQ(ProgressionLevel(2, 0), 8);
}

TEST_F(UnevenCampaign, AFeatureLiesOnTheMapThatHoldsItsStage) {
    for (const auto& [stage, map] : {std::pair{3, 0}, {4, 1}, {8, 2}, {14, 3}, {15, 0}}) {
        GetConfigData()->UnlockConfig =
            New<UnlockConfig>({.UnlockObjects = {{"Market", New<UnlockObject>({.Stage = stage})}}});
        EXPECT_EQ(GetChapter("Market"), map) << stage;
    }
}

TEST_F(UnevenCampaign, TheNextMapOpensWithTheLastMatchOfThisOne) {
    const auto finishedIn = [](const List<int>& places) {
        const auto matches = places.Select([](int place) { return New<MatchProcessData>({.RaceResultValue = place}); });
        return New<PlayerData>({.CampaignProcess = {New<MapProcessData>({.MatchProcessData = matches})}});
    };
    EXPECT_TRUE(IsMapPass(finishedIn({1}), 1));
    EXPECT_FALSE(IsMapPass(finishedIn({1, 1}), 2));
    EXPECT_FALSE(IsMapPass(finishedIn({1, 1, 4}), 2));
    EXPECT_TRUE(IsMapPass(finishedIn({1, 1, 3}), 2));
    EXPECT_FALSE(IsMapPass(finishedIn({1, 1, 3}), 3));
}

TEST_F(UnevenCampaign, ANonLinearRaceGetsASceneThatFitsItsLayout) {
    const auto map = GetMapConfig(0);
    map->SceneNames = {"Env_Race01_Sec03.1", "Env_Race02_Sec02.1", "Short", "Env_Race01_Sec02.1"};
    map->LayoutByDifficult = {{DifficultType::Easy, {"01.02.20"}}, {DifficultType::Normal, {"7"}}};
    GetPveConfig()->NonLinearCampaignConfig = {map};

    EXPECT_EQ(GetNonLinearRaceLevel(-1, 0)->Scene, "Env_Race01_Sec02.1");
    EXPECT_EQ(map->RaceConfig->RaceLevels[0]->Layout, "01.02.20");
    EXPECT_TRUE(GetNonLinearRaceLevel(0, 1)->Layout.IsNull());
    Errors.Expect("Layout 7.");
    EXPECT_EQ(GetNonLinearRaceLevel(0, 2)->Layout, "00.00.00");
    Errors.Expect("độ khó 2");
}

}  // namespace
}  // namespace data::ConfigData
