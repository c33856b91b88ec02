/*
 * Decides whether a menu feature is open to a player and which number to show while it is locked.
 * A tab name leads to its rule, and the rule's method picks the test: player level, number of
 * races won, or map reached. The campaign tests combine the player's progress with the race counts
 * in the configuration. Map indexes count from 0 in most helpers, but IsMapPass counts maps from
 * 1.
 */
#include "data/config/unlock_queries.h"

#include "data/config/query_tools.h"
#include "data/records/campaign/campaign_config.h"
#include "data/records/campaign/campaign_progress.h"
#include "data/records/enums/progression_enums.h"
#include "data/records/player/other_config.h"
#include "data/records/player/player_data.h"
#include "data/records/race/battle_config.h"
#include "data/records/race/race_level.h"

namespace data::ConfigData {

namespace {

int RaceCountOf(int mapIndex) {
    return RacesOf(mapIndex).RaceLevels.Count();
}

}  // namespace

Shared<UnlockConfig> GetUnlockConfig() {
    return Root().UnlockConfig;
}

Shared<UnlockObject> GetUnlockObject(const String& tab) {
    return MemberOf(Section(&CarConfig::UnlockConfig), &UnlockConfig::UnlockObjects).GetOrDefault(tab);
}

bool IsUnlocked(const String& tab, const Shared<PlayerData>& data) {
    // Without any unlock configuration everything is open, even for a null player, because the
    // player is checked in the other overload.
    return !GetUnlockConfig() || IsUnlocked(GetUnlockObject(tab), data);
}

bool IsUnlocked(const Shared<UnlockObject>& unlockObject, const Shared<PlayerData>& data) {
    // This comes before the rule check, so a missing player is refused even where no rule exists.
    if (!data) return false;
    if (!unlockObject) return true;

    switch (unlockObject->UnlockMethod) {
        case UnlockMethod::Level: return data->Level >= unlockObject->UserLevel;
        case UnlockMethod::Progression: return IsMatchPassed(data, unlockObject->Stage);
        case UnlockMethod::Map: return IsMapPass(data, unlockObject->Stage);
        default: return true;
    }
}

bool IsStageWon(const Shared<MatchProcessData>& stage) {
    return stage->RaceResultValue >= 0 && stage->RaceResultValue <= PodiumPlaces;
}

bool IsMatchPassed(const Shared<PlayerData>& data, int matchRequired) {
    if (!data || data->CampaignProcess.IsEmpty()) return false;

    // Wins are added up over all maps in any order: 5 on one map and 2 on another meet a
    // requirement of 7.
    return data->CampaignProcess.Sum([](const auto& map) { return map->MatchProcessData.Count(IsStageWon); }) >=
           matchRequired;
}

bool IsMapPass(const Shared<PlayerData>& data, int map) {
    if (!data || data->CampaignProcess.IsEmpty()) return false;

    const int reached = data->CampaignProcess.Count();
    // With 2 maps reached, maps 1 and 2 are open and map 4 is closed. Only map 3, the next one,
    // needs the closer look below.
    if (reached + 1 != map) return reached >= map;

    const auto matches = data->CampaignProcess.Last()->MatchProcessData;
    const auto last = matches.LastOrDefault();
    // The newest map is finished when it has a record for each of its races and the last one is
    // won. Earlier records are not tested. The null check lets a map without races or records
    // count as finished.
    return matches.Count() >= RaceCountOf(reached - 1) && (!last || IsStageWon(last));
}

int GetUnlockRequirement(const String& tab) {
    return GetUnlockRequirement(GetUnlockObject(tab));
}

int GetUnlockRequirement(const Shared<UnlockObject>& unlockObject) {
    switch (unlockObject->UnlockMethod) {
        // One more than the wins that IsMatchPassed asks for: a Stage of 5 opens after 5 wins and
        // shows 6.
        case UnlockMethod::Progression: return unlockObject->Stage + 1;
        case UnlockMethod::Level: return unlockObject->UserLevel;
        default: throw RangeError("Only a rule by level or by progression has a number to show");
    }
}

int ProgressionLevel(int mapIndex, int matchIndex) {
    int number = matchIndex + 1;
    // With 5 and 6 races on the first two maps, map index 2 and match index 3 give 4 + 5 + 6 = 15.
    for (int map = 0; map < mapIndex; ++map) number += RaceCountOf(map);
    return number;
}

int GetChapter(const String& tab) {
    int stage = GetUnlockObject(tab)->Stage;
    for (int map = 0; map < Pve().CampaignConfig.Count(); ++map) {
        stage -= RaceCountOf(map);
        // With 5 and 6 races, stage 8 leaves 3 and then -3, so it lies on map 1. Stage 5 leaves
        // exactly 0 and still belongs to map 0.
        if (stage <= 0) return map;
    }
    return 0;
}

int GetLevelUnlockToChat() {
    return Root().Others->LevelToUnlockChat;
}

}  // namespace data::ConfigData
