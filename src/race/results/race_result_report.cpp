#include "race/results/race_result_report.h"

#include "data/config/rank_queries.h"
#include "data/records/campaign/campaign_progress.h"
#include "data/rules/race/race_rewards.h"
#include "net/store/economy/rewards.h"
#include "net/store/progress/race_results.h"
#include "net/store/progress/rank.h"
#include "race/items/vehicle_ability.h"
#include "race/results/race_end_analytics.h"
#include "race/results/race_kind.h"
#include "race/results/scoring.h"
#include "race/session/race_names.h"
#include "race/tracking/gameplay_monitor.h"
#include "race/tracking/vehicle_action.h"
#include "race/tracking/vehicle_action_tracker.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"
#include "services/cache/menu_entry.h"

namespace race {

namespace {

/// By the server's ids.
List<Shared<ItemUsedInGame>> ListItems(const Dictionary<Ability::Identity, int>& counts) {
    auto items = List<Shared<ItemUsedInGame>>::New();
    for (const auto& [item, count] : counts) {
        const int id = EndGameManagerSharedProperties::GetAbilityIdByIdentity(item);
        if (id != 0) items.Add(New<ItemUsedInGame>({id, count}));
    }
    return items;
}

/// The missions count every use, whether or not it has hit somebody.
List<Shared<ItemUsedInGame>> ItemsUsedByPlayer() {
    const auto car = Player::CurrentCar();
    auto uses = Dictionary<Ability::Identity, int>::New();
    if (car && car->CarAbilityControl) uses = car->CarAbilityControl->Uses.Copy();
    if (car && car->ActionTracker)
        uses.Set(Ability::Identity::Nitro, car->ActionTracker->TryGetRecorder<NitroRecorder>()->UseItemCount());
    return ListItems(uses);
}

/// One line for gold and one for cash, where there is any.
List<Shared<RewardItem>> SumByCurrency(const List<Shared<RewardItem>>& lines) {
    List<Shared<RewardItem>> sums;
    for (const auto currency : {CurrencyId::Gold, CurrencyId::Cash}) {
        const int id = static_cast<int>(currency);
        const int sum = lines.Sum([&](const auto& line) { return line->ItemId == id ? line->Quantity : 0; });
        if (sum > 0) sums.Add(RewardItem::Granted(RewardType::Currency, id, sum));
    }
    return sums;
}

}  // namespace

RaceResultReport::RaceResultReport(Shared<PersonalResult> player, float metresDriven)
    : _player(std::move(player)),
      _isPvP(RaceKind::IsPvP()),
      _isRanked(RaceKind::IsRanked()),
      _campaignMode(GameStatic::Stage().Mode),
      _stageId(fmt::format("{}{}", _isPvP ? "PvP_" : fmt::format("{}-", GameStatic::Stage().Map + 1),
                           RaceNames::StageId())) {
    if (_player) _race = GetRaceInfo(std::max(metresDriven, 0.0f));  // The grid lies behind the line.
}

void RaceResultReport::KeepForNextStart() const {
    if (_player) DataManagerStatic::KeepRaceResultPvP(RankedRequest());
}

void RaceResultReport::SendResultRequestToServer() {
    if (!_player) {
        Log::Error("player result is null!!!!!!!!!!!!!");
        Log::Error("Race info null!");
        return;
    }
    Log::Info("SendResultRequestToServer_{}", _isPvP ? "PvP" : "PvE");
    _isPvP ? SendResultRequestToServer_PvP() : SendResultRequestToServer_PvE();
}

Task<> RaceResultReport::SendWatchAdsRequestToServer() {
    if (!_requestEndGame) {
        Log::Error("request data end game is null!!!!!!!!!!!!!!");
        co_return;
    }
    co_await _answer;  // The server doubles the last race that it knows of.
    // What it has yet to hear of counts too: it grants the same then.
    if (!IsSuccess(co_await DataManagerStatic::FinishedWatchAdsEndGame(_requestEndGame))) co_return;

    const auto bonus = SumByCurrency(Rules::RaceAdBonus(_rewards));
    MenuEntry::Current().Rewards.AddRange(bonus);
    DataManagerStatic::AddItemProcess(bonus, false, "api/account/AdsRewardEndGame", _stageId, true);
}

void RaceResultReport::SendResultRequestToServer_PvE() {
    const bool isNonLinear = _campaignMode == CampaignModeType::NonLinear;
    _requestEndGame = New<UpdateRaceResultRequest>({.RaceInfo = _race,
                                                    .DifficultyType = isNonLinear ? _race->LevelIndex : 0,
                                                    .CampaignModePlay = static_cast<int>(_campaignMode),
                                                    .Qualified = _player->Qualified});
    _answer = DataManagerStatic::UpdateRaceResult(_requestEndGame, _stageId);
    TakeRewards();
}

void RaceResultReport::SendResultRequestToServer_PvP() {
    if (!_isRanked) return RaceEndAnalytics::LogEndgamePvPFirebaseEvent(0);

    const int oldScore = DataManagerStatic::PlayerRankScore();
    DataManagerStatic::UpdateRaceResultPvP(RankedRequest(), _stageId);
    TakeRewards();

    const int newScore = DataManagerStatic::PlayerRankScore();
    MenuEntry::Current().RankScoreBefore = oldScore;
    RaceEndAnalytics::LogEndgamePvPFirebaseEvent(newScore - oldScore);
    const auto newRank = ConfigData::GetRankTypeConverterByScore(newScore);
    if (ConfigData::GetRankTypeConverterByScore(oldScore)->RankScore < newRank->RankScore) rankTypeConverter = newRank;
}

Shared<UpdateRaceResultRequestPvP> RaceResultReport::RankedRequest() const {
    return New<UpdateRaceResultRequestPvP>(
        {.Qualified = _player->Qualified, .RaceInfo = _race, .FinishPosition = _player->FinishPosition});
}

void RaceResultReport::TakeRewards() {
    _rewards = DataManagerStatic::LastRaceRewards();
    MenuEntry::Current().Rewards.AddRange(_rewards);  // They fly to the menu's counters.
}

Shared<RaceInfo> RaceResultReport::GetRaceInfo(float metresDriven) const {
    using namespace EndGameManagerSharedProperties;
    constexpr float MetresPerKilometre = 1000;

    const auto& achievements = _player->AchivementResults;
    return New<RaceInfo>({
        .MapIndex = GameStatic::Stage().Map,
        .LevelIndex = GameStatic::Stage().Level,
        .RaceResultValue = Rules::PlaceThatCounts(_player->FinishPosition, _player->Qualified),
        .RaceTime = _player->Time,
        .RaceDistance = metresDriven / MetresPerKilometre,
        .ItemsUsedInGame = ItemsUsedByPlayer(),
        .DriftValue = GetAchievementResultByID(VehicleAction::Drifted, achievements),
        .KnockDownEnemyWithItem = GetItemUseSuccessfully(ListItems(_player->UseItemSuccessCount)),
        .CarCrashCount = Math::TruncateToInt(GetAchievementResultByID(VehicleAction::Collision, achievements)),
        .KnockDownNonStopCount = GetTotalAchievement(achievements),
        .PerfectRefSuccess = GameplayMonitor::Current().PerfectRevCount > 0,
        .AchivementResults = achievements,
        .HasWonLevel = _player->Qualified,
        .NumberOfLaps = GameStatic::LapCount(),
        .HasWatchedNitroAd = GameplayMonitor::Current().HasWatchedNitroAd,
    });
}

}  // namespace race
