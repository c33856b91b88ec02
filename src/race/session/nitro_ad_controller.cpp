#include "race/session/nitro_ad_controller.h"

#include "common/events/static_event_broker.h"
#include "common/loops/time_manager.h"
#include "common/time/delays.h"
#include "common/time/time_system.h"
#include "data/config/config_store.h"
#include "data/config/race_tuning_queries.h"
#include "data/records/race/nitro_item.h"
#include "engine/core/describe.h"
#include "race/audio/audio_manager.h"
#include "race/session/game_manager_blackboard.h"
#include "race/tracking/gameplay_monitor.h"
#include "race/tracking/vehicle_action_tracker.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/driving/control_attachments.h"
#include "race/vehicle/nitro/nitro_tank_attachment.h"
#include "race/vehicle/player.h"
#include "services/ads/admob_manager.h"
#include "services/race/game_static.h"
#include "ui/popups/no_internet.h"

namespace race {

DESCRIBE(NitroAdController, METHOD(Init));

void NitroAdController::Init() {
    if (GameStatic::Network() == GameMode::PvP) return;

    _nitroAds = ConfigData::GetNitroAdsByStage(GameStatic::Stage().Map, GameStatic::Stage().Level);
    _playerCar = Player::CurrentCar();
    _leaderBoardController = GameManagerBlackboard::GetLeaderBoard();
}

int NitroAdController::GetProgress() const {
    return _playerCar->ActionTracker->PlayerPathCompletedPercents();
}

void NitroAdController::WhenCreated() {
    Broker().OnClickNitroAds += Bind(this, &NitroAdController::HandlerClickWatchAds);
    AdsRegister();
}

void NitroAdController::AdsRegister() {
    const auto ads = AdmobManager::Instance();
    if (!ads) return;

    ads->OnVideoFailedToLoad += Bind(this, &NitroAdController::VideoFailedToLoadHander);
    ads->OnVideoRewarded += Bind(this, &NitroAdController::VideoRewardedHandler);
    ads->OnVideoClosed += Bind(this, &NitroAdController::VideoClosedHander);
}

void NitroAdController::EachFrame() {
    constexpr float NearlyEmpty = 5;
    if (!_nitroAds || _hasOpenNitroAds || _isWatchedAds || ConfigData::NoInternet()) return;
    if (_playerCar->NitroTankAmount() > NearlyEmpty) return;

    const int progress = GetProgress();
    if (std::exchange(_currentProgress, progress) == progress) return;
    if (static_cast<float>(progress) < _nitroAds->Progress) return;
    if (_leaderBoardController->RankOf(_playerCar) >= _nitroAds->Position) OpenOffer();
}

void NitroAdController::OpenOffer() {
    constexpr float OfferSeconds = 5;
    _hasOpenNitroAds = true;
    Broker().OnOpenNitroAds.Raise();
    Helper::Delay(this, OfferSeconds, [] { Broker().OnCloseNitroAds.Raise(); });
}

void NitroAdController::HandlerClickWatchAds() {
    OnNitroAdsPause();
    if (NoInternetHelper::CheckNoInternetInMacth({}, {}, Bind(this, &NitroAdController::OnNitroAdsResume))) return;

    const auto ads = AdmobManager::Instance();
    ads->rewardedVideoType = RewardedVideoType::NitroAds;
    if (ads->RewardVideoIsLoaded()) return ads->ShowRewardVideo(RewardedVideoType::NitroAds);
    ads->RequestRewardedVideo();
    VideoFailedToLoadHander();
}

void NitroAdController::OnNitroAdsPause() {
    SetRaceSoundsActive(false);
    Broker().OnNitroAdsPause.Raise(&TimeSystem::Pause);
}

void NitroAdController::OnNitroAdsResume() {
    SetRaceSoundsActive(true);
    Broker().OnNitroAdsResume.Raise(_isWatchedAds, &TimeSystem::Resume);
}

void NitroAdController::VideoRewardedHandler() {
    if (!IsNitroAd()) return;

    // The advert closes before the queued work runs, and must not resume the race as unwatched.
    _isWatchedAds = true;
    TimeManager::ExecuteOnMainThread(Bind(this, &NitroAdController::GrantNitro));
}

void NitroAdController::VideoFailedToLoadHander() {
    if (IsNitroAd()) Broker().OnShowPopupNoAdsAvailable.Raise({}, Bind(this, &NitroAdController::OnNitroAdsResume));
}

void NitroAdController::VideoClosedHander() {
    if (IsNitroAd() && !_isWatchedAds) OnNitroAdsResume();
}

void NitroAdController::GrantNitro() {
    GameplayMonitor::Current().HasWatchedNitroAd = true;
    OnNitroAdsResume();
    _playerCar->NitroTank->AddFullNitro(false);
    _playerCar->FindAttachment<BaseControlAttachment>()->UseNitro();
}

bool NitroAdController::IsNitroAd() {
    return AdmobManager::Instance()->rewardedVideoType == RewardedVideoType::NitroAds;
}

}  // namespace race
