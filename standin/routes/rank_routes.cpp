// Ranked play: its season, the results, the milestones and the leaderboard.

#include "data/config/pvp_queries.h"
#include "data/config/rank_queries.h"
#include "data/records/player/player_data.h"
#include "data/records/rank/player_rank.h"
#include "data/rules/player/quests.h"
#include "data/rules/race/campaign_results.h"
#include "data/rules/race/race_limits.h"
#include "data/rules/race/race_rewards.h"
#include "data/rules/race/ranked_results.h"
#include "standin/ladder.h"
#include "standin/routes/routes.h"

namespace standin {
namespace {

constexpr int MostCars = 6;
constexpr int MostRows = 100;
constexpr int MostScore = 1'000'000;

Shared<Bytes> GetSeason(Call& call) {
    return Wire(New<PVPSeasonInfo>(Ladder::Season(call.Store)));
}

Shared<Bytes> GetLeaderBoard(Call& call, const GetPVPLeaderBoardRequest& request) {
    const int most = std::clamp(request.Amount, 1, MostRows);
    return Wire(New<GetPVPLeaderBoardResponse>(Ladder::Best(call.Store, *call.Caller, most)));
}

void SetScore(Call& call, int score) {
    auto& player = *call.Caller->Player;
    Rules::SetRankScore(player, score);
    Rules::KeepBestRankScore(player, call.Caller->RankSeason, score);
    Rules::UnlockBordersOfRank(player, ConfigData::GetRankIdByScore(score));
    Ladder::Enter(call.Store, *call.Caller);
}

/// A win in a cycle of three brings a chest, which the game opens just before it reports the race.
void CountWin(Account& account) {
    const int wins = Rules::RankedWins(*account.Player, account.RankSeason) + 1;
    Rules::SetRankedWins(*account.Player, account.RankSeason, wins);
    const auto chest = ConfigData::GetPvPEndGameChestReward();
    if (chest && wins % Rules::RankedWinsForAChest == 0) account.SettleRaceChests({std::to_string(chest->ItemId)});
}

/// Only a match that the account has joined counts, only once, and not before it can be over. The place is the device's
/// word.
/// Developers need no match.
Shared<Bytes> ReportRankedRace(Call& call, const UpdateRaceResultRequestPvP& report) {
    auto& account = *call.Caller;
    auto& player = *account.Player;
    Require(report.RaceInfo && Rules::IsPossibleRace(*report.RaceInfo), ReturnCode::InvalidArguments);
    const int place = report.FinishPosition;
    Require(place >= 1, ReturnCode::InvalidArguments);
    const int carsWithoutMatch = call.Options.IsForDevelopers ? MostCars : 0;
    const auto cars = call.Store.TakeMatch(account.Id().Str(), true, place, Rules::ShortestOnlineRaceSeconds);
    Require(place <= cars.value_or(carsWithoutMatch), ReturnCode::NotEnoughCondition);

    auto& race = *report.RaceInfo;
    race.RaceResultValue = Rules::PlaceThatCounts(place, report.Qualified);
    ++player.TotalPvPRaceFinished;
    if (race.RaceResultValue == 1) ++account.Profile->PvPFirstPlaceCount;
    if (const auto car = Rules::FindEquippedCar(player)) ++account.Profile->FavoriteCars.GetOrAdd(car->InstanceID);

    if (report.Qualified) CountWin(account);
    account.Grant(Rules::RankedRaceRewards(race.RaceResultValue));
    Rules::CountRankWinStreak(player, place == 1);
    SetScore(call, Rules::RankScoreAfter(player.PvPRankData ? player.PvPRankData->RankScore : 0, place,
                                         Rules::AchievementPoints(race)));
    for (const auto& action : Rules::QuestActionsOf(race, CampaignModeType::Normal))
        Rules::AdvanceQuests(*account.Quests, action);
    return Wire(New<UpdateRaceResultResponePvP>());
}

ClaimPVPRankMilestoneResponse Claim(Account& account, const ClaimPVPRankMilestoneRequest& request, bool isForAll) {
    Require(request.SeasonID == account.RankSeason, ReturnCode::NotEnoughCondition);
    const auto isAsked = [&](const auto& milestone) { return milestone->RankScore == request.RankScore; };
    const auto due = Rules::DueRankMilestones(*account.Player, account.RankSeason);
    Require(due.Any(isAsked), ReturnCode::NotEnoughCondition);

    const auto claimed = isForAll ? due : due.Where(isAsked);
    for (const auto& milestone : claimed) {
        account.Player->PvPRankData->RewardClaimProgress.Add(milestone->RankScore);
        account.Grant(milestone->Rewards);
    }
    return {claimed};
}

ClaimPVPRankMilestoneResponse ClaimMilestone(Account& account, const ClaimPVPRankMilestoneRequest& request) {
    return Claim(account, request, false);
}

/// Claims the milestone that was asked for, and all others that are due.
ClaimPVPRankMilestoneResponse ClaimMilestones(Account& account, const ClaimPVPRankMilestoneRequest& request) {
    return Claim(account, request, true);
}

void SetRankScore(Call& call, const int& score) {
    Require(score >= 0 && score <= MostScore, ReturnCode::OutOfRange);
    SetScore(call, score);
}

void EndSeason(Call& call) {
    Ladder::EndSeason(call.Store);
    Ladder::Renew(call.Store, *call.Caller);
}

}  // namespace

Routes RankRoutes() {
    return {
        On(ApiList::GetPVPSeasonInfo, GetSeason),
        On(ApiList::GetPVPLeaderBoard, GetLeaderBoard),
        On(ApiList::UpdateRaceResultPvP, ReportRankedRace),
        On(ApiList::ClaimPVPRankMilestoneReward, ClaimMilestone),
        On(ApiList::ClaimPVPRankMilestoneRewardMany, ClaimMilestones),
        On(ApiList::UpdatePVPLeaderBoardScore, SetRankScore, Access::Developer),
        On(ApiList::RestartAllPVPSeason, EndSeason, Access::Developer),
    };
}

}  // namespace standin
