// Race reports and the campaign.

#include <cmath>

#include "data/config/campaign_queries.h"
#include "data/records/campaign/campaign_config.h"
#include "data/records/campaign/campaign_progress.h"
#include "data/records/combat/combat_info.h"
#include "data/records/race/race_level.h"
#include "data/records/values/list_elements.h"
#include "data/rules/player/feature_unlocks.h"
#include "data/rules/player/quests.h"
#include "data/rules/race/campaign_results.h"
#include "data/rules/race/race_rewards.h"
#include "standin/routes/routes.h"

namespace standin {
namespace {

constexpr int StarsOfARace = 3;

/// Only for clients that give their calls no id. The time stamp is part of what is compared, so that two races that
/// went alike both count.
bool IsFirstArrival(Call& call, std::string_view kind, const UpdateRaceResultRequest& report) {
    if (!call.Http.RequestId.empty()) return true;
    const auto bytes = ProtobufSerializer::Serialize(New<UpdateRaceResultRequest>(report));
    return call.Store.AddReceipt(call.Caller->Id(), BytesOf(std::string(kind) + TextOf(bytes)));
}

void RequirePossibleRace(const UpdateRaceResultRequest& report) {
    const auto& race = *report.RaceInfo;
    const auto mode = static_cast<CampaignModeType>(report.CampaignModePlay);
    const bool isNormal = mode == CampaignModeType::Normal;
    const int levels =
        isNormal ? ConfigData::GetMaxMatchOnMap(race.MapIndex) : static_cast<int>(DifficultType::Hard) + 1;
    Require((isNormal || mode == CampaignModeType::NonLinear) && race.MapIndex >= 0 &&
                race.MapIndex < ConfigData::GetTotalMap(mode) && race.LevelIndex >= 0 && race.LevelIndex < levels,
            ReturnCode::NotFound);

    const auto isMeasure = [](float value) { return std::isfinite(value) && value >= 0; };
    Require(race.RaceResultValue >= 0 && isMeasure(race.RaceTime) && isMeasure(race.RaceDistance),
            ReturnCode::InvalidArguments);
}

UpdateRaceResultResponse ReportRace(Call& call, const UpdateRaceResultRequest& report) {
    auto& account = *call.Caller;
    auto& player = *account.Player;
    RequirePossibleRace(report);
    if (!IsFirstArrival(call, "race", report)) return {player.IsUpLevel};

    auto& race = *report.RaceInfo;
    race.RaceResultValue = Rules::PlaceThatCounts(race.RaceResultValue, report.Qualified);
    const auto outcome = Rules::OutcomeOf(player, report);
    const auto rewards = Rules::RaceRewards(player, outcome);
    account.Grant(rewards);
    account.RaceAdBonus = Rules::RaceAdBonus(rewards);

    Rules::RecordCampaignRace(player, race, report.CampaignModePlay, Rules::StarsOf(report), report.Qualified);
    Rules::RefreshUnlockStatus(account.Player);
    for (const auto& action : Rules::QuestActionsOf(race, outcome.Mode)) Rules::AdvanceQuests(*account.Quests, action);

    ++player.TotalRaceFinished;
    if (race.RaceResultValue == 1) ++account.Profile->FirstPlaceCount;
    if (const auto car = Rules::FindEquippedCar(player)) ++account.Profile->FavoriteCars.GetOrAdd(car->InstanceID);
    return {player.IsUpLevel};
}

void ClaimRaceAdBonus(Call& call, const UpdateRaceResultRequest& report) {
    if (!IsFirstArrival(call, "ad", report)) return;
    call.Caller->Grant(std::exchange(call.Caller->RaceAdBonus, nullptr));
    call.Caller->CountForQuests(QuestKeyType::WatchAdsReward);
}

Shared<Bytes> UpdateRaceHistory(Call& call) {
    auto& history = call.Caller->Player->RaceHistory;
    if (call.Query("updatedLastRaceResult") != "false" && !history.IsEmpty()) history.RemoveAt(history.Count() - 1);
    history.Add({call.Query("raceLevelName"), call.Query("result")});
    return Wire(history);
}

GetRaceResultResponse GetRaceResult(Account& account, const GetRaceResultRequest& request) {
    const auto maps = account.Player->CampaignProcess;
    const auto matches = maps.HasIndex(request.MapIndex) ? maps[request.MapIndex]->MatchProcessData : nullptr;
    return {matches.HasIndex(request.LevelIndex) ? matches[request.LevelIndex]->NumberTimesPlayed : 0};
}

void ClaimCampaignReward(Account& account, const ClaimCampaignRewardRequestData& request) {
    Require(account.Player->CampaignProcess.HasIndex(request.CampaignId), ReturnCode::NotEnoughCondition);
    const auto map = account.Player->CampaignProcess[request.CampaignId];
    const auto races = Found(ConfigData::GetMapConfig(request.CampaignId))->RaceConfig;
    const int stars = map->MatchProcessData.Sum(&MatchProcessData::TotalMissionComplete);
    Require(stars >= StarsOfARace * races->RaceLevels.Count(), ReturnCode::NotEnoughCondition);
    Require(!std::exchange(map->IsClaimedReward, true), ReturnCode::AlreadyClaimRewards);
    account.Grant(races->Rewards);
}

}  // namespace

Routes RaceRoutes() {
    return {
        On(ApiList::BUpdateRaceResult, ReportRace),
        On(ApiList::UpdateRaceResult, ReportRace),
        On(ApiList::BAdsRewardEndGame, ClaimRaceAdBonus),
        On(ApiList::AdsRewardEndGame, ClaimRaceAdBonus),
        On(ApiList::UpdateRaceHistory, UpdateRaceHistory),
        On(ApiList::GetRaceResult, GetRaceResult),
        On(ApiList::ClaimCampaignReward, ClaimCampaignReward),
    };
}

}  // namespace standin
