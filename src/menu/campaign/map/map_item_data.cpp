#include "menu/campaign/map/map_item_data.h"

#include "data/config/campaign_queries.h"
#include "data/records/race/entrance_requirement.h"
#include "data/records/values/reward_item.h"
#include "menu/campaign/campaign_helper.h"
#include "net/store/garage/cars.h"
#include "services/remote/remote_config.h"
#include "services/user/user_data.h"

namespace menu {
namespace {

using CampaignHelper::CountPassed;
using CampaignHelper::IsPassed;

bool IsNormal(CampaignModeType mode) {
    return mode == CampaignModeType::Normal;
}

/// Absent before the first race there.
Shared<MatchProcessData> FindProgress(const MapProcessData& map, int matchIndex, CampaignModeType mode) {
    if (IsNormal(mode)) return matchIndex < map.MatchProcessData.Count() ? map.MatchProcessData[matchIndex] : nullptr;
    return map.NonLinearMatchProcessDatas.Find(
        [matchIndex](const auto& match) { return match->DifficultMatchValue == matchIndex; });
}

int MatchUnlockAmount(const RaceLevel& race, int matchIndex, CampaignModeType mode) {
    if (IsNormal(mode) || !race.EntranceRequirement) return 0;
    const auto amounts = race.EntranceRequirement->MatchUnlockAmounts;
    return matchIndex < amounts.Count() ? amounts[matchIndex] : 0;
}

MatchState GetMatchState(const MapItemData& map, const MatchItemData& match, const Shared<MatchProcessData>& progress) {
    if (IsNormal(match.CampaignModeType))
        return CampaignHelper::GetNodeMatchState(map.MapProcessData->MatchProcessData, match.MatchIndex);
    if (CountPassed(map.MapProcessData) < match.MatchUnlockAmount) return MatchState::Locked;
    return progress && IsPassed(progress) ? MatchState::Unlocked : MatchState::New;
}

/// Whether the page opens on it.
bool CheckMatchSelected(const MapItemData& map, const MatchItemData& match) {
    if (match.CampaignModeType != map.CurrentCampaignModeType) return false;
    if (IsNormal(match.CampaignModeType))
        return match.MatchIndex == CampaignHelper::GetNormalCampaignMatchIndexFollowing(map);
    if (map.IsPickMatch) return match.MatchIndex == 0;

    const int difficulty = UserData::DictionaryDifficultSelectedOnMap().GetOrDefault(
        map.MapIndex, static_cast<int>(DifficultType::Normal));
    return match.MatchState != MatchState::Locked && match.MatchIndex == difficulty;
}

bool HasChest(const RaceLevel& race) {
    constexpr int ByMap = 1;
    if (FirebaseManager::GetRemoteConfigIntValue(RemoteKey::EndGameChestProgress, true) == ByMap)
        return static_cast<bool>(race.ChestReward);
    return race.Rewards.Any([](const auto& reward) { return reward->RewardType == RewardType::Chest; });
}

/// The player's power, and what the race asks for. A difficulty asks for more with every few wins, up to a limit that
/// takes all of it back.
std::pair<int, int> GetPowerRequire(const MatchItemData& match, const RaceLevel& race) {
    const int own = DataManagerStatic::GetCarEquippedPower();
    const auto requirement = race.EntranceRequirement;
    if (!requirement) return {own, 0};

    const bool isNormal = IsNormal(match.CampaignModeType);
    int required = requirement->GetPower(isNormal ? UserData::GetRemotePower(match.MapIndex, match.MatchIndex) : 0);
    const auto growth = requirement->NonLinearDifficulty;
    if (!isNormal && growth && growth->Period > 0) {
        const int steps = match.NumberTimesPlayed / growth->Period;
        if (steps <= growth->MaxPeriod) required += growth->PowerValue * steps;
    }
    return {own, required};
}

/// Whether the race that has just ended passed the stage before this one for the first time.
bool WasJustUnlocked(const MapItemData& map, const MatchItemData& match) {
    const auto played = UserData::Current().DataOfMatchPreviousPlayed;
    if (!played || !IsNormal(match.CampaignModeType) || !IsNormal(played->CampaignModeType) ||
        played->MapIndex != match.MapIndex || played->MatchIndex + 1 != match.MatchIndex)
        return false;

    const auto progress = FindProgress(*map.MapProcessData, played->MatchIndex, CampaignModeType::Normal);
    return progress && CampaignHelper::IsFirstPass(played->RaceResultValue, progress->RaceResultValue);
}

}  // namespace

Shared<MatchItemData> MakeMatchItemData(int matchIndex, const MatchNodeData& node, const MapItemData& map,
                                        CampaignModeType campaignModeType) {
    const auto& races = IsNormal(campaignModeType) ? map.NormalRaceConfig : map.NonLinearRaceConfig;
    const auto race = races->RaceLevels[matchIndex];
    const auto progress = FindProgress(*map.MapProcessData, matchIndex, campaignModeType);

    const auto match = New<MatchItemData>({.MatchIndex = matchIndex,
                                           .MapIndex = map.MapIndex,
                                           .MatchIndexDisplay = map.StartMatchIndex + matchIndex + 1,
                                           .AnchoredPosition = node.NodeAnchorPosition,
                                           .MapImagePreview = node.NodeSprite,
                                           .CampaignModeType = campaignModeType,
                                           .ModePlay = race->ModePlay,
                                           .HasMoreEndgameReward = HasChest(*race),
                                           .RewardItems = race->Rewards});
    if (progress) {
        match->RaceTime = progress->RaceTime;
        match->TotalMissionComplete = progress->TotalMissionComplete;
        match->RaceResultValue = progress->RaceResultValue;
        match->NumberTimesPlayed = progress->NumberTimesPlayed;
        match->BestRankScore = progress->BestRankScore;
    }
    match->MatchUnlockAmount = MatchUnlockAmount(*race, matchIndex, campaignModeType);
    match->MatchState = GetMatchState(map, *match, progress);
    match->IsMatchSelected = CheckMatchSelected(map, *match);
    match->PowerRequirement = GetPowerRequire(*match, *race);
    match->HasChangeRootState = WasJustUnlocked(map, *match);
    return match;
}

}  // namespace menu
