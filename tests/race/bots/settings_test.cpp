/*
 * Checks how bots are matched to a race: the brain set and behaviour profile that ChooseOnlineBots
 * writes into the race parameters from rank, win streak and lobby, and the car stats that a preset
 * works out from a combat power.
 */
#include "engine/content/content.h"
#include "race/bots/settings/online_bots.h"
#include "spare/race/bots/settings/car_stats_operators.h"
#include "tests/support/game/root_test.h"

namespace race {

namespace {

using BotSettingsTest = test::RootTest;

TEST_F(BotSettingsTest, OnlineBotsGetHarderWithARankedWinStreak) {
    // A ranked streak of 3 is still easy and 4 is not. The unranked row has the longest streak and
    // stays easy, so the streak counts in ranked races only.
    const struct {
        bool IsRanked;
        int Streak;
        std::string Brains;
    } races[] = {{true, 3, "OnlineEasyBrains"},
                 {true, 4, "OnlineNormalBrains"},
                 {true, 7, "OnlineHardBrains"},
                 {false, 10, "OnlineEasyBrains"}};
    for (const auto& race : races) {
        RaceParameters parameters{.IsNotPvPCustom = race.IsRanked};
        ChooseOnlineBots(parameters, 5, race.Streak, 1);
        EXPECT_EQ(parameters.BrainSet, race.Brains);
        EXPECT_TRUE(Content::Find<VehicleBrainCollection>(race.Brains));
    }

    const auto profileOf = [](int lobby, int streak) {
        RaceParameters parameters;
        ChooseOnlineBots(parameters, 30, streak, lobby);
        return parameters.BotBehaviourProfile;
    };
    for (int lobby = 0; lobby < 8; ++lobby) {
        // The same lobby and streak must give the same profile each time. From the streak of 3
        // checked below, the lobby no longer makes a difference.
        EXPECT_EQ(profileOf(lobby, 2), profileOf(lobby, 2));
        EXPECT_EQ(profileOf(lobby, 3), "FierceBotProfile");
    }

    RaceParameters parameters;
    ChooseOnlineBots(parameters, 31, 0, 1);
    Errors.Expect("Invalid rankId: 31");
    // 30 is accepted above; 31 is refused with an error, and the brain set stays empty.
    EXPECT_TRUE(parameters.BrainSet.IsNullOrEmpty());
}

TEST_F(BotSettingsTest, ACombatPowerIsSharedOutByTheDesignsWeights) {
    const auto setup = Content::Load<BotStatsBalanceSetup>("BotStatsByPower");
    const auto sport = setup->GetOperatorPreset(CarType::Sport);

    // A quarter each, over the weights 1, 10, 0.5 and 10.
    EXPECT_FLOAT_EQ(sport->GetSpeed(400), 200);
    EXPECT_FLOAT_EQ(sport->GetAcceleration(400), 7.5f);
    EXPECT_FLOAT_EQ(sport->GetDurability(400), 100);
    EXPECT_FLOAT_EQ(sport->GetNitro(400), 2.5f);
    EXPECT_GT(setup->GetOperatorPreset(CarType::Other)->GetSpeed(400), 0);
    // A car type without a preset yields an empty result, so test it before use.
    EXPECT_FALSE(setup->GetOperatorPreset(CarType::Special));
}

}  // namespace

}  // namespace race
