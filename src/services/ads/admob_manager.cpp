/*
 * Turns the events of the ad service into the game's own events and reports, and keeps ads coming
 * by loading again after each close or failure. StartService runs first: it settles consent,
 * initializes the service, attaches the listeners and asks for the first rewarded ad. Loading and
 * showing both go through LoadUnit and ShowUnit, which check readiness first. The last placement
 * and the two retry counters are the state that the handlers and the public methods share.
 */
#include "services/ads/admob_manager.h"

#include "common/loops/time_manager.h"
#include "data/device/config.h"
#include "engine/core/describe.h"
#include "engine/tasks/wait.h"
#include "services/analytics/event_names.h"
#include "services/settings/deployment.h"

namespace services {
namespace {

constexpr float FirstRewardedLoadSeconds = 7;
constexpr int MostRetryDoublings = 6;
constexpr float PrewarmDelaySeconds = 10;
constexpr int PrewarmAttempts = 10;

AdUnit RewardedUnit() {
    return {AdsFormat::Reward, Deployment::Get("RewardedAdUnitId")};
}

AdUnit InterstitialUnit() {
    return {AdsFormat::Interstitial, Deployment::Get("InterstitialAdUnitId")};
}

AdUnit EndGameUnit() {
    return {AdsFormat::Interstitial, Deployment::Get("EndGameInterstitialAdUnitId")};
}

bool IsUnitReady(const AdUnit& unit) {
    return IAdService::Current()->IsReady(unit);
}

/// Begins to load a unit. False when it is ready already.
bool LoadUnit(const AdUnit& unit) {
    if (IsUnitReady(unit)) return false;

    IAdService::Current()->Load(unit);
    // True means only that a load was asked for. How it went is told later by OnLoaded or
    // OnLoadFailed.
    return true;
}

/// Shows a unit. False when it is not ready.
bool ShowUnit(const AdUnit& unit, std::string placement) {
    if (!IsUnitReady(unit)) return false;

    IAdService::Current()->Show(unit, std::move(placement));
    return true;
}

// The wait doubles with each failure in a row: the first gives 2 seconds, the third 8, and from
// the sixth on it stays at 64. The cap also keeps the shift within the range of an int.
float RetrySeconds(int failures) {
    return static_cast<float>(1 << std::min(failures, MostRetryDoublings));
}

bool HasFreeAd() {
    return Config::Current().FreeAdRemain >= 1;
}

}  // namespace

DESCRIBE(AdmobManager);

Routine AdmobManager::StartService() {
    const auto service = IAdService::Current();
    // Both steps are awaited, so the service is not initialized until the player has dealt with
    // the form.
    if (co_await service->NeedsConsentForm()) co_await service->ShowConsentForm();

    // Set before the wait below, so GetMaxInit can be true while no unit can be ready yet.
    isMaxInit = true;
    co_await service->Initialize(Deployment::Get("AdSdkKey"));
    ListenToInterstitials(service->Interstitial);
    ListenToRewarded(service->Rewarded);
    // Only the rewarded unit gets a first load here. An interstitial waits for a request, or for
    // Prewarm.
    co_await LoadLater(RewardedUnit(), FirstRewardedLoadSeconds);
}

void AdmobManager::ListenToRewarded(IAdService::Callbacks& callbacks) {
    using namespace FirebaseManager::EventName;
    callbacks.OnLoaded += Bind(this, [this] {
        OnVideoLoaded.Raise();
        // A success starts the back-off over, so the next failure waits 2 seconds again.
        rewardedRetryAttempt = 0;
        ReportSoon(AD_REWARDED_AVAILABLE, false);
    });
    callbacks.OnLoadFailed +=
        Bind(this, [this] { StartRoutine(LoadLater(RewardedUnit(), RetrySeconds(++rewardedRetryAttempt))); });
    callbacks.OnDisplayed += Bind(this, [this] { ReportSoon(AD_REWARDED_DISPLAYED, false); });
    callbacks.OnDisplayFailed += Bind(this, [this] {
        LoadRewardedAd();
        OnVideoFailedToLoad.Raise();
        ReportSoon(AD_REWARDED_FAILED, false);
    });
    callbacks.OnClosed += Bind(this, [this] {
        LoadRewardedAd();
        TimeManager::ExecuteOnMainThread(Bind(this, [this] { OnVideoClosed.Raise(); }));
    });
    // A watched ad and a free one both end in PayReward, so listeners get the same event for
    // either.
    callbacks.OnRewardReceived += Bind(this, [this](const AdInfo& ad) { PayReward(ad.Revenue); });
    callbacks.OnRevenuePaid += &TrackAdRevenue;
}

// The events carry no unit, so these handlers and the one retry counter serve both interstitials.
void AdmobManager::ListenToInterstitials(IAdService::Callbacks& callbacks) {
    using namespace FirebaseManager::EventName;
    callbacks.OnLoaded += Bind(this, [this] {
        OnInterstitialLoaded.Raise();
        interstitialRetryAttempt = 0;
        ReportSoon(AD_INTER_AVAILABLE, true);
    });
    // Only the normal unit is reloaded by itself; the other is loaded on request.
    callbacks.OnLoadFailed += Bind(this, [this] {
        StartRoutine(LoadLater(InterstitialUnit(), RetrySeconds(++interstitialRetryAttempt)));
        OnInterstitialFailedToLoad.Raise();
    });
    callbacks.OnDisplayed += Bind(this, [this] {
        TimeManager::ExecuteOnMainThread(Bind(this, [this] { OnInterstitialOpened.Raise(); }));
        ReportSoon(AD_INTER_DISPLAYED, true);
    });
    callbacks.OnDisplayFailed += Bind(this, [this] {
        LoadInterstitial();
        OnInterstitialShowFailed.Raise();
        ReportSoon(AD_INTER_FAILED, true);
    });
    callbacks.OnClosed += Bind(this, [this] {
        LoadInterstitial();
        OnInterstitialClosed.Raise();
    });
    callbacks.OnRevenuePaid += Bind(this, [this](const AdInfo& ad) {
        TrackAdRevenue(ad);
        ReportPaidSoon(true);
    });
}

Routine AdmobManager::LoadLater(AdUnit unit, float seconds) {
    co_await WaitSeconds(seconds);
    // Readiness is checked after the wait, so nothing is loaded if another call has filled the
    // unit meanwhile.
    LoadUnit(unit);
}

bool AdmobManager::RewardVideoIsLoaded() const {
    // A free-ad credit counts as a loaded ad, because ShowRewardVideo then pays without the
    // service.
    return HasFreeAd() || IsUnitReady(RewardedUnit());
}

void AdmobManager::RequestRewardedVideo() {
    if (LoadUnit(RewardedUnit())) OnVideoRequest.Raise();
}

void AdmobManager::LoadRewardedAd() {
    LoadUnit(RewardedUnit());
}

void AdmobManager::ShowRewardVideo(RewardedVideoType type) {
    if (!HasFreeAd()) return ShowRewardAd(type);

    // Recorded before paying, since listeners and reports may read the placement of this request.
    rewardedVideoType = type;
    PayReward(0);
}

void AdmobManager::ShowRewardAd(RewardedVideoType type) {
    rewardedVideoType = type;
    // When nothing is ready this only starts a load; the ad is not shown by itself once it
    // arrives, so the player has to ask again.
    if (!ShowUnit(RewardedUnit(), EnumName(type))) RequestRewardedVideo();
}

void AdmobManager::ShowRewardedAd() {
    ShowUnit(RewardedUnit(), "");
}

void AdmobManager::PayReward(double revenue) {
    // Listeners are told of the reward before the paid report is asked for.
    OnVideoRewarded.Raise(revenue);
    ReportPaidSoon(false);
}

bool AdmobManager::InterstitialIsLoaded() const {
    return IsUnitReady(InterstitialUnit());
}

bool AdmobManager::EndGameInterstitialIsLoaded() const {
    return IsUnitReady(EndGameUnit());
}

void AdmobManager::RequestInterstitial() {
    if (LoadUnit(InterstitialUnit())) OnInterstitialRequest.Raise();
}

void AdmobManager::RequestEndGameInterstitial() {
    if (LoadUnit(EndGameUnit())) OnInterstitialRequest.Raise();
}

void AdmobManager::LoadInterstitial() {
    LoadUnit(InterstitialUnit());
}

void AdmobManager::LoadEndGameInterstitial() {
    LoadUnit(EndGameUnit());
}

void AdmobManager::ShowInterstitial(InterstitialType type) {
    // The type is stored even if no ad is ready, so it names the last request and not the last ad
    // shown.
    interstitialType = type;
    ShowUnit(InterstitialUnit(), EnumName(type));
}

void AdmobManager::ShowEndGameInterstitial(InterstitialType type) {
    interstitialType = type;
    ShowUnit(EndGameUnit(), EnumName(type));
}

void AdmobManager::PShowInterstitial() {
    ShowUnit(InterstitialUnit(), "");
}

void AdmobManager::Prewarm() {
    StartRoutine(KeepRequestingInterstitial());
}

// Waits 10 seconds, then tries up to 10 times, a second apart, so it gives up after about 20. Each
// try made while no unit is ready raises OnInterstitialRequest, even if an earlier load is still
// under way.
Routine AdmobManager::KeepRequestingInterstitial() {
    co_await WaitSeconds(PrewarmDelaySeconds);
    for (int attempt = 0; attempt < PrewarmAttempts && !InterstitialIsLoaded(); ++attempt) {
        RequestInterstitial();
        co_await WaitSeconds(1);
    }
}

}  // namespace services
