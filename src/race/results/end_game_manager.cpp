#include "race/results/end_game_manager.h"

#include <utility>

#include "common/events/static_event_broker.h"
#include "common/loops/time_manager.h"
#include "common/time/time_system.h"
#include "data/config/campaign_queries.h"
#include "data/config/pvp_queries.h"
#include "data/config/race_reward_queries.h"
#include "engine/core/describe.h"
#include "engine/tasks/wait.h"
#include "net/store/account/player_analytics.h"
#include "net/store/economy/won_chests.h"
#include "net/store/player.h"
#include "net/store/progress/race_results.h"
#include "race/results/game_play_achievement_controller.h"
#include "race/results/open_chest_layer_in_game.h"
#include "race/results/race_end_analytics.h"
#include "race/results/race_kind.h"
#include "race/results/race_result_report.h"
#include "race/results/reward_strategies.h"
#include "race/results/scoring.h"
#include "race/session/race_names.h"
#include "race/session/race_scenes.h"
#include "race/session/session_slots.h"
#include "race/vehicle/player.h"
#include "services/ads/admob_manager.h"
#include "services/cache/menu_entry.h"
#include "services/events/loading_events.h"
#include "services/events/screen_events.h"
#include "services/remote/remote_config.h"
#include "services/user/load_scene_data.h"
#include "ui/popups/no_internet.h"

