#pragma once

#include <string>
#include <string_view>

#include "engine/core/string.h"
#include "services/analytics/analytics.h"

namespace services {

enum class AdsFormat { Reward, Interstitial };

/// The action labels of the currency events.
namespace ApiFireBase {

enum class TypeApi { Ads, Daily, Weekly, Car, Accessory };
DESCRIBED_ENUM(TypeApi);

/// The route, a slash and the type's name.
std::string GetApi(std::string_view api, TypeApi type);
/// The route, with "/Ads" when an ad paid.
std::string GetApi(std::string_view api, bool isAds);

}  // namespace ApiFireBase

/// What the attribution service knows of an install.
struct ConversionData {
    std::string adgroup_id{}, is_first_launch{}, af_android_url{}, adset{}, af_channel{}, campaign_id{}, media_source{},
        af_status{}, adset_id{};
    int af_cost_value{};
    std::string campaign{}, http_referrer{}, af_ad{}, af_ios_url{}, deep_link_sub1{}, deep_link_value{},
        is_retargeting{}, orig_cost{}, af_cost_currency{}, af_ad_type{};
};

/// The events that recur. Those of chests are in chest_tracking.h.
namespace FirebaseManager {

// Currency. `currentValue` is the balance, and `value` the change.

void LogIncome(std::string_view currencyName, int currentValue, int value, std::string_view api,
               std::string_view actionId, bool isAds);
void LogOutCome(std::string_view currencyName, int currentValue, int value, int quantity, std::string_view api,
                std::string_view actionId);
void FirebaseLogEarnVirtualCurrency(std::string_view currencyName, int value, std::string_view action,
                                    std::string_view actionId);
void FirebaseLogSpendVirtualCurrency(std::string_view currencyName, int value, std::string_view action,
                                     std::string_view actionId, int amount);

// The garage.

void LogTrackingFeatureHeatMap(std::string_view feature);
void LogTrackingUpgradeCarSucceed(std::string_view layerUpgrade, std::string_view carID, int carLevel);
void LogTrackingTuningCarAction(std::string_view action, std::string_view accessoryId, std::string_view place);
void LogTrackingCustomizeCarAction(std::string_view action, std::string_view place);

// Popups. One without a name is reported as "NotDefinedYet".

void LogPopUp_OnShowUp(std::string_view popupID, std::string_view popupName);
void LogPopUp_OnClose(std::string_view popupID, std::string_view popupName, bool dontShowAgain);
/// Nothing for a null decision, or while the service is unavailable.
void LogNotifyPopupUserDecision(const String& decision);
void LogTrackingCombatPowerShowup(std::string_view sessionId, std::string_view mapID, std::string_view stageID,
                                  std::string_view notiType);
void LogTrackingPlayerActionOnCombatPowerPopup(std::string_view sessionId, std::string_view mapID,
                                               std::string_view stageID, std::string_view playerAction);

// Races and tutorials.

void LogEventWhenCarStart(std::string_view playID, int mapID, std::string_view stageId);
void LogRaceProgressEventFrequently(std::string_view playID, int timePlay, int progress);
void LogTrackingUserCameraMode(std::string_view userID, int cameraVersion, std::string_view dataVersion);
void LogTrackingGameplayTutorial(int step, std::string_view stepName);
void LogTrackingGarageTutorial(int stepNum, std::string_view stepName);

// Ads and attribution.

void LogTrackingAdsImpressionStatus(std::string_view adType, std::string_view adStatus, std::string_view adEventName,
                                    std::string_view adFormat);
void LogTrackingAdsAvailable(std::string_view placement, AdsFormat format);
void LogTrackingOnTriggerDisplayAds(std::string_view placement, AdsFormat format);
void LogTrackingOnAdsDisplayed(std::string_view placement, AdsFormat format);
void LogTrackingOnFailedToDisplayAds(std::string_view placement, AdsFormat format);
void LogTrackingAdsCompleted(std::string_view placement, AdsFormat format);
/// Goes to the attribution service too, and is remembered as `ad_event_name_value1`.
void AdClickEvent(std::string_view name);
void LogConversionData(const ConversionData& data);

}  // namespace FirebaseManager
}  // namespace services
