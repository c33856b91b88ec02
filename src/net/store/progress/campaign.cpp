/*
 * Reads the campaign's progress, one flat list of maps, as chapters and as running stage numbers,
 * reports stages to analytics and claims the reward of a map. The chapters are cut from the list
 * anew on each call, by the configured number of maps in each, and the other chapter queries use
 * that result.
 */
#include "net/store/progress/campaign.h"

#include <algorithm>

#include "data/config/campaign_queries.h"
#include "data/records/quest/collection.h"
#include "engine/core/log.h"
#include "net/api/race_calls.h"
#include "net/store/account/player_analytics.h"
#include "net/store/economy/won_chests.h"
#include "net/store/operation.h"
#include "net/store/player.h"
#include "services/analytics/event_names.h"

namespace net::DataManagerStatic {
namespace {

constexpr int LastAnnouncedStage = 27;

}  // namespace

List<Shared<MapProcessData>> CampaignProcess() {
    return PlayerData() ? PlayerData()->CampaignProcess : nullptr;
}

Dictionary<int, List<Shared<MapProcessData>>> GetDictMapProcessDataByChapter() {
    auto chapters = Dictionary<int, List<Shared<MapProcessData>>>::New();
    const auto maps = CampaignProcess();
    // Each chapter starts where the one before it ended. With 7 maps and 5 to a chapter, chapter 1
    // starts at index 0 and chapter 2 at index 5, with the 2 that are left. The loop ends only if
    // the configured counts are positive.
    for (int first = 0, chapter = 1; first < maps.Count(); ++chapter) {
        const int count = ConfigData::GetTotalMapOnChapter(chapter);
        chapters.Add(chapter, maps.Slice(first, count));
        first += count;
    }
    return chapters;
}

List<Shared<MapProcessData>> CampaignProcessDataByChapter(int chapterID) {
    return GetDictMapProcessDataByChapter().GetOrDefault(chapterID);
}

int GetCurrentChapter() {
    // Chapters are numbered from 1 without gaps, so their count is also the last one's number.
    return std::max(GetDictMapProcessDataByChapter().Count(), 1);
}

int GetRaceLevelIndex(int mapIndex, int levelIndex) {
    const auto earlierMaps = CampaignProcess().Slice(0, mapIndex);
    // With 3 stages on map 0 and 4 on map 1, level index 2 on map 2 gives 3 + 4 + 2 = 9.
    return levelIndex + earlierMaps.Sum([](const auto& map) { return map->MatchProcessData.Count(); });
}

void AnnounceStage(const RaceInfo& race) {
    const int number = GetRaceLevelIndex(race.MapIndex, race.LevelIndex) + 1;
    if (number > LastAnnouncedStage) return;

    const auto name = fmt::format("{}{}", FirebaseManager::EventName::HIGHEST_LINEAR_STAGE_ID, number);
    FirebaseSendEventAsync(name);
    AppsFlyerSendEvent(name);
}

ApiCall<Shared<ClaimCampaignRewardResponseData>> OnClaimCampaignReward(Shared<ClaimCampaignRewardRequestData> request) {
    // Read now, because the request is moved into the call below, while the lambda needs the map
    // after the reply.
    const int map = request->CampaignId;
    if (const auto design = ConfigData::GetMapConfig(map)) ExpectChests(design->RaceConfig->Rewards);
    return Perform(ApiManager::OnClaimCampaignReward(std::move(request)), [map] {
        const auto maps = CampaignProcess();
        if (map < maps.Count()) maps[map]->IsClaimedReward = true;
    });
}

}  // namespace net::DataManagerStatic
