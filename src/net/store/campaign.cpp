/*
 * Records the result of a race in the player's campaign progress and works out how far that
 * progress reaches. UpdateCampaignProgress sends each race down one of two paths, which write to
 * different lists of the same map entry: normal stages are found by position, the others by their
 * difficulty value. Both paths add missing entries straight to the shared player record, so a
 * player must be loaded before a race is recorded. Chapters are not stored, but cut from the flat
 * list of maps whenever they are asked for.
 */
#include "net/store/campaign.h"

#include <algorithm>

#include "data/config/campaign_queries.h"
#include "data/records/enums/progression_enums.h"
#include "data/records/quest/collection.h"
#include "engine/core/log.h"
#include "net/api/race_calls.h"
#include "net/store/operation.h"
#include "net/store/player.h"
#include "net/store/player_analytics.h"
#include "services/analytics/event_names.h"

namespace net::DataManagerStatic {
namespace {

constexpr int LastAnnouncedStage = 27;

/// Lower is better, and 0 stands for none yet.
template <class Number>
void KeepBest(Number& best, Number result) {
    // With 0 stored, a result of 62 is taken as it is; after that 58 replaces it and 70 does not.
    best = best == 0 ? result : std::min(best, result);
}

void KeepBestResults(MatchProcessData& stage, const RaceInfo& race) {
    KeepBest(stage.RaceTime, race.RaceTime);
    KeepBest(stage.RaceResultValue, race.RaceResultValue);
}

/// The entry at that index, or else a new one at the end.
template <class Entry>
Shared<Entry> EntryAtOrAppended(List<Shared<Entry>>& entries, int index) {
    if (index < entries.Count()) return entries[index];
    // One entry is added however far the index lies past the end: index 5 in a list of 3 yields
    // the new entry 3. Positions match indices as long as maps and stages are reached in order.
    entries.Add(New<Entry>());
    return entries.Last();
}

void AnnounceStage(const RaceInfo& race) {
    // The number starts at 1 and runs on across maps. With 10 and 12 stages recorded in the two
    // earlier maps, level index 3 of the third map is stage 22 + 3 + 1 = 26, which is still
    // announced.
    const int number = GetRaceLevelIndex(race.MapIndex, race.LevelIndex) + 1;
    if (number > LastAnnouncedStage) return;

    const auto name = fmt::format("{}{}", FirebaseManager::EventName::HIGHEST_LINEAR_STAGE_ID, number);
    FirebaseSendEventAsync(name);
    AppsFlyerSendEvent(name);
}

void UpdateNormalCampaignProgress(const RaceInfo& race, int stars, bool isQualified) {
    auto& maps = PlayerData()->CampaignProcess;
    // Must be read before the entry is added, or the map would already count as known. The same
    // holds for the stage below.
    const bool isNewMap = race.MapIndex >= maps.Count();
    auto& stages = EntryAtOrAppended(maps, race.MapIndex)->MatchProcessData;
    const bool isNewStage = race.LevelIndex >= stages.Count();
    const auto stage = EntryAtOrAppended(stages, race.LevelIndex);

    stage->TotalMissionComplete = std::max(stage->TotalMissionComplete, stars);
    KeepBestResults(*stage, race);
    if (race.HasWonLevel) ++stage->NumberTimesPlayed;

    // Normal stages count wins alone, so a count of 1 right after a win means the first one.
    const bool isFirstWin = race.HasWonLevel && stage->NumberTimesPlayed == 1;
    // A new stage on a known map is announced if the race qualified, even without a win. A stage
    // that was already there, or the first one of a new map, waits for its first win.
    if (isNewStage && !isNewMap ? isQualified : isFirstWin) AnnounceStage(race);
}

void UpdateNonLinearCampaignProgress(const RaceInfo& race) {
    auto& entries = EntryAtOrAppended(PlayerData()->CampaignProcess, race.MapIndex)->NonLinearMatchProcessDatas;
    // The level index is a key here and not a position, so these entries may be added in any
    // order.
    auto entry = entries.Find(Having(&MatchProcessData::DifficultMatchValue, race.LevelIndex));
    if (!entry) {
        entry = New<MatchProcessData>({.ModeCampaignValue = static_cast<int>(CampaignModeType::NonLinear),
                                       .DifficultMatchValue = race.LevelIndex});
        entries.Add(entry);
    }
    KeepBestResults(*entry, race);
    // Lost races count here too, unlike on normal stages.
    ++entry->NumberTimesPlayed;
}

}  // namespace

List<Shared<MapProcessData>> CampaignProcess() {
    return PlayerData() ? PlayerData()->CampaignProcess : nullptr;
}

Dictionary<int, List<Shared<MapProcessData>>> GetDictMapProcessDataByChapter() {
    auto chapters = Dictionary<int, List<Shared<MapProcessData>>>::New();
    const auto maps = CampaignProcess();
    for (int first = 0, chapter = 1; first < maps.Count(); ++chapter) {
        // The start moves on by this count, so it has to be above 0 for the loop to end. With
        // chapters of 5 maps and 7 maps recorded, chapter 1 starts at map 0 and chapter 2 at map
        // 5.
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
    // Chapters are numbered from 1 without gaps, so their count is also the number of the last one
    // reached.
    return std::max(GetDictMapProcessDataByChapter().Count(), 1);
}

int GetRaceLevelIndex(int mapIndex, int levelIndex) {
    const auto earlierMaps = CampaignProcess().Slice(0, mapIndex);
    return levelIndex + earlierMaps.Sum([](const auto& map) { return map->MatchProcessData.Count(); });
}

void UpdateCampaignProgress(const Shared<RaceInfo>& raceInfo, int campaignModePlay, int totalMissionComplete,
                            bool isQualified) {
    if (static_cast<CampaignModeType>(campaignModePlay) == CampaignModeType::Normal) {
        UpdateNormalCampaignProgress(*raceInfo, totalMissionComplete, isQualified);
    } else {
        UpdateNonLinearCampaignProgress(*raceInfo);
    }
    UpdateHighestStageProperties();
    PlayerData()->RaceDistance += raceInfo->RaceDistance;
}

ApiCall<Shared<ClaimCampaignRewardResponseData>> OnClaimCampaignReward(Shared<ClaimCampaignRewardRequestData> request) {
    return ApiManager::OnClaimCampaignReward(std::move(request));
}

}  // namespace net::DataManagerStatic
