#include "menu/campaign/map/map_item_data.h"

#include "data/config/unlock_queries.h"
#include "data/records/values/reward_item.h"
#include "menu/campaign/campaign_helper.h"
#include "net/store/garage/cars.h"
#include "services/remote/remote_config.h"
#include "services/user/user_data.h"

namespace menu {
namespace {

bool HasChest(const RaceLevel& race) {
    constexpr int ByMap = 1;
    if (FirebaseManager::GetRemoteConfigIntValue(RemoteKey::EndGameChestProgress, true) == ByMap)
        return static_cast<bool>(race.ChestReward);
    return race.Rewards.Any([](const auto& reward) { return reward->RewardType == RewardType::Chest; });
}

}  // namespace

Shared<MatchItemData> MakeMatchItemData(int matchIndex, const MatchNodeData& node, const MapItemData& map,
                                        CampaignModeType campaignModeType) {
    const CampaignStage stage{map.MapIndex, matchIndex, campaignModeType};
    const auto race = (stage.IsNonLinear() ? map.NonLinearRaceConfig : map.NormalRaceConfig)->RaceLevels[matchIndex];
    const int justPassed = CampaignHelper::JustPassedOn(map.MapIndex);
    const bool isNextToPassed = justPassed >= 0 && matchIndex == justPassed + 1;

    const auto match = New<MatchItemData>(
        {.MatchIndex = matchIndex,
         .MapIndex = map.MapIndex,
         .MatchIndexDisplay = map.StartMatchIndex + matchIndex + 1,
         .AnchoredPosition = node.NodeAnchorPosition,
         .MapImagePreview = node.NodeSprite,
         .MatchState = CampaignHelper::GetMatchState(stage),
         .CampaignModeType = campaignModeType,
         .ModePlay = race->ModePlay,
         .IsMatchSelected = stage == UserData::SelectedStage(),
         .HasMoreEndgameReward = HasChest(*race),
         .RewardItems = race->Rewards,
         .PowerRequirement = {DataManagerStatic::GetCarEquippedPower(), CampaignHelper::GetPowerRequire(stage)},
         .HasJustBeenPassed = !stage.IsNonLinear() && matchIndex == justPassed,
         .HasChangeRootState = !stage.IsNonLinear() && isNextToPassed});
    // The player sees the stage being passed before the next one takes its place.
    if (justPassed >= 0) match->IsMatchSelected = match->HasJustBeenPassed;
    if (const auto progress = CampaignHelper::FindProgress(stage)) {
        match->RaceTime = progress->RaceTime;
        match->TotalMissionComplete = progress->TotalMissionComplete;
        match->IsWon = ConfigData::IsStageWon(progress);
        match->NumberTimesPlayed = progress->NumberTimesPlayed;
        match->BestRankScore = progress->BestRankScore;
    }
    return match;
}

}  // namespace menu
