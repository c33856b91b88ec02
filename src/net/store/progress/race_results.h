#pragma once

#include "data/records/race/race_result.h"
#include "data/records/values/list_elements.h"
#include "data/records/values/reward_item.h"
#include "net/http/api_call.h"

namespace data::QuorUtils {

/// The place for which the last race counted; -1 before the first.
int& PlayerRank();

}  // namespace data::QuorUtils

// What a race reports.
namespace net::DataManagerStatic {

// A finished race is the player's when these return: counted, paid and on disk, together with the report, which goes to
// the server as soon as that can be. `stageId` labels the rewards.
ApiCall<> UpdateRaceResult(Shared<UpdateRaceResultRequest> request, String stageId = {});
/// Puts a ranked race by as it stands at the player's finish, while others still race. It counts like this at the next
/// start should the game end before `UpdateRaceResultPvP`.
void KeepRaceResultPvP(const Shared<UpdateRaceResultRequestPvP>& request);
BytesCall UpdateRaceResultPvP(Shared<UpdateRaceResultRequestPvP> request, String stageId = {});
/// What the last one has paid.
List<Shared<RewardItem>> LastRaceRewards();
/// Claims the ad bonus of the race that was reported with this request.
ApiCall<> FinishedWatchAdsEndGame(Shared<UpdateRaceResultRequest> request);

/// The race's achievement points.
int RankScoreReceived(const Shared<UpdateRaceResultRequest>& request);

// The history of races. `updatedLastRaceResult` is "false" to append a race; anything else replaces the last one.
/// Nothing while the player has no history at all.
void UpdateRaceHistoryLocal(const String& raceLevelName, const String& result, const String& updatedLastRaceResult);
/// Takes the server's history. In an online match there is no call and no reply.
ApiCall<List<StringPair>> UpdateRaceHistory(String raceLevelName, String result, String updatedLastRaceResult);
void SetPlayerRaceHistory(List<StringPair> history);

}  // namespace net::DataManagerStatic
