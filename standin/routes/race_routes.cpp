// Race reports and the campaign.

#include "data/config/campaign_queries.h"
#include "data/records/campaign/campaign_config.h"
#include "data/records/campaign/campaign_progress.h"
#include "data/records/combat/combat_info.h"
#include "data/records/race/race_level.h"
#include "data/records/values/list_elements.h"
#include "data/rules/player/feature_unlocks.h"
#include "data/rules/race/finished_race.h"
#include "data/rules/race/race_limits.h"
#include "data/rules/race/race_rewards.h"
#include "standin/routes/routes.h"

namespace standin {
namespace {

constexpr int StarsOfARace = 3;
constexpr int MostRacesInHistory = 1000;

/// Only for clients that give their calls no id. The time stamp is part of what is compared, so that two races that
/// went alike both count.
bool IsFirstArrival(Call& call, std::string_view kind, const UpdateRaceResultRequest& report) {
    if (!call.Http.RequestId.empty()) return true;
    const auto bytes = ProtobufSerializer::Serialize(New<UpdateRaceResultRequest>(report));
    return call.Store.AddReceipt(call.Caller->Id(), BytesOf(std::string(kind) + TextOf(bytes)));
}

void RequirePossibleRace(const PlayerData& player, const UpdateRaceResultRequest& report) {
    const auto& race = *report.RaceInfo;
    const auto mode = static_cast<CampaignModeType>(report.CampaignModePlay);
    const bool isNormal = mode == CampaignModeType::Normal;
    Require(isNormal || mode == CampaignModeType::NonLinear, ReturnCode::NotFound);
    Require(race.MapIndex >= 0 && race.MapIndex < ConfigData::GetTotalMap(mode), ReturnCode::NotFound);
    const int levels =
        isNormal ? ConfigData::GetMaxMatchOnMap(race.MapIndex) : static_cast<int>(DifficultType::Hard) + 1;
    Require(race.LevelIndex >= 0 && race.LevelIndex < levels, ReturnCode::NotFound);

    Require(Rules::IsWithinReach(player, mode, race.MapIndex, race.LevelIndex), ReturnCode::NotEnoughCondition);
    Require(Rules::IsPossibleResult(report), ReturnCode::InvalidArguments);
}

UpdateRaceResultResponse ReportRace(Call& call, const UpdateRaceResultRequest& report) {
    auto& account = *call.Caller;
    auto& player = *account.Player;
    RequirePossibleRace(player, report);
    if (!IsFirstArrival(call, "race", report)) return {player.IsUpLevel};

    const auto finished = Rules::FinishRace(player, account.Profile, report);
    account.Grant(finished.Rewards);
    account.RaceAdBonus = Rules::RaceAdBonus(finished.Rewards);
    account.RaceAdTime = report.RaceInfo->RaceTime;
    if (std::exchange(account.IsRaceAdAhead, false)) account.Grant(std::exchange(account.RaceAdBonus, nullptr));
    account.SettleRaceChests(finished.Chests);
    Rules::RefreshUnlockStatus(account.Player);
    for (const auto& action : finished.QuestActions) Rules::AdvanceQuests(*account.Quests, action);
    return {player.IsUpLevel};
}

void ClaimRaceAdBonus(Call& call, const UpdateRaceResultRequest& report) {
    if (!IsFirstArrival(call, "ad", report)) return;
    auto& account = *call.Caller;
    // A record that an earlier version has written has the bonus alone.
    const bool isTimeKnown = account.RaceAdTime != 0 || account.RaceAdBonus.IsEmpty();
    // A device that the server has failed for a while may send this before the race's report.
    account.IsRaceAdAhead = isTimeKnown && Found(report.RaceInfo)->RaceTime != account.RaceAdTime;
    if (!account.IsRaceAdAhead) account.Grant(std::exchange(account.RaceAdBonus, nullptr));
    account.CountForQuests(QuestKeyType::WatchAdsReward);
}

Shared<Bytes> UpdateRaceHistory(Call& call) {
    const StringPair race{call.Query("raceLevelName"), call.Query("result")};
    RequireShort(race.Key, MostNameBytes);
    RequireShort(race.Value, MostNameBytes);

    auto& history = call.Caller->Player->RaceHistory;
    if (!call.IsFirst()) return Wire(history);
    if (call.Query("updatedLastRaceResult") != "false" && !history.IsEmpty()) history.RemoveAt(history.Count() - 1);
    if (history.Count() >= MostRacesInHistory) history.RemoveAt(0);
    history.Add(race);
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
        On(ApiList::UpdateRaceHistory, UpdateRaceHistory, Access::Player, ReplyForm::Fresh),
        On(ApiList::GetRaceResult, GetRaceResult),
        On(ApiList::ClaimCampaignReward, ClaimCampaignReward),
    };
}

}  // namespace standin
