#include "menu/campaign/campaign_helper.h"

#include <algorithm>

#include "data/config/campaign_queries.h"
#include "data/records/race/entrance_requirement.h"
#include "menu/campaign/map/map_item_data.h"
#include "menu/settings/open.h"
#include "net/store/progress/campaign.h"
#include "services/user/user_data.h"

namespace menu::CampaignHelper {

int CountPassed(const Shared<MapProcessData>& map) {
    return map ? map->MatchProcessData.Count(&IsPassed) : 0;
}

MatchState GetNodeMatchState(const List<Shared<MatchProcessData>>& matches, int matchIndex) {
    const bool hasBeenRaced = matchIndex < matches.Count();
    if (matchIndex > 0 && (matchIndex > matches.Count() || !IsPassed(matches[matchIndex - 1])))
        return MatchState::Locked;
    return hasBeenRaced ? MatchState::Unlocked : MatchState::New;
}

int GetNormalCampaignMatchIndexFollowing(const MapItemData& map) {
    const int stages = map.NormalRaceConfig ? map.NormalRaceConfig->RaceLevels.Count() : 0;
    if (stages == 0) {
        Log::Error("NormalRaceLevelConfigs is null or empty.");
        return 0;
    }

    const auto matches = map.MapProcessData->MatchProcessData;
    if (matches.IsEmpty()) return 0;
    if (!IsPassed(matches.Last())) return std::min(matches.Count(), stages) - 1;
    if (map.MapIndex == UserData::MapSelectedOnSectionIndex() && UserData::Current().DataOfMatchPreviousPlayed)
        return std::clamp(UserData::LevelSelectedOnSection(), 0, stages - 1);
    return std::min(matches.Count(), stages - 1);
}

bool IsCheckingUnlockAllNormalCampaigns(int mapIndex) {
    const auto maps = DataManagerStatic::CampaignProcess();
    const int map = std::max(mapIndex, 0);
    return map < maps.Count() && maps[map]->MatchProcessData.Count() == ConfigData::GetMaxMatchOnMap(map);
}

bool CheckingCanShowRating(const List<Shared<MapProcessData>>& maps) {
    if (maps.IsEmpty()) return false;

    const auto matches = maps.Last()->MatchProcessData;
    const int raced = maps.Sum([](const auto& map) { return map->MatchProcessData.Count(); });
    return !matches.IsEmpty() && ConstansMapIndexShowRating(matches.Count()) && IsPassed(matches.Last()) &&
           ConstansRateBattleIndex(raced);
}

int MatchesToUnlockNonLinear(const Shared<RaceConfig>& nonLinear) {
    if (!nonLinear || nonLinear->RaceLevels.IsEmpty()) return -1;

    const auto requirement = nonLinear->RaceLevels.First()->EntranceRequirement;
    return requirement && !requirement->MatchUnlockAmounts.IsEmpty() ? requirement->MatchUnlockAmounts.First() : -1;
}

}  // namespace menu::CampaignHelper
