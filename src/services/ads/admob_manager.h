#pragma once

#include "common/components/singleton.h"
#include "services/ads/ad_placements.h"
#include "services/ads/ad_service.h"

namespace data {
struct LogAdRequestData;
}

namespace services {

/// What the player's store does when an ad has paid. It fills these slots.
struct AdCounters {
    static AdCounters& Current();

    Action<bool> FirebaseTrackingAdCounter;  ///< True for an interstitial.
    Action<Shared<LogAdRequestData>> UpdateAdsCounter;
};

/// The game's door to advertising. It keeps a rewarded ad and two interstitials loaded, shows them and reports on them.
///
/// A screen listens to the video events while it is shown. On a tap it calls `OnRewardedAdClickedEvent_Manually`, then
/// `ShowRewardVideo` if `RewardVideoIsLoaded` and otherwise `RequestRewardedVideo`; it pays in `OnVideoRewarded`.
class AdmobManager : public MonoSingleton<AdmobManager> {
public:
    DESCRIBED(AdmobManager);

    /// Whether consent has been settled and the service asked to start.
    bool GetMaxInit() const { return isMaxInit; }

    // Rewarded ads. While the player has free-ad credits, one is always loaded and pays without being shown.

    bool RewardVideoIsLoaded() const;
    /// Unless one is ready: loads, and raises `OnVideoRequest`.
    void RequestRewardedVideo();
    void LoadRewardedAd();
    /// Requests one when none is ready.
    void ShowRewardVideo(RewardedVideoType type);
    void ShowBattleRewardVideo(RewardedVideoType type) { ShowRewardVideo(type); }
    /// The same, whatever the credits.
    void ShowRewardAd(RewardedVideoType type);
    /// Shows a ready one, with no placement.
    void ShowRewardedAd();

    // Interstitials; the "end game" one is for leaving a race. Showing one that is not ready does nothing.

    bool InterstitialIsLoaded() const;
    bool EndGameInterstitialIsLoaded() const;
    /// Unless one is ready: loads, and raises `OnInterstitialRequest`.
    void RequestInterstitial();
    void RequestEndGameInterstitial();
    void LoadInterstitial();
    void LoadEndGameInterstitial();
    void ShowInterstitial(InterstitialType type);
    void ShowEndGameInterstitial(InterstitialType type);
    /// Shows an interstitial that names no placement.
    void PShowInterstitial();
    /// In a while, keeps requesting an interstitial until one is ready.
    void Prewarm();

    // Reports. Each carries the placement that was recorded last.

    void OnRewardedAdClickedEvent_Manually() const;
    void OnInterstitialAdTriggerEvent_Manually() const;
    void SendFirebaseAndAppsFlyer_AdsEvent(std::string_view adsEventName, bool isInterAds) const;
    void OnFireBaseAdRewardEvent(std::string_view eventName) const;
    void OnFireBaseAdInterstitialEvent(std::string_view eventName) const;
    void OnAppsflyerAdRewardEvent(std::string_view eventName) const;
    void OnAppsflyerAdInterstitialEvent(std::string_view eventName) const;

    Event<> OnVideoRequest;
    Event<> OnVideoLoaded;
    Event<> OnVideoFailedToLoad;    ///< It could not be displayed. A failed load is retried in silence.
    Event<double> OnVideoRewarded;  ///< With the ad's revenue.
    Event<> OnVideoClosed;          ///< Paid or not; after `OnVideoRewarded`.

    Event<> OnInterstitialRequest;
    Event<> OnInterstitialLoaded;
    Event<> OnInterstitialFailedToLoad;
    Event<> OnInterstitialOpened;
    Event<> OnInterstitialShowFailed;
    Event<> OnInterstitialClosed;

    // The placements of the last requests.
    InterstitialType interstitialType{};
    RewardedVideoType rewardedVideoType{};

private:
    void WhenStarted() override { StartRoutine(StartService()); }
    Routine StartService();
    void ListenToRewarded(IAdService::Callbacks& callbacks);
    void ListenToInterstitials(IAdService::Callbacks& callbacks);
    void PayReward(double revenue);
    Routine LoadLater(AdUnit unit, float seconds);
    Routine KeepRequestingInterstitial();

    void ReportSoon(std::string_view eventName, bool isInterstitial);
    void ReportPaidSoon(bool isInterstitial);
    static void TrackAdRevenue(const AdInfo& ad);

    bool isMaxInit = false;
    int rewardedRetryAttempt = 0;  ///< Failed loads in a row.
    int interstitialRetryAttempt = 0;
};

}  // namespace services
