#include "net/store/progress/rank.h"

#include <algorithm>

#include "data/config/profile_queries.h"
#include "data/config/rank_queries.h"
#include "data/records/player/player_data.h"
#include "data/records/quest/collection.h"
#include "data/records/rank/player_rank.h"
#include "data/records/rank/rank_config.h"
#include "engine/core/log.h"
#include "net/api/developer_calls.h"
#include "net/api/rank_calls.h"
#include "net/store/operation.h"
#include "net/store/player.h"
#include "net/store/state.h"

namespace net::DataManagerStatic {
namespace {

constexpr int RacesBeforeStreaksCount = 5;

Shared<PVPRankData> RankRecord() {
    return PlayerData() ? PlayerData()->PvPRankData : nullptr;
}

Shared<PVPRankData> EnsuredRankRecord() {
    return OfPlayer(&data::PlayerData::PvPRankData);
}

template <class Entry>
Shared<Entry> EntryOfSeason(List<Shared<Entry>>& entries, int seasonId, Entry whenNew = {}) {
    if (const auto entry = entries.Find(Having(&Entry::SeasonID, seasonId))) return entry;
    whenNew.SeasonID = seasonId;
    entries.Add(New<Entry>(whenNew));
    return entries.Last();
}

void SaveRankScore() {
    Log::Info("Update rank score: {}", PlayerRankScore());
    UpdateLocalUserData();
}

}  // namespace

int PlayerRankScore() {
    return RankRecord() ? RankRecord()->RankScore : 0;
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
    const auto player = PlayerData();
    if (!player) return;

    const bool counts = hasWon && player->TotalPvPRaceFinished > RacesBeforeStreaksCount;
    player->RankWinStreak = counts ? player->RankWinStreak + 1 : 0;
    Log::Info("Win streak rank: {}", player->RankWinStreak);
}

void UpdateRankScore(int score) {
    if (!PlayerData()) return;
    EnsuredRankRecord()->RankScore = score;
    SaveRankScore();
}

void UpdateBestRankScore(int score) {
    if (!RankRecord()) return;
    const auto best = EntryOfSeason(RankRecord()->BestRankScore, GetPVPSeasonId(), {.Score = score});
    best->Score = std::max(best->Score, score);
    SaveRankScore();
}

void UnlockFrameByRank(int rankId) {
    auto owned = OfPlayer(&data::PlayerData::OwnedBorder);
    for (const auto& border : ConfigData::GetAllBorderIdentifiData()) {
        if (border->RankId > 0 && border->RankId <= rankId && !owned.Contains(border->Id)) owned.Add(border->Id);
    }
}

int GetTotalWinsByGameModePVP(int seasonId) {
    const auto entry =
        RankRecord() ? RankRecord()->MatchCount.Find(Having(&PVPMatchCount::SeasonID, seasonId)) : nullptr;
    return entry ? entry->MatchCount : 0;
}

void SetTotalWinsByGameModePVP(int seasonId, int value) {
    EntryOfSeason(EnsuredRankRecord()->MatchCount, seasonId)->MatchCount = value;
}

List<int> GetPlayerRankClaimProgress() {
    return RankRecord() ? Ensure(RankRecord()->RewardClaimProgress) : List<int>::New();
}

ApiCall<Shared<ClaimPVPRankMilestoneResponse>> ClaimPVPRankMilestone(Shared<ClaimPVPRankMilestoneRequest> request) {
    const auto apply = [=] { EnsuredRankRecord()->RewardClaimProgress.Add(request->RankScore); };
    return Perform(ApiManager::ClaimPVPRankMilestoneReward(request), apply, Save::Never, Needs::Data);
}

ApiCall<Shared<ClaimPVPRankMilestoneResponse>> ClaimPVPRankMilestoneMany(Shared<ClaimPVPRankMilestoneRequest> request) {
    const auto apply = [](const auto& reply) {
        const auto granted = reply->data->RankMilestoneRewards.Select(&RankMilestoneReward::RankScore);
        EnsuredRankRecord()->RewardClaimProgress.AddRange(granted);
    };
    return Perform(ApiManager::ClaimPVPRankMilestoneRewardMany(std::move(request)), apply, Save::Never, Needs::Data);
}

int GetPVPSeasonId() {
    return ThisRun()._pvpSeasonInfo ? ThisRun()._pvpSeasonInfo->SeasonID : 0;
}

Task<Shared<PVPSeasonInfo>> GetPVPSeasonInfo(bool isReload) {
    if (isReload || !ThisRun()._pvpSeasonInfo) {
        const auto season = co_await Fetch<PVPSeasonInfo>(ApiManager::GetPVPSeasonInfo());
        if (season) ThisRun()._pvpSeasonInfo = season;
    }
    co_return ThisRun()._pvpSeasonInfo;
}

Task<Shared<GetPVPLeaderBoardResponse>> GetPVPLeaderBoard(Shared<GetPVPLeaderBoardRequest> request, bool isReload) {
    if (!isReload && ThisRun()._pvpLeaderBoardData) co_return ThisRun()._pvpLeaderBoardData;

    const auto reply = co_await ApiManager::GetPVPLeaderBoard(request);
    const auto page = DataOrLog<Shared<GetPVPLeaderBoardResponse>>(reply, "GetPVPLeaderBoard error:");
    if (page) ThisRun()._pvpLeaderBoardData = page;
    co_return page;
}

ApiCall<> RestartAllPVPSeason() {
    return ApiManager::RestartAllPVPSeason();
}

ApiCall<> UpdatePVPLeaderBoardScore(int score) {
    return ApiManager::UpdatePVPLeaderBoardScore(score);
}

}  // namespace net::DataManagerStatic
