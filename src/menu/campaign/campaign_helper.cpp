/*
 * Works out what the campaign menu shows: which stages are open, what power they ask for and which
 * one to offer next. It combines the player's saved progress, the design in `ConfigData` and the
 * last race kept in `MenuEntry`. Normal stages open one after another, and a stage's level is its
 * index in the map's list of records. Non-linear stages open by the number of normal stages won on
 * the same map, and their records are found by difficulty.
 */
#include "menu/campaign/campaign_helper.h"

#include <algorithm>

#include "data/config/campaign_queries.h"
#include "data/config/unlock_queries.h"
#include "data/records/race/entrance_requirement.h"
#include "data/records/race/race_level.h"
#include "menu/settings/open.h"
#include "net/store/progress/campaign.h"
#include "services/cache/menu_entry.h"
#include "services/user/user_data.h"

namespace menu::CampaignHelper {
namespace {

// An unknown map gives an empty list, so callers can count without checking the index.
List<Shared<MatchProcessData>> MatchesOn(int map) {
    const auto maps = DataManagerStatic::CampaignProcess();
    return maps.HasIndex(map) ? maps[map]->MatchProcessData : List<Shared<MatchProcessData>>();
}

/// Absent for a stage that the design lacks, or that anybody may race.
Shared<EntranceRequirement> RequirementOf(const CampaignStage& stage) {
    const auto map = ConfigData::GetMapConfig(stage.Map, stage.Mode);
    const auto races = map && map->RaceConfig ? map->RaceConfig->RaceLevels : List<Shared<RaceLevel>>();
    return races.HasIndex(stage.Level) ? races[stage.Level]->EntranceRequirement : nullptr;
}

}  // namespace

int CountPassed(int mapIndex) {
    return MatchesOn(mapIndex).Count(&ConfigData::IsStageWon);
}

Shared<MatchProcessData> FindProgress(const CampaignStage& stage) {
    const auto maps = DataManagerStatic::CampaignProcess();
    if (!maps.HasIndex(stage.Map)) return nullptr;
    if (stage.IsNonLinear()) {
        // The position in this list says nothing about the level, so the record is sought by its
        // difficulty value.
        return maps[stage.Map]->NonLinearMatchProcessDatas.Find(
            [&](const auto& match) { return match->DifficultMatchValue == stage.Level; });
    }
    const auto matches = maps[stage.Map]->MatchProcessData;
    return matches.HasIndex(stage.Level) ? matches[stage.Level] : nullptr;
}

MatchState GetMatchState(const CampaignStage& stage) {
    if (!stage.IsNonLinear()) return GetNodeMatchState(MatchesOn(stage.Map), stage.Level);
    // Without a set amount the threshold is 0, which no count falls below, so the stage is open.
    if (CountPassed(stage.Map) < MatchUnlockAmount(stage)) return MatchState::Locked;
    const auto progress = FindProgress(stage);
    // `Unlocked` takes a win here, while for a normal stage a record is enough. An open stage that
    // is raced but not won stays `New`.
    return progress && ConfigData::IsStageWon(progress) ? MatchState::Unlocked : MatchState::New;
}

int GetPowerRequire(const CampaignStage& stage) {
    const auto requirement = RequirementOf(stage);
    if (!requirement) return 0;
    if (!stage.IsNonLinear()) return requirement->GetPower(UserData::GetRemotePower(stage.Map, stage.Level));

    const int power = requirement->GetPower(0);
    const auto growth = requirement->NonLinearDifficulty;
    const auto progress = FindProgress(stage);
    // A period of 0 would divide by zero below.
    if (!progress || !growth || growth->Period <= 0) return power;
    // Whole periods count: with a period of 3 and a `PowerValue` of 10, 7 plays make 2 steps and
    // add 20, if `MaxPeriod` allows 2.
    const int steps = progress->NumberTimesPlayed / growth->Period;
    return steps <= growth->MaxPeriod ? power + growth->PowerValue * steps : power;
}

int MatchUnlockAmount(const CampaignStage& stage) {
    const auto requirement = stage.IsNonLinear() ? RequirementOf(stage) : nullptr;
    return requirement && requirement->MatchUnlockAmounts.HasIndex(stage.Level)
               ? requirement->MatchUnlockAmounts[stage.Level]
               : 0;
}

MatchState GetNodeMatchState(const List<Shared<MatchProcessData>>& matches, int matchIndex) {
    const bool hasBeenRaced = matchIndex < matches.Count();
    // The index just past the records is the next stage to race. With three records, all won,
    // stage 2 is `Unlocked`, 3 is `New` and 4 is `Locked`. The bounds test must come first, as it
    // guards the access to the stage before. Stage 0 is never locked.
    if (matchIndex > 0 && (matchIndex > matches.Count() || !ConfigData::IsStageWon(matches[matchIndex - 1])))
        return MatchState::Locked;
    return hasBeenRaced ? MatchState::Unlocked : MatchState::New;
}

// The level of the normal stage on this map that the last race won for the first time, or -1.
int JustPassedOn(int mapIndex) {
    const auto& raced = MenuEntry::Current().Raced;
    if (!raced || raced->Stage.Map != mapIndex || raced->Stage.IsNonLinear()) return -1;

    // A place of 0 counts as no earlier result, so it must not pass for a podium.
    const bool wasWonBefore = raced->PlaceBefore != 0 && raced->PlaceBefore <= PodiumPlaces;
    const auto progress = FindProgress(raced->Stage);
    const bool isFirstPass = progress && ConfigData::IsStageWon(progress) && !wasWonBefore;
    return isFirstPass ? raced->Stage.Level : -1;
}

int GetNormalCampaignMatchIndexFollowing(int mapIndex) {
    const int stages = ConfigData::GetMaxMatchOnMap(mapIndex);
    // Without stages the upper bound of the clamp below would be -1, under its lower bound, which
    // `std::clamp` does not allow.
    if (stages == 0) {
        Log::Error("NormalRaceLevelConfigs is null or empty.");
        return 0;
    }

    const auto matches = MatchesOn(mapIndex);
    if (matches.IsEmpty()) return 0;
    // The newest stage is not won yet, so it is offered again. The minimum keeps the index within
    // the design when more records are saved than it has stages.
    if (!ConfigData::IsStageWon(matches.Last())) return std::min(matches.Count(), stages) - 1;

    const auto& raced = MenuEntry::Current().Raced;
    const bool isReplayed = raced && raced->Stage.Map == mapIndex && JustPassedOn(mapIndex) < 0;
    // After a first pass, or with no race on this map, the next stage is offered: 4 records of 10
    // stages give index 4. With all 10 recorded, the clamp gives 9, the last.
    return std::clamp(isReplayed ? raced->Stage.Level : matches.Count(), 0, stages - 1);
}

int DifficultyFollowing(int mapIndex) {
    int difficulty =
        UserData::DictionaryDifficultSelectedOnMap().GetOrDefault(mapIndex, static_cast<int>(DifficultType::Normal));
    const auto isLocked = [=](int level) {
        return GetMatchState({mapIndex, level, CampaignModeType::NonLinear}) == MatchState::Locked;
    };
    while (difficulty > 0 && isLocked(difficulty)) --difficulty;
    return difficulty;
}

bool IsCheckingUnlockAllNormalCampaigns(int mapIndex) {
    const auto maps = DataManagerStatic::CampaignProcess();
    // A negative index stands for the first map.
    const int map = std::max(mapIndex, 0);
    return map < maps.Count() && maps[map]->MatchProcessData.Count() == ConfigData::GetMaxMatchOnMap(map);
}

int MatchesToUnlockNonLinear(int mapIndex) {
    const auto requirement = RequirementOf({mapIndex, 0, CampaignModeType::NonLinear});
    // -1 sets "no amount in the design" apart from an amount of 0.
    return requirement && !requirement->MatchUnlockAmounts.IsEmpty() ? requirement->MatchUnlockAmounts.First() : -1;
}

bool CheckingCanShowRating(const List<Shared<MapProcessData>>& maps) {
    if (maps.IsEmpty()) return false;

    // The rating depends on the last map in the list, whose newest stage must be won, and on two
    // counts: the records of that map and those of all maps together.
    const auto matches = maps.Last()->MatchProcessData;
    const int raced = maps.Sum([](const auto& map) { return map->MatchProcessData.Count(); });
    return !matches.IsEmpty() && ConstansMapIndexShowRating(matches.Count()) &&
           ConfigData::IsStageWon(matches.Last()) && ConstansRateBattleIndex(raced);
}

}  // namespace menu::CampaignHelper
