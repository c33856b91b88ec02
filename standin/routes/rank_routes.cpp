// Ranked play: its season, the results, the milestones and the leaderboard.

#include "data/config/rank_queries.h"
#include "data/records/player/player_data.h"
#include "data/records/rank/player_rank.h"
#include "data/rules/race/finished_race.h"
#include "data/rules/race/race_limits.h"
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

/// Only a match that the account has joined counts, only once, and not before it can be over. The place is the device's
/// word.
/// Developers need no match.
Shared<Bytes> ReportRankedRace(Call& call, const UpdateRaceResultRequestPvP& report) {
    auto& account = *call.Caller;
    Require(report.RaceInfo && Rules::IsPossibleRace(*report.RaceInfo), ReturnCode::InvalidArguments);
    const int place = report.FinishPosition;
    Require(place >= 1, ReturnCode::InvalidArguments);
    const int carsWithoutMatch = call.Options.IsForDevelopers ? MostCars : 0;
    const auto cars = call.Store.TakeMatch(account.Id().Str(), true, place, Rules::ShortestOnlineRaceSeconds);
    Require(place <= cars.value_or(carsWithoutMatch), ReturnCode::NotEnoughCondition);

    const auto finished = Rules::FinishRace(*account.Player, account.Profile, report, account.RankSeason);
    account.Grant(finished.Rewards);
    account.SettleRaceChests(finished.Chests);
    for (const auto& action : finished.QuestActions) Rules::AdvanceQuests(*account.Quests, action);
    Ladder::Enter(call.Store, account);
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
    Rules::TakeRankScore(*call.Caller->Player, call.Caller->RankSeason, score);
    Ladder::Enter(call.Store, *call.Caller);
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
