#pragma once

#include "data/records/race/race_result.h"
#include "data/records/values/list_elements.h"
#include "net/http/api_call.h"

namespace data::QuorUtils {

/// The player's finishing place in the last race; -1 before the first. Set it before
/// `HandleUpdateRaceResultSuccessLocal`.
int& PlayerRank();

}  // namespace data::QuorUtils

// What a race reports. The caller grants its rewards with `AddItemProcess`, and saves when the player leaves.
namespace net::DataManagerStatic {

/// After a success the quests advance at once, and the campaign five frames later.
ApiCall<> UpdateRaceResult(Shared<UpdateRaceResultRequest> request);
BytesCall UpdateRaceResultPvP(Shared<UpdateRaceResultRequestPvP> request);
/// Claims the ad bonus of the race that was reported with this request.
ApiCall<> FinishedWatchAdsEndGame(Shared<UpdateRaceResultRequest> request);

/// The race's achievement points.
int RankScoreReceived(const Shared<UpdateRaceResultRequest>& request);
/// Counts a finished race in the totals and the profile.
void HandleUpdateRaceResultSuccessLocal(bool isPvE);

// The history of races. `updatedLastRaceResult` is "false" to append a race; anything else replaces the last one.
/// Nothing while the player has no history at all.
void UpdateRaceHistoryLocal(const String& raceLevelName, const String& result, const String& updatedLastRaceResult);
/// Takes the server's history. In an online match there is no call and no reply.
ApiCall<List<StringPair>> UpdateRaceHistory(String raceLevelName, String result, String updatedLastRaceResult);
void SetPlayerRaceHistory(List<StringPair> history);

}  // namespace net::DataManagerStatic
