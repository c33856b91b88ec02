#include "net/store/progress/rank.h"

#include "data/config/rank_queries.h"
#include "data/display/time_texts.h"
#include "data/records/player/player_data.h"
#include "data/records/quest/collection.h"
#include "data/records/rank/player_rank.h"
#include "data/records/rank/rank_config.h"
#include "data/rules/race/ranked_results.h"
#include "engine/core/log.h"
#include "engine/scene/engine.h"
#include "net/api/developer_calls.h"
#include "net/api/rank_calls.h"
#include "net/store/account/account.h"
#include "net/store/account/lost_changes.h"
#include "net/store/economy/won_chests.h"
#include "net/store/operation.h"
#include "net/store/player.h"
#include "net/store/social/mail.h"
#include "net/store/state.h"
#include "services/events/store_events.h"

namespace net::DataManagerStatic {
namespace {

Shared<PVPRankData> RankRecord() {
    return PlayerData() ? PlayerData()->PvPRankData : nullptr;
}

Shared<PVPRankData> EnsuredRankRecord() {
    return OfPlayer(&data::PlayerData::PvPRankData);
}

/// By the server's clock, and before it has told the next one.
bool HasSeasonEnded() {
    const auto end = ThisRun().SeasonEnd;
    return end > DateTime::MinValue() && end <= RequestResponeHandler::UtcNow();
}

void SaveRankScore() {
    Log::Info("Update rank score: {}", PlayerRankScore());
    UpdateLocalUserData();
}

/// The server may have ended the season in the meantime. What has been raced since counts for the new one there.
Task<> ComeToSeason(int seasonId) {
    const int former = ThisRun().RankSeasonId;
    const bool isNew = former != 0 && former != seasonId;
    if (isNew && LostChanges::IsPlayerKept()) co_return;  // `IsSeasonOver` until later.
    ThisRun().RankSeasonId = seasonId;
    if (!isNew || !PlayerData()) co_return;
    Account()._pvpLeaderBoardData = nullptr;
    Rules::BeginRankSeason(*PlayerData());
    NoteIncomplete(false);  // The screens hear of the season even if the player is the same.
    co_await CatchUpWithServer();
    co_await RegainMailDataOnServer();  // It may bring what was earned in the last season.
    Tell(EventManager::InitializeMailBoxNotificationAction);
}

}  // namespace

int FinishedPvPRaces() {
    return PlayerData() ? PlayerData()->TotalPvPRaceFinished : 0;
}

int PlayerRankScore() {
    return RankRecord() && !HasSeasonEnded() ? RankRecord()->RankScore : 0;
}

int GetPlayerRankId() {
    return ConfigData::GetRankIdByScore(PlayerRankScore());
}

int StartGameRankId() {
    return ThisRun().StartGameRankId;
}

void SetStartGameRankId(int rankId) {
    ThisRun().StartGameRankId = rankId;
}

void UpdateRankWinStreak(bool hasWon) {
    if (!PlayerData()) return;
    Rules::CountRankWinStreak(*PlayerData(), hasWon);
    Log::Info("Win streak rank: {}", PlayerData()->RankWinStreak);
}

void UpdateRankScore(int score) {
    if (!PlayerData()) return;
    Rules::SetRankScore(*PlayerData(), score);
    SaveRankScore();
    if (HasSeasonEnded()) GetPVPSeasonInfo(true);  // The points count for the next one, which the server knows.
}

void UpdateBestRankScore(int score) {
    if (!RankRecord()) return;
    Rules::KeepBestRankScore(*PlayerData(), GetPVPSeasonId(), score);
    SaveRankScore();
}

void UnlockFrameByRank(int rankId) {
    if (PlayerData()) Rules::UnlockBordersOfRank(*PlayerData(), rankId);
}

int GetTotalWinsByGameModePVP(int seasonId) {
    return PlayerData() ? Rules::RankedWins(*PlayerData(), seasonId) : 0;
}

void SetTotalWinsByGameModePVP(int seasonId, int value) {
    if (PlayerData()) Rules::SetRankedWins(*PlayerData(), seasonId, value);
}

List<int> GetPlayerRankClaimProgress() {
    return RankRecord() ? Ensure(RankRecord()->RewardClaimProgress) : List<int>::New();
}

bool CanClaimRankMilestone(const RankMilestoneReward& milestone) {
    return milestone.RankScore <= PlayerRankScore() && !GetPlayerRankClaimProgress().Contains(milestone.RankScore);
}

bool HasRankMilestoneToClaim() {
    const auto season = ConfigData::GetRankSeasonConfig(GetPVPSeasonId());
    if (!season) return false;
    for (const auto& [rankId, rank] : season->RankRewardProcess) {
        if (rank->RankMilestoneRewards.Any([](const auto& each) { return CanClaimRankMilestone(*each); })) return true;
    }
    return false;
}

ApiCall<Shared<ClaimPVPRankMilestoneResponse>> ClaimPVPRankMilestone(Shared<ClaimPVPRankMilestoneRequest> request) {
    const auto apply = [=] { EnsuredRankRecord()->RewardClaimProgress.Add(request->RankScore); };
    return Perform(ApiManager::ClaimPVPRankMilestoneReward(request), apply, Save::Never, Needs::Data);
}

ApiCall<Shared<ClaimPVPRankMilestoneResponse>> ClaimPVPRankMilestoneMany(Shared<ClaimPVPRankMilestoneRequest> request) {
    ExpectChestsOf(Rules::DueRankMilestones(*PlayerData(), request->SeasonID), &RankMilestoneReward::Rewards);
    const auto apply = [](const auto& reply) {
        const auto granted = reply->data->RankMilestoneRewards.Select(&RankMilestoneReward::RankScore);
        EnsuredRankRecord()->RewardClaimProgress.AddRange(granted);
    };
    return Perform(ApiManager::ClaimPVPRankMilestoneRewardMany(std::move(request)), apply, Save::Never, Needs::Data);
}

int GetPVPSeasonId() {
    return ThisRun()._pvpSeasonInfo ? ThisRun()._pvpSeasonInfo->SeasonID : 0;
}

bool IsSeasonOver() {
    const auto season = ThisRun()._pvpSeasonInfo;
    const int held = ThisRun().RankSeasonId;
    return season && (HasSeasonEnded() || (held != 0 && held != season->SeasonID));
}

Task<Shared<PVPSeasonInfo>> GetPVPSeasonInfo(bool isReload) {
    if (!isReload && ThisRun()._pvpSeasonInfo) co_return ThisRun()._pvpSeasonInfo;

    if (const auto season = co_await Fetch<PVPSeasonInfo>(ApiManager::GetPVPSeasonInfo())) {
        ThisRun()._pvpSeasonInfo = season;
        ThisRun().SeasonEnd = TUtilitis::ToDateTimeSeason(season->EndTime);
        // The game has started around the last one's end, with a player whose score counts for that.
        // It is compared by age, since the device's clock can be wrong, and the server's time come between the two.
        const auto askedAt = ThisRun().PlayerAskedAt;
        const double age =
            (RequestResponeHandler::UtcNow() - TUtilitis::ToDateTimeSeason(season->StartTime)).TotalSeconds();
        const bool isPlayerOlder = age >= 0 && askedAt && age < Engine::SleeplessClock() - *askedAt;
        if (ThisRun().RankSeasonId == 0 && isPlayerOlder) ThisRun().RankSeasonId = season->SeasonID - 1;
        co_await ComeToSeason(season->SeasonID);
    }
    co_return ThisRun()._pvpSeasonInfo;
}

Task<Shared<GetPVPLeaderBoardResponse>> GetPVPLeaderBoard(Shared<GetPVPLeaderBoardRequest> request, bool isReload) {
    if (!isReload && Account()._pvpLeaderBoardData) co_return Account()._pvpLeaderBoardData;

    const auto reply = co_await ApiManager::GetPVPLeaderBoard(request);
    const auto page = DataOrLog<Shared<GetPVPLeaderBoardResponse>>(reply, "GetPVPLeaderBoard error:");
    if (page) Account()._pvpLeaderBoardData = page;
    co_return page;
}

ApiCall<> RestartAllPVPSeason() {
    return ApiManager::RestartAllPVPSeason();
}

ApiCall<> UpdatePVPLeaderBoardScore(int score) {
    return ApiManager::UpdatePVPLeaderBoardScore(score);
}

}  // namespace net::DataManagerStatic