namespace race {

DESCRIBE(EndGameManager, FIELD(_achievementController), FIELD(_raceDistance), FIELD(_onCompleteInitData));

namespace {

constexpr int FramesBeforeResults = 5;
/// The race's start has put an undecided entry into the history.
constexpr const char* ReplaceLastEntry = "true";

const char* OutcomeName(bool win) {
    return win ? "Win" : "Lost";
}

Task<> SendOutcomeToHistory(bool win) {
    return DataManagerStatic::UpdateRaceHistory(RaceNames::GetCampainLevelTrackingName(), OutcomeName(win),
                                                ReplaceLastEntry);
}

String TipForTheWayBack() {
    if (RaceKind::IsPvP()) return ConfigData::GetTipPvP();

    const bool isAfterTutorial = MenuEntry::Current().IsReturningFromFirstTutorial;
    const int map = isAfterTutorial ? 0 : GameStatic::Stage().Map;
    const auto tip = ConfigData::GetRaceLevelTip(map, isAfterTutorial ? 0 : GameStatic::Stage().Level);
    return tip.IsNullOrEmpty() ? ConfigData::GetMapTipsConfig(map) : tip;
}

}  // namespace

void EndGameManager::WhenCreated() {
    auto& broker = Broker();
    broker.OnPlayerFinish += Bind(this, &EndGameManager::KeepRankedRace);
    broker.OnFinishRace += Bind(this, &EndGameManager::FinishRace);
    broker.OnWatchAdsEndGame += Bind(this, &EndGameManager::WatchAdsEndGame);
    broker.OnReturnMainMenu += Bind(this, &EndGameManager::ReturnMainMenu);
    broker.HasChest += Bind(this, &EndGameManager::HasChest);
    broker.UpRank += Bind(this, &EndGameManager::UpRank);
    broker.OpenChestInGame += Bind(this, [this](Action<> callBack) { OpenChestInGame(std::move(callBack)); });
    broker.OpenUpRankLayer += Bind(this, &EndGameManager::OpenUpRankLayer);
    broker.OnFinishRaceLocalPvP += Bind(this, [] { RaceEndAnalytics::LogEndgamePvPLocalFirebaseEvent(); });
    AdsAddListener();
}

Task<> EndGameManager::KeepRankedRace() {
    if (!RaceKind::IsRanked()) co_return;
    const auto results = co_await _achievementController->GetAllParticipantResultsPvP();
    if (_finishedTheRace) co_return;
    _report = New<RaceResultReport>(EndGameManagerSharedProperties::FindPlayer(results), _raceDistance->Value());
    _report->KeepForNextStart();
}

Task<> EndGameManager::FinishRace() {
    if (std::exchange(_finishedTheRace, true)) co_return;
    bool win = false;
    try {
        co_await TakeResults();
        _report->SendResultRequestToServer();  // First of all, since the game may end in any frame.
        win = _playerResult->Qualified;
        if (RecordOutcomeOnce(win)) {
            RaceEndAnalytics::LogEndgameFirebaseEvent(
                EndGameManagerSharedProperties::FindPlayerRaceStandingItemData(_raceStandingDatas), win, _playerStar);
        }
        co_await WorkOutRewards();
    } catch (...) {
        Log::Exception("Working out the race's results");
    }
    SendOutcomeToHistory(win);
    co_await PublishResults();
}

Task<> EndGameManager::PublishResults() {
    DestructionToken().ThrowIfCancelled();
    UpdateEndGameUiData();
    co_await WaitFrames(FramesBeforeResults, DestructionToken());
    _onCompleteInitData.Raise();
    Broker().OnInitDataEndGameComplete.Raise();
}

Task<> EndGameManager::TakeResults() {
    using namespace EndGameManagerSharedProperties;
    if (!RaceKind::IsPvP() && GameStatic::Network() != GameMode::PvE) throw RangeError("Network: Invalid game mode");

    const auto results = co_await (RaceKind::IsPvP() ? _achievementController->GetAllParticipantResultsPvP()
                                                     : _achievementController->GetAllParticipantResults());
    _raceStandingDatas = InitRaceStandingData(results);
    _playerResult = FindPlayer(results);
    _report = New<RaceResultReport>(_playerResult, _raceDistance->Value());
    if (!RaceKind::IsPvP()) {
        _playerStar = ConfigData::GetStarByPoint(GameStatic::Stage().Map, GameStatic::Stage().Level,
                                                 FindPlayerRaceStandingItemData(_raceStandingDatas).Score,
                                                 GameStatic::LapCount());
    }
}

Task<> EndGameManager::WorkOutRewards() {
    using namespace EndGameManagerSharedProperties;
    const auto row = FindPlayerRaceStandingItemData(_raceStandingDatas);
    _achivementDatas = InitAchivementPlayerData(_playerResult->AchivementResults);
    const auto strategy = GetRewardEndGameStrategy(row);
    co_await strategy->Proccess();
    _rewardEndGameStategy = strategy;
}

Shared<RewardEndGameStategy> EndGameManager::GetRewardEndGameStrategy(const RaceStandingItemData& player) {
    const int place = Rules::PlaceThatCounts(player.RankNumber(), player.Qualified);
    if (RaceKind::IsPvP()) return New<Reward_ChestPvP>(player.Qualified, place);

    const bool isByMap = FirebaseManager::GetRemoteConfigIntValue(RemoteKey::EndGameChestProgress, true) == 1;
    if (isByMap && !RaceKind::IsNonLinear())
        return New<Reward_ChestByMap>(player.Qualified, place, player.Score, GameStatic::LapCount());
    return New<Reward_ChestByLevel>(player.Qualified, place, player.Score, GameStatic::LapCount());
}

bool EndGameManager::RecordOutcomeOnce(bool win) {
    if (std::exchange(gameEndEventLogged, true) || RaceKind::IsPvP()) return false;

    DataManagerStatic::UpdateRaceHistoryLocal(RaceNames::GetCampainLevelTrackingName(), OutcomeName(win),
                                              ReplaceLastEntry);
    DataManagerStatic::UpdateUserProperties_HighestStageWon();
    DataManagerStatic::UpdateUserProperties_HighestStageFinished();
    return true;
}

void EndGameManager::UpdateEndGameUiData() const {
    auto& shown = EndGameUiData::Current();
    shown = {.AchivementDatas = _achivementDatas,
             .RaceStandingItemDatas = _raceStandingDatas,
             .RewardItemEndGameDatas = nullptr,
             .ListPointStar = ConfigData::GetListPointStar(GameStatic::Stage().Map, GameStatic::Stage().Level,
                                                           GameStatic::LapCount())};
    if (!_rewardEndGameStategy) return;
    shown.RewardItemEndGameDatas = _rewardEndGameStategy->RewardItemsEndGameData;
    shown.EndGameUiType = _rewardEndGameStategy->UiType();
}

bool EndGameManager::HasChest() const {
    return _rewardEndGameStategy && _rewardEndGameStategy->HaveChest();
}

bool EndGameManager::UpRank() const {
    return _report && _report->rankTypeConverter;
}

Task<> EndGameManager::OpenChestInGame(Action<> callBack) {
    constexpr float LongestWait = 5;
    const auto isKnown = [this] { return !HasChest() || !_rewardEndGameStategy->IsOpeningChest(); };
    const bool isOpen = co_await WaitUntil(isKnown, DestructionToken()).OrAfterReal(LongestWait);
    if (!isOpen) _rewardEndGameStategy->LeaveChestToMenu();
    if (!isOpen || !HasChest() || !EventManager::OpenChestInGame) co_return callBack();
    const auto chest = std::exchange(_rewardEndGameStategy->ChestItem, nullptr);
    EventManager::OpenChestInGame(chest, _rewardEndGameStategy->ChestRewardData, callBack);
}

void EndGameManager::OpenUpRankLayer(Action<> callBack) const {
    if (!UpRank() || !EventManager::OpenUpRankLayer) return callBack();
    EventManager::OpenUpRankLayer(_report->rankTypeConverter, callBack);
}

void EndGameManager::AdsAddListener() {
    const auto ads = AdmobManager::Instance();
    if (!ads) return;
    ads->OnVideoLoaded += Bind(this, [] { RaceEndAnalytics::LogAdStatus("reward_available"); });
    ads->OnVideoFailedToLoad += Bind(this, [] { RaceEndAnalytics::LogAdStatus("reward_fail"); });
    ads->OnVideoRewarded +=
        Bind(this, [this] { TimeManager::ExecuteOnMainThread(Bind(this, &EndGameManager::OnVideoRewarded)); });
}

void EndGameManager::WatchAdsEndGame(Action<float> onWatchAdsSuccess) {
    _onWatchAdsSuccess = std::move(onWatchAdsSuccess);
    if (NoInternetHelper::CheckNoInternetInMacth()) return;

    const auto ads = AdmobManager::Instance();
    ads->rewardedVideoType = RewardedVideoType::x2Reward;
    RaceEndAnalytics::LogAdStatus("reward_opt_in");
    if (ads->RewardVideoIsLoaded()) {
        ads->ShowRewardVideo(RewardedVideoType::x2Reward);
    } else {
        ads->RequestRewardedVideo();
        Broker().OnShowPopupNoAdsAvailable.Raise({}, {});
    }
}

void EndGameManager::OnVideoRewarded() {
    if (AdmobManager::Instance()->rewardedVideoType != RewardedVideoType::x2Reward) return;
    // Taking the callback makes one request pay once.
    const auto showBonus = std::exchange(_onWatchAdsSuccess, {});
    if (!showBonus || !_report) return;

    _report->SendWatchAdsRequestToServer();
    showBonus(ConfigData::GetBonusConfficient()->AdsBonus);
}

void EndGameManager::ReturnMainMenu() {
    if (!Player::Ins()->IsInTutorial && RecordOutcomeOnce(false) && !_finishedTheRace) {
        RaceEndAnalytics::FirebaseTrack_ReturnMainMenu();
        SendOutcomeToHistory(false);
    }
    const bool hasLeftTheOthers = _report && !std::exchange(_finishedTheRace, true);
    if (hasLeftTheOthers) {
        _report->SendResultRequestToServer();
        DataManagerStatic::AskForExpectedChests();  // There are no results to open the race's chest.
    }
    if (HasChest()) _rewardEndGameStategy->LeaveChestToMenu();  // The results were left before it.
    DataManagerStatic::UpdateLocalUserData();
    EventManager::LoadNewScene.CallIfSet(
        New<LoadSceneData>({.SceneName = RaceScenes::Menu, .Tip = TipForTheWayBack(), .UnLoadMainMenu = false}));
    Broker().OnLevelRaceEnd.Raise();
    if (RaceKind::IsPvP()) SessionSlots::Current().LeaveVoiceChannel();
    TimeSystem::Reset();
}

}  // namespace race
