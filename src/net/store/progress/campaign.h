#pragma once

#include "data/records/campaign/campaign_progress.h"
#include "data/records/race/race_result.h"
#include "net/http/api_call.h"

namespace net::DataManagerStatic {

// Progress through the campaign. Entries are only ever appended, so the n-th is that of map or stage n.

/// Null without a player or without progress.
List<Shared<MapProcessData>> CampaignProcess();
/// By chapter, from 1.
Dictionary<int, List<Shared<MapProcessData>>> GetDictMapProcessDataByChapter();
/// Null for a chapter without progress.
List<Shared<MapProcessData>> CampaignProcessDataByChapter(int chapterID);
/// The last one with progress.
int GetCurrentChapter();
/// A stage's running index, from 0, over the stages that have progress.
int GetRaceLevelIndex(int mapIndex, int levelIndex);

/// Reports the first pass of a stage, for analytics.
void AnnounceStage(const RaceInfo& race);

/// Claims the reward for every star of a map. The caller applies it.
ApiCall<Shared<ClaimCampaignRewardResponseData>> OnClaimCampaignReward(Shared<ClaimCampaignRewardRequestData> request);

}  // namespace net::DataManagerStatic
