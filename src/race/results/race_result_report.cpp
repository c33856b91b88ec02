#include "race/results/race_result_report.h"

#include "data/config/rank_queries.h"
#include "data/records/campaign/campaign_progress.h"
#include "data/rules/race/ranked_results.h"
#include "net/store/economy/rewards.h"
#include "net/store/operation.h"
#include "net/store/progress/race_results.h"
#include "net/store/progress/rank.h"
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
#include "services/user/user_data.h"

namespace race {

namespace {

List<Shared<ItemUsedInGame>> ItemsUsedBy(const PersonalResult& player) {
    auto items = List<Shared<ItemUsedInGame>>::New();
    const auto add = [&](Ability::Identity item, int count) {
        const int id = EndGameManagerSharedProperties::GetAbilityIdByIdentity(item);
        if (id != 0) items.Add(New<ItemUsedInGame>({id, count}));
    };
    for (const auto& [item, count] : player.UseItemSuccessCount) add(item, count);
    if (const auto car = Player::CurrentCar(); car && car->ActionTracker)
        add(Ability::Identity::Nitro, car->ActionTracker->TryGetRecorder<NitroRecorder>()->UseItemCount());
    return items;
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

Task<> RaceResultReport::SendResultRequestToServer() {
    if (!_player) {
        Log::Error("player result is null!!!!!!!!!!!!!");
        Log::Error("Race info null!");
        return {};
    }
    Log::Info("SendResultRequestToServer_{}", _isPvP ? "PvP" : "PvE");
    return _isPvP ? SendResultRequestToServer_PvP() : SendResultRequestToServer_PvE();
}

Task<> RaceResultReport::SendWatchAdsRequestToServer() {
    if (!_requestEndGame) {
        Log::Error("request data end game is null!!!!!!!!!!!!!!");
        co_return;
    }
    // What the server has yet to hear of counts too: it grants the same then.
    if (!IsSuccess(co_await DataManagerStatic::FinishedWatchAdsEndGame(_requestEndGame))) co_return;

    const auto bonus = SumByCurrency(Rules::RaceAdBonus(EarnedRewards()));
    MenuEntry::Current().Rewards.AddRange(bonus);
    DataManagerStatic::AddItemProcess(bonus, false, "api/account/AdsRewardEndGame", _stageId, true);
}

Task<> RaceResultReport::SendResultRequestToServer_PvE() {
    const bool isNonLinear = _campaignMode == CampaignModeType::NonLinear;
    UpdateProfile();
    _requestEndGame = New<UpdateRaceResultRequest>({.RaceInfo = _race,
                                                    .DifficultyType = isNonLinear ? _race->LevelIndex : 0,
                                                    .CampaignModePlay = static_cast<int>(_campaignMode),
                                                    .Qualified = _player->Qualified});
    if (!IsSuccess(co_await DataManagerStatic::UpdateRaceResult(_requestEndGame))) co_return;

    CacheRewards();
    DataManagerStatic::AddItemProcess(
        EarnedRewards(), false, isNonLinear ? "api/account/UpdateRaceResult/Nonlinear" : "api/account/UpdateRaceResult",
        _stageId);
}

Task<> RaceResultReport::SendResultRequestToServer_PvP() {
    if (!_isRanked) {
        RaceEndAnalytics::LogEndgamePvPFirebaseEvent(0);
        co_return;
    }
    UpdateProfile();
    const int place = _player->FinishPosition;
    const auto request =
        New<UpdateRaceResultRequestPvP>({.Qualified = _player->Qualified, .RaceInfo = _race, .FinishPosition = place});

    const int oldScore = DataManagerStatic::PlayerRankScore();
    const int newScore =
        Rules::RankScoreAfter(oldScore, place, EndGameManagerSharedProperties::CaculateTotalScore(*_player));
    MenuEntry::Current().RankScoreBefore = oldScore;
    RaceEndAnalytics::LogEndgamePvPFirebaseEvent(newScore - oldScore);

    const auto newRank = ConfigData::GetRankTypeConverterByScore(newScore);
    if (ConfigData::GetRankTypeConverterByScore(oldScore)->RankScore < newRank->RankScore) rankTypeConverter = newRank;

    if (!IsSuccess(co_await DataManagerStatic::UpdateRaceResultPvP(request))) co_return;

    CacheRewards();
    DataManagerStatic::UpdateRankWinStreak(place == 1);
    DataManagerStatic::UpdateRankScore(newScore);
    DataManagerStatic::UpdateBestRankScore(newScore);
    DataManagerStatic::UnlockFrameByRank(ConfigData::GetRankIdByScore(newScore));
    DataManagerStatic::AddItemProcess(EarnedRewards(), false, "api/account/UpdateRaceResultPvP", _stageId);
}

Shared<RaceInfo> RaceResultReport::GetRaceInfo(float metresDriven) const {
    using namespace EndGameManagerSharedProperties;
    constexpr float MetresPerKilometre = 1000;

    const auto& achievements = _player->AchivementResults;
    const auto items = ItemsUsedBy(*_player);
    return New<RaceInfo>({
        .MapIndex = GameStatic::Stage().Map,
        .LevelIndex = GameStatic::Stage().Level,
        .RaceResultValue = Rules::PlaceThatCounts(_player->FinishPosition, _player->Qualified),
        .RaceTime = _player->Time,
        .RaceDistance = metresDriven / MetresPerKilometre,
        .ItemsUsedInGame = items,
        .DriftValue = GetAchievementResultByID(VehicleAction::Drifted, achievements),
        .KnockDownEnemyWithItem = GetItemUseSuccessfully(items),
        .CarCrashCount = Math::TruncateToInt(GetAchievementResultByID(VehicleAction::Collision, achievements)),
        .KnockDownNonStopCount = GetTotalAchievement(achievements),
        .PerfectRefSuccess = GameplayMonitor::Current().PerfectRevCount > 0,
        .AchivementResults = achievements,
        .HasWonLevel = UserData::HasWonCurrentLevel(),
        .NumberOfLaps = GameStatic::LapCount(),
    });
}

void RaceResultReport::UpdateProfile() const {
    try {
        QuorUtils::PlayerRank() = _race->RaceResultValue;
        DataManagerStatic::HandleUpdateRaceResultSuccessLocal(!_isPvP);
    } catch (const std::exception& error) {
        Log::Write(LogLevel::Warning, error.what());
    }
}

List<Shared<RewardItem>> RaceResultReport::EarnedRewards() const {
    if (!Rewards) return nullptr;
    return Rewards->RewardItems.Where([](const auto& line) { return line->Quantity > 0; });
}

void RaceResultReport::CacheRewards() const {
    auto& shown = MenuEntry::Current().Rewards;
    shown.AddRange(EarnedRewards());
    if (Rewards) shown.AddRange(Rewards->RewardItemsByChest);
}

}  // namespace race
