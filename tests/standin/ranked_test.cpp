/*
 * Checks ranked play from the report of a result to the rewards at the season's end. Reports and
 * claims go through the server's calls as "me", while scores, boards and mails are also set up or
 * read straight from the store. Time is moved by hand, so a season's end is reached by a jump of
 * the clock, and the next look at the season has to bring about what is due by then.
 */
#include <gmock/gmock.h>

#include "data/display/time_texts.h"
#include "data/records/rank/player_rank.h"
#include "data/records/rank/rank_messages.h"
#include "standin/ladder.h"
#include "standin/mailbox.h"
#include "standin/residents.h"
#include "tests/standin/game_server_test.h"

namespace standin {
namespace {

using enum ReturnCode;
using testing::ElementsAre;

/// Season rewards go to the first place, the first ten and the first hundred.
class RankedTest : public GameServerTest {
protected:
    RankedTest() { Code(ApiList::GetPVPSeasonInfo); }

    // Every report claims a race time of 80, and Qualified follows from the place: 3 still
    // qualifies, 4 does not.
    ReturnCode Finish(int place) {
        const UpdateRaceResultRequestPvP report{
            .Qualified = place <= 3, .RaceInfo = New<RaceInfo>({.RaceTime = 80}), .FinishPosition = place};
        return Code(ApiList::UpdateRaceResultPvP, ToJson(report));
    }
    // The season is read from the account at the moment of the claim, so the request names the one
    // the account is in.
    ReturnCode Claim(int milestone) {
        const ClaimPVPRankMilestoneRequest request{Server.Account("me")->RankSeason, milestone};
        return Code(ApiList::ClaimPVPRankMilestoneRewardMany, ToJson(request));
    }
    // Replaces the whole PvPRankData, so claims made earlier are gone, too. The account is saved
    // first and then entered on the ladder.
    void SetScore(const char* id, int score) {
        const auto account = Server.Account(id);
        account->Player->PvPRankData = New<PVPRankData>({.RankScore = score});
        Server->Store().Save(account);
        Ladder::Enter(Server->Store(), *account);
        LetPass(1);  // The older of two equal scores is the better one.
    }
    // Asks for two rows, so that a player can easily be outside them.
    GetPVPLeaderBoardResponse Best() { return Ladder::Best(Server->Store(), *Server.Account("me"), 2); }
};

TEST_F(RankedTest, AResultCountsOnceForEachMatchThatWasStarted) {
    EXPECT_EQ(Finish(1), NotEnoughCondition);
    // Four cars make place 5 impossible and place 0 is none at all. Neither refusal uses up the
    // match, as the next report of place 1 still counts.
    Server.AddRankedMatch("me", 4);
    EXPECT_EQ(Finish(0), InvalidArguments);
    EXPECT_EQ(Finish(5), NotEnoughCondition);
    EXPECT_EQ(Player()->TotalPvPRaceFinished, 0);

    RequestId = "a result whose answer was lost";
    EXPECT_EQ(Finish(1), OK);
    EXPECT_EQ(Finish(1), OK);
    // Under the same id the second report gets the first one's answer and adds nothing. A new id
    // is a new report, and the only match is spent by then.
    RequestId = "another";
    EXPECT_EQ(Finish(1), NotEnoughCondition);
    EXPECT_EQ(Player()->TotalPvPRaceFinished, 1);
    EXPECT_EQ(Player()->PvPRankData->RankScore, 30);
    EXPECT_EQ(Player()->Cash, 2000 + 800);
}

TEST_F(RankedTest, AWinNeedsARaceThatHasLasted) {
    Server->Store().AddMatch("me", true, 4);
    // The report says 80 both times, so it is the server's own clock that decides: 10 seconds
    // after the start are too few, 70 are enough.
    LetPass(10);
    EXPECT_EQ(Finish(1), NotEnoughCondition);
    LetPass(60);
    EXPECT_EQ(Finish(1), OK);
}

TEST_F(RankedTest, ALostMatchWithFewerCarsDoesNotStandInTheWay) {
    // Place 6 fits only the match of six cars, although that of four is older. The smaller one
    // stays open for the report of place 4.
    for (const int cars : {4, 6}) Server.AddRankedMatch("me", cars);
    EXPECT_EQ(Finish(6), OK);
    EXPECT_EQ(Finish(4), OK);
}

TEST_F(RankedTest, NobodyFallsBelowNoPoints) {
    for (const int place : {2, 6, 6, 6}) {
        Server.AddRankedMatch("me", 6);
        EXPECT_EQ(Finish(place), OK);
    }
    EXPECT_EQ(Player()->PvPRankData->RankScore, 0);
    // The second place brought 20. The three last places take the score down to 0 but leave the
    // best one as it was.
    EXPECT_EQ(Player()->PvPRankData->BestRankScore.First()->Score, 20);
}

TEST_F(RankedTest, AMilestoneBringsAllThatAreReachedAndPaysOnce) {
    SetScore("me", 75);  // The first rank's lie at 40, 70 and 100.
    EXPECT_EQ(Claim(100), NotEnoughCondition);
    // With 75 points the claim for 40 also brings 70, so a claim of its own for 70 finds nothing
    // left. The 500 cash and 10 gold are for both together.
    EXPECT_EQ(Claim(40), OK);
    EXPECT_EQ(Claim(70), NotEnoughCondition);
    EXPECT_THAT(Player()->PvPRankData->RewardClaimProgress, ElementsAre(40, 70));
    EXPECT_EQ(Player()->Cash, 2000 + 500);
    EXPECT_EQ(Player()->Gold, 100 + 10);
}

TEST_F(RankedTest, TheBoardsGiveThePlayersPlaceAlsoOutsideTheirRows) {
    for (const char* id : {"ann", "ben", "cy"}) Join(id, id);
    Server.Change("ann", [](auto& account) { account.Player->RegionID = 99; });
    SetScore("ann", 300);
    SetScore("ben", 200);
    SetScore("cy", 200);
    // Without a score "me" already comes after the three who have one.
    EXPECT_EQ(Best().PlayerWorldRank, 4);
    SetScore("me", 200);  // Later than the others.
    EXPECT_THAT(Best().WorldLeaderBoardItems.Select(&PVPLeaderBoardData::AccountID), ElementsAre("ann", "ben"));
    EXPECT_EQ(Best().PlayerWorldRank, 4);
    // Ann is in region 99 and drops out of the country's board, which leaves ben and cy ahead:
    // place 3.
    EXPECT_EQ(Best().PlayerCountryRank, 3);
}

TEST_F(RankedTest, ANewSeasonStartsAfreshAndRewardsTheBestOnce) {
    SetScore("me", 75);
    EXPECT_EQ(Claim(40), OK);
    // The score is raised without SetScore, which would wipe the claims. Those for 40 and 70
    // stand, so at 100 points just the third milestone is open.
    Server.Change("me", [](auto& account) { account.Player->PvPRankData->RankScore = 100; });
    const auto seasonMails = [&] {
        return Mailbox::Of(Server->Store(), "me").Count([](const auto& mail) {
            return mail->title == "Mail/SeasonTitle";
        });
    };

    LetPass(15 * 24 * 3600);
    Token = TokenFor({.deviceId = "phone"});
    // The second call must not reward again: the count of mails below stays at three.
    for (int call = 0; call < 2; ++call) EXPECT_EQ(Code(ApiList::GetPVPSeasonInfo), OK);
    EXPECT_EQ(seasonMails(), 3);  // For the world's first place, the country's, and what was not claimed.
    EXPECT_EQ(Player()->PvPRankData->RankScore, 0);
    EXPECT_TRUE(Player()->PvPRankData->RewardClaimProgress.IsEmpty());
    EXPECT_TRUE(Best().WorldLeaderBoardItems.IsEmpty());
    const auto earned = Mailbox::Of(Server->Store(), "me").Find([](const auto& mail) {
        return mail->message == "Mail/SeasonMilestonesText";
    });
    ASSERT_TRUE(earned);
    EXPECT_THAT(earned->reward.Select(&RewardItem::RewardType), ElementsAre(RewardType::Chest)) << "The third one's";

    RestartForDevelopers();
    EXPECT_EQ(Code(ApiList::UpdatePVPLeaderBoardScore, "40"), OK);
    EXPECT_EQ(Best().PlayerWorldRank, 1);
    EXPECT_EQ(Code(ApiList::RestartAllPVPSeason), OK);
    EXPECT_EQ(Player()->PvPRankData->RankScore, 0);
    // The restart clears the running score, while the 40 points reached just before it stay as the
    // best.
    EXPECT_EQ(Player()->PvPRankData->BestRankScore.First()->Score, 40);
}

TEST_F(RankedTest, ASeasonThatAClockFarAheadHasBegunIsTheOneOfToday) {
    SetScore("me", 75);
    const auto running = Ladder::Season(Server->Store());
    const auto ahead = TimeSpan::FromDays(40 * 14).Ticks();
    // Start and end both move by 40 * 14 = 560 days. The season read next must equal the one from
    // before, and the player must still be on its board.
    Server->Store().Run("UPDATE rank_seasons SET start = start + ?1, ends = ends + ?1", {ahead});
    EXPECT_EQ(ToJson(Ladder::Season(Server->Store())), ToJson(running));
    EXPECT_EQ(Best().PlayerWorldRank, 1);
}

TEST_F(RankedTest, TheResidentsStartAfreshToo) {
    Residents::MoveIn(Server->Store());
    // A season that has just begun may have an empty board, which counts as 0 instead of being
    // indexed.
    const auto best = [&] {
        return Best().WorldLeaderBoardItems.IsEmpty() ? 0 : Best().WorldLeaderBoardItems[0]->RankScore;
    };
    const auto end = TUtilitis::ToDateTimeSeason(Ladder::Season(Server->Store()).EndTime);
    // Stops one hour before the end, so the two hours that follow lead one hour into the next
    // season.
    LetPass(static_cast<float>((end - DateTime::UtcNow()).TotalSeconds()) - 3600);
    const int atTheEnd = best();
    EXPECT_GT(atTheEnd, 1000);
    LetPass(2 * 3600);
    EXPECT_LT(best(), atTheEnd / 100);
    LetPass(7 * 24 * 3600);
    // If the best had 2000 at the end, it must be below 20 an hour into the new season and between
    // 900 and 1100 a week later.
    EXPECT_NEAR(best(), atTheEnd / 2, atTheEnd / 20);
}

TEST_F(RankedTest, TheResidentsRaceAlsoInASeasonWhoseBoardsNobodyOpens) {
    Residents::MoveIn(Server->Store());
    SetScore("me", 10);
    LetPass(15 * 24 * 3600);
    // No board was read in those fifteen days, so this call has to close the season with the
    // residents' points counted. Otherwise 10 points would have been enough for a place among the
    // world's best.
    Ladder::Season(Server->Store());
    const auto isForTheWorldsBest = [](const auto& mail) { return mail->message == "Mail/SeasonWorldText"; };
    EXPECT_FALSE(Mailbox::Of(Server->Store(), "me").Any(isForTheWorldsBest)) << "The last of all was rewarded";
}

}  // namespace
}  // namespace standin
