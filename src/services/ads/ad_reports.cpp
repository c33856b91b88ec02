/*
 * Reports ad triggers, statuses, completions and revenue to the analytics services. Most reports
 * read the placement from the manager's `rewardedVideoType` or `interstitialType` at the moment of
 * sending, while revenue carries the placement of the ad itself. The methods ending in `Soon`
 * queue their work for the main thread through `TimeManager`; the others report within the call.
 */
#include "common/loops/time_manager.h"
#include "data/records/telemetry/reports.h"
#include "engine/core/global.h"
#include "services/ads/admob_manager.h"
#include "services/analytics/analytics_services.h"
#include "services/analytics/event_names.h"
#include "services/analytics/value_names.h"
#include "services/settings/deployment.h"

namespace services {

// Callers share this one instance, so a count made through the reference is seen by the others.
AdCounters& AdCounters::Current() {
    return Global<AdCounters>();
}

// The flag chooses which of the two placement members is read. It has to match the event name, or
// the report carries the placement of the other kind of ad.
void AdmobManager::SendFirebaseAndAppsFlyer_AdsEvent(std::string_view adsEventName, bool isInterAds) const {
    const auto placement = isInterAds ? EnumName(interstitialType) : EnumName(rewardedVideoType);
    FirebaseManager::FirebaseLogEvent(adsEventName, "placement", placement);
    FirebaseManager::AppsflyerLogEvent(adsEventName, {{"placement", placement}});
}

void AdmobManager::OnRewardedAdClickedEvent_Manually() const {
    SendFirebaseAndAppsFlyer_AdsEvent(FirebaseManager::EventName::AD_REWARDED_DISPLAY_TRIGGERED, false);
}

void AdmobManager::OnInterstitialAdTriggerEvent_Manually() const {
    SendFirebaseAndAppsFlyer_AdsEvent(FirebaseManager::EventName::AD_INTER_DISPLAY_TRIGGERED, true);
}

// The caller's name becomes the `ad_status` value and not the name of the event: "failed" is sent
// as `AD_IMPRESSION_STATUS` with the status "failed".
void AdmobManager::OnFireBaseAdRewardEvent(std::string_view eventName) const {
    const auto& clicked = FirebaseManager::ValueName::Current().ad_event_name_value1;
    FirebaseManager::FirebaseLogEvent(FirebaseManager::EventName::AD_IMPRESSION_STATUS,
                                      {{"ad_type", "reward"},
                                       {"ad_event_name", clicked},
                                       {"ad_status", eventName},
                                       {"placement", EnumName(rewardedVideoType)}});
}

void AdmobManager::OnFireBaseAdInterstitialEvent(std::string_view eventName) const {
    // Interstitials take the second of the two configured names, and rewarded ads the first.
    const auto& clicked = FirebaseManager::ValueName::Current().ad_event_name_value2;
    FirebaseManager::FirebaseLogEvent(FirebaseManager::EventName::AD_IMPRESSION_STATUS,
                                      {{"ad_type", "inter"},
                                       {"ad_event_name", clicked},
                                       {"ad_status", eventName},
                                       {"placement", EnumName(interstitialType)}});
}

// Here the caller's name is the event itself, unlike in the Firebase report of the same reward.
void AdmobManager::OnAppsflyerAdRewardEvent(std::string_view eventName) const {
    const auto& clicked = FirebaseManager::ValueName::Current().ad_event_name_value1;
    FirebaseManager::AppsflyerLogEvent(eventName,
                                       {{"ad_event_name", clicked}, {"placement", EnumName(rewardedVideoType)}});
}

// Carries the placement alone, without the `ad_event_name` that the reward report adds.
void AdmobManager::OnAppsflyerAdInterstitialEvent(std::string_view eventName) const {
    FirebaseManager::AppsflyerLogEvent(eventName, {{"placement", EnumName(interstitialType)}});
}

void AdmobManager::ReportSoon(std::string_view eventName, bool isInterstitial) {
    // The name is copied into a string because the view's text may be gone by the time the task
    // runs. The placement is not copied: it is read when the task runs, so a type changed in
    // between shows up in the report.
    TimeManager::ExecuteOnMainThread(Bind(this, [this, name = std::string(eventName), isInterstitial] {
        SendFirebaseAndAppsFlyer_AdsEvent(name, isInterstitial);
    }));
}

void AdmobManager::ReportPaidSoon(bool isInterstitial) {
    ReportSoon(isInterstitial ? FirebaseManager::EventName::AD_INTER_COMPLETED
                              : FirebaseManager::EventName::AD_REWARDED_COMPLETED,
               isInterstitial);
    // Needs no binding to the manager, since it works on the global counters alone. An
    // interstitial is logged as `adType` 1 and a rewarded ad as 0.
    TimeManager::ExecuteOnMainThread([isInterstitial] {
        AdCounters::Current().FirebaseTrackingAdCounter(isInterstitial);
        AdCounters::Current().UpdateAdsCounter(
            New<LogAdRequestData>({.isClick = false, .data = {{"none", 0}}, .adType = isInterstitial ? 1 : 0}));
    });
}

void AdmobManager::TrackAdRevenue(const AdInfo& ad) {
    const auto platform = Deployment::Get("AdPlatformName");
    // Each format other than `Reward` is reported as an interstitial, so a further format would
    // need its own case here.
    const std::string format = ad.Unit.Format == AdsFormat::Reward ? "Reward" : "Interstitial";
    FirebaseManager::FirebaseLogEvent(FirebaseManager::EventName::AD_IMPRESSION, {{"ad_platform", platform},
                                                                                  {"ad_source", ad.NetworkName},
                                                                                  {"ad_format", format},
                                                                                  {"ad_unit_name", ad.Unit.Id},
                                                                                  {"currency", "USD"},
                                                                                  {"value", ad.Revenue},
                                                                                  {"precision", ad.RevenuePrecision},
                                                                                  {"placement", ad.Placement}});

    // The key `placement` holds the format here, but the ad's placement in the event above. A
    // rewarded ad placed at "EndGame" has "Reward" under `placement` and "EndGame" under
    // `adRevenuePlacement`.
    const AttributionValues values{{"adRevenueUnit", ad.Unit.Id},
                                   {"adRevenuePlacement", ad.Placement},
                                   {"precision", ad.RevenuePrecision},
                                   {"placement", format}};
    // The Firebase event has been sent by now, so a failure here does not cost it. The lambda
    // borrows the locals by reference and must therefore run before this method returns.
    Guarded("Reporting ad revenue", [&] {
        AnalyticsServices::Current().Attribution->LogAdRevenue(
            {"monetizationNetworkEx", platform, "USD", ad.Revenue, values});
    });
}

}  // namespace services
