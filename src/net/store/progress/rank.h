#pragma once

#include "data/records/rank/leaderboard.h"
#include "data/records/rank/rank_messages.h"
#include "net/http/api_call.h"

namespace net::DataManagerStatic {

// The player's standing in ranked PvP, the season and the leaderboard.

/// Ranked or not.
int FinishedPvPRaces();
int PlayerRankScore();
int GetPlayerRankId();
/// The rank that the player held when the PvP race began.
int StartGameRankId();
void SetStartGameRankId(int rankId);

// After a ranked race, in this order. The middle two save.
/// Wins count from the sixth finished PvP race on.
void UpdateRankWinStreak(bool hasWon);
void UpdateRankScore(int score);
/// Of the current season.
void UpdateBestRankScore(int score);
/// Grants the borders of every rank up to this one.
void UnlockFrameByRank(int rankId);

int GetTotalWinsByGameModePVP(int seasonId);
void SetTotalWinsByGameModePVP(int seasonId, int value);

/// The rank score of each claimed milestone.
List<int> GetPlayerRankClaimProgress();
/// Whether the player has reached it and not claimed its rewards yet.
bool CanClaimRankMilestone(const RankMilestoneReward& milestone);
/// Of the current season.
bool HasRankMilestoneToClaim();
// The caller applies the rewards, which also saves the claim.
ApiCall<Shared<ClaimPVPRankMilestoneResponse>> ClaimPVPRankMilestone(Shared<ClaimPVPRankMilestoneRequest> request);
ApiCall<Shared<ClaimPVPRankMilestoneResponse>> ClaimPVPRankMilestoneMany(Shared<ClaimPVPRankMilestoneRequest> request);

/// 0 until a season has been fetched.
int GetPVPSeasonId();
/// Whether the season that was fetched has ended, or the player's score still is that of an earlier one.
bool IsSeasonOver();
/// Without `isReload`, the one that was fetched last, even if it has ended; the store fetches the next one by itself.
/// After a failure, the season that was fetched before.
Task<Shared<PVPSeasonInfo>> GetPVPSeasonInfo(bool isReload);
/// Without `isReload`, the page that was fetched last, whatever it was asked with. Absent after a failure.
Task<Shared<GetPVPLeaderBoardResponse>> GetPVPLeaderBoard(Shared<GetPVPLeaderBoardRequest> request, bool isReload);

// For developers.
ApiCall<> RestartAllPVPSeason();
ApiCall<> UpdatePVPLeaderBoardScore(int score);

}  // namespace net::DataManagerStatic
