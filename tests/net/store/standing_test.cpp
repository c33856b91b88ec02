// Rank, lookups and reports, with replies that the stand-in server has no data for.

#include "data/records/player/profile.h"
#include "data/records/rank/player_rank.h"
#include "data/records/rank/rank_config.h"
#include "net/store/account/player_lookups.h"
#include "net/store/account/progress_reports.h"
#include "net/store/economy/market.h"
#include "net/store/progress/rank.h"
#include "tests/net/support/store_test.h"

namespace test {
namespace {

using namespace net;
using testing::ElementsAre;
using StoreStandingTest = StoreTest;

// The rows share one player, so their order matters: with 5 races finished a win leaves the streak
// at 0, the sixth makes it 1, the seventh adds to that for 2, and the loss at 8 drops it back to
// 0.
TEST_F(StoreStandingTest, AStreakCountsFromTheSixthRaceAndEndsWithALoss) {
    const std::tuple<int, bool, int> races[] = {{5, true, 0}, {6, true, 1}, {7, true, 2}, {8, false, 0}};
    for (const auto& [finished, hasWon, streak] : races) {
        Player->TotalPvPRaceFinished = finished;
        Store::UpdateRankWinStreak(hasWon);
        EXPECT_EQ(Player->RankWinStreak, streak) << finished;
    }
}

TEST_F(StoreStandingTest, EachSeasonKeepsItsBestScoreAndARankItsBorders) {
    // Each pair is a season and a score. Season 1 comes twice, with the lower score second, to
    // show that a worse result does not replace the best one.
    const std::pair<int, int> scores[] = {{1, 300}, {1, 200}, {2, 100}};
    for (const auto& [season, score] : scores) {
        Server.Script(ApiList::GetPVPSeasonInfo, {Answer::Wire(New<PVPSeasonInfo>({season}))});
        // SetUp scripted this route with the new account, and a last answer repeats. Sending the
        // present record instead keeps a reload from undoing the earlier passes.
        Server.Script(ApiList::GetPlayerData, {Answer::Wire(Store::PlayerData())});
        Await(Store::GetPVPSeasonInfo(true));
        Store::UpdateRankScore(score);
        Store::UpdateBestRankScore(score);
        Store::SetTotalWinsByGameModePVP(season, Store::GetTotalWinsByGameModePVP(season) + 1);
    }
    // Rank 3 gives no border 3, rank 4 gives one, and rank 5 must not add a second copy of it.
    for (const auto& [rank, borders] : {std::pair{3, 0}, {4, 1}, {5, 1}}) {
        Store::UnlockFrameByRank(rank);
        EXPECT_EQ(std::ranges::count(Store::PlayerData()->OwnedBorder.Items(), 3), borders) << rank;
    }

    RunFrames(2);
    const auto saved = PlayerAfterOfflineRestart()->PvPRankData;
    // The score is the last one set, 100, while the best scores have one entry for each season:
    // 300 has outlived the later 200.
    EXPECT_EQ(Store::PlayerRankScore(), 100);
    EXPECT_THAT(saved->BestRankScore.Select([](const auto& best) { return best->Score; }), ElementsAre(300, 100));
    EXPECT_EQ(Store::GetTotalWinsByGameModePVP(1), 2);
}

TEST_F(StoreStandingTest, OnlyGrantedRankMilestonesAreMarkedAsClaimed) {
    const auto granted =
        New<ClaimPVPRankMilestoneResponse>({{New<RankMilestoneReward>({50}), New<RankMilestoneReward>({90})}});
    // The claim of 40 is refused, so 40 must be absent from the progress at the end.
    Server.SetDefault(Answer::Code(ReturnCode::AlreadyClaimRewards));
    Await(Store::ClaimPVPRankMilestone(New<ClaimPVPRankMilestoneRequest>({1, 40})));
    // Both claim routes now get this same reply. The claim of many marks the 50 and 90 that the
    // reply grants, and the single claim marks the 200 that it asked for, without listing 50 and
    // 90 again.
    Server.SetDefault(Answer::Code(ReturnCode::OK, granted));
    Await(Store::ClaimPVPRankMilestoneMany(New<ClaimPVPRankMilestoneRequest>({1, 90})));
    Await(Store::ClaimPVPRankMilestone(New<ClaimPVPRankMilestoneRequest>({1, 200})));
    EXPECT_THAT(Store::GetPlayerRankClaimProgress(), ElementsAre(50, 90, 200));
}

TEST_F(StoreStandingTest, LookupsDecodeWhatTheServerHas) {
    const auto profile = New<GetOtherProfileResponseData>();
    profile->displayName = "Bob";
    // The first lookup takes the profile and the second takes the refusal, which comes out as an
    // empty name.
    Server.Script(ApiList::GetOtherProfile, {Answer::Wire(profile), Answer::Code(ReturnCode::NotFound)});
    EXPECT_EQ(Await(QuorUtils::GetAccountNickName("bob")).Str(), "Bob");
    EXPECT_EQ(Await(QuorUtils::GetAccountNickName("gone")).Str(), "");

    const auto history = New<GetMarketSellHistoryResponseData>();
    history->MarketBillDatas = {New<MarketBillData>({.BuyerId = "paid", .HasBeenClaimed = true}),
                                New<MarketBillData>({.BuyerId = "due"})};
    Server.Script(ApiList::GetSellHistory, {Answer::Wire(history)});
    EXPECT_THAT(Await(QuorUtils::GetMyUnclaimedBills()).Select(&MarketBillData::BuyerId), ElementsAre("due"));
}

TEST_F(StoreStandingTest, EachProgressReportCarriesItsOwnFields) {
    Player->RegionID = 9;
    // Taking the requests also empties the log, so the first entry belongs to this call. Only the
    // listed fields are compared, and others may be present.
    const auto expectSent = [&](BytesCall call, std::string_view fields) {
        Await(call);
        const auto sent = Json::Parse(Server.TakeRequests().at(0).Body);
        EXPECT_EQ(sent["AccountId"], "alice");
        for (const auto& [name, value] : FromJson<Dictionary<String, int>>(std::string(fields)))
            EXPECT_EQ(sent[name.Str()].ToString(), std::to_string(value)) << name.Str();
    };
    expectSent(Store::LogLoadingStep(7), R"({"Step": 7, "RegionId": 9, "PlatformType": 3})");
    expectSent(Store::LogMatchProgress(1, 4), R"({"Map": 1, "Match": 4, "Region": 9})");
    // The region here is 0, although the player's is 9.
    expectSent(Store::LogTutStep(2, -1), R"({"Tut": 2, "TutStep": -1, "RegionId": 0})");
}

}  // namespace
}  // namespace test
