/*
 * Shapes what happens in the game into named events and passes them to FirebaseLogEvent. Arguments
 * mostly go through as they stand; among the exceptions are flags and tutorial steps turned into
 * text, and the ad format, which picks the event instead of being a parameter. Nothing is kept
 * between calls, save that an ad click leaves its name in the shared ValueName state. The keys are
 * part of what is reported, so renaming one changes the data and not just the code.
 */
#include "services/analytics/tracking.h"

#include "engine/core/describe.h"
#include "services/analytics/event_names.h"
#include "services/analytics/value_names.h"

namespace services::ApiFireBase {

DESCRIBE_ENUM(TypeApi, Ads, Daily, Weekly, Car, Accessory);

// The label uses the enumerator's own name, so renaming one changes what is reported. The route
// "shop/buy" with Daily gives "shop/buy/Daily".
std::string GetApi(std::string_view api, TypeApi type) {
    return fmt::format("{}/{}", api, EnumName(type));
}

// Without an ad the route comes back as a copy with no slash added. TypeApi is a scoped enum and
// does not convert to bool by itself, so a type cannot pick this overload by accident.
std::string GetApi(std::string_view api, bool isAds) {
    return isAds ? GetApi(api, TypeApi::Ads) : std::string(api);
}

}  // namespace services::ApiFireBase

namespace services::FirebaseManager {
namespace {

// The result views either the literal, which lasts as long as the program, or the caller's own
// text, so it must not outlive that text. Only an empty name is replaced; one made of blanks is
// sent as it is.
std::string_view ReportedPopupName(std::string_view name) {
    return name.empty() ? "NotDefinedYet" : name;
}

}  // namespace

// The flag goes out as the text "ads" or "no ads" under "source". A gain of 50 with a balance of
// 1200 sends 50 as "value" and 1200 as "current_value"; the two are not checked against each
// other.
void LogIncome(std::string_view currencyName, int currentValue, int value, std::string_view api,
               std::string_view actionId, bool isAds) {
    FirebaseLogEvent("earn_virtual_currency", {{"virtual_currency_name", currencyName},
                                               {"value", value},
                                               {"action", api},
                                               {"action_id", actionId},
                                               {"source", isAds ? "ads" : "no ads"},
                                               {"current_value", currentValue}});
}

// Has no "source", but adds "quantity". The value is sent as given: it is neither multiplied by
// the quantity nor given a minus sign.
void LogOutCome(std::string_view currencyName, int currentValue, int value, int quantity, std::string_view api,
                std::string_view actionId) {
    FirebaseLogEvent("spend_virtual_currency", {{"virtual_currency_name", currencyName},
                                                {"value", value},
                                                {"quantity", quantity},
                                                {"action", api},
                                                {"action_id", actionId},
                                                {"current_value", currentValue}});
}

// Reports under the same event name as LogIncome, but without balance or source. The id's key is
// "actionId" here and "action_id" there, so a query over both has to read both keys.
void FirebaseLogEarnVirtualCurrency(std::string_view currencyName, int value, std::string_view action,
                                    std::string_view actionId) {
    // Leaves before the parameters are built while the service is unavailable. LogIncome makes no
    // such test itself.
    if (!FirebaseAvaiable()) return;
    FirebaseLogEvent(
        "earn_virtual_currency",
        {{"virtual_currency_name", currencyName}, {"value", value}, {"action", action}, {"actionId", actionId}});
}

// Shares its event name with LogOutCome, but has "amount" where that one has "quantity", spells
// the id's key "actionId", and leaves out the balance.
void FirebaseLogSpendVirtualCurrency(std::string_view currencyName, int value, std::string_view action,
                                     std::string_view actionId, int amount) {
    if (!FirebaseAvaiable()) return;
    FirebaseLogEvent("spend_virtual_currency", {{"virtual_currency_name", currencyName},
                                                {"value", value},
                                                {"amount", amount},
                                                {"action", action},
                                                {"actionId", actionId}});
}

// The feature is the parameter's key and not its value: "garage" is sent as garage = 1. Each
// distinct feature therefore makes a key of its own.
void LogTrackingFeatureHeatMap(std::string_view feature) {
    FirebaseLogEvent(EventName::FEATURE_HEATMAP, {{feature, 1}});
}

// The layer goes out under "place", the key that the tuning and customizing events use too.
void LogTrackingUpgradeCarSucceed(std::string_view layerUpgrade, std::string_view carID, int carLevel) {
    FirebaseLogEvent(EventName::UPGRADE_CAR, {{"place", layerUpgrade}, {"car_id", carID}, {"car_level", carLevel}});
}

void LogTrackingTuningCarAction(std::string_view action, std::string_view accessoryId, std::string_view place) {
    FirebaseLogEvent(EventName::TUNING_ACCESSORY,
                     {{"action", action}, {"accessory_id", accessoryId}, {"place", place}});
}

void LogTrackingCustomizeCarAction(std::string_view action, std::string_view place) {
    FirebaseLogEvent(EventName::CUSTOMIZE_CAR, {{"action", action}, {"place", place}});
}

void LogPopUp_OnShowUp(std::string_view popupID, std::string_view popupName) {
    FirebaseLogEvent(EventName::POPUP_SHOW, {{"popup_id", popupID}, {"popup_name", ReportedPopupName(popupName)}});
}

// An empty name is replaced just as on showing, so both events of one popup carry the same name.
// The flag is sent as text.
void LogPopUp_OnClose(std::string_view popupID, std::string_view popupName, bool dontShowAgain) {
    FirebaseLogEvent(EventName::POPUP_CLOSE, {{"popup_id", popupID},
                                              {"popup_name", ReportedPopupName(popupName)},
                                              {"dont_show_again", ToText(dontShowAgain)}});
}

void LogNotifyPopupUserDecision(const String& decision) {
    // The null test comes first, so for a null decision the service's state is not even asked for.
    if (!decision.IsNull() && FirebaseAvaiable()) FirebaseLogEvent(EventName::POP_UP_NOTI, "action", decision);
}

// The session id goes out as "game_start_trigger_id". It is sent again, with the map and stage,
// when the player acts, so a showing and its answer can be matched.
void LogTrackingCombatPowerShowup(std::string_view sessionId, std::string_view mapID, std::string_view stageID,
                                  std::string_view notiType) {
    FirebaseLogEvent(
        EventName::COMBAT_POWER_NOTI_SHOW,
        {{"game_start_trigger_id", sessionId}, {"map_id", mapID}, {"stage_id", stageID}, {"noti_type", notiType}});
}

void LogTrackingPlayerActionOnCombatPowerPopup(std::string_view sessionId, std::string_view mapID,
                                               std::string_view stageID, std::string_view playerAction) {
    FirebaseLogEvent(
        EventName::COMBAT_POWER_NOTI_ACTION,
        {{"game_start_trigger_id", sessionId}, {"map_id", mapID}, {"stage_id", stageID}, {"action", playerAction}});
}

// The map is a number here, while the combat power events send it as text under the same key.
void LogEventWhenCarStart(std::string_view playID, int mapID, std::string_view stageId) {
    FirebaseLogEvent(EventName::INGAME_GO, {{"play_id", playID}, {"map_id", mapID}, {"stage_id", stageId}});
}

// Carries no map or stage; the play id is what ties it to the start event of the same race.
void LogRaceProgressEventFrequently(std::string_view playID, int timePlay, int progress) {
    FirebaseLogEvent(EventName::INGAME_TIMEPLAY, {{"play_id", playID}, {"timeplay", timePlay}, {"progress", progress}});
}

void LogTrackingUserCameraMode(std::string_view userID, int cameraVersion, std::string_view dataVersion) {
    FirebaseLogEvent(EventName::CAMERA,
                     {{"user_id", userID}, {"camera_version", cameraVersion}, {"data_version", dataVersion}});
}

// The number is turned into text, so step 3 is sent as "3". The garage tutorial uses the same two
// keys and differs only in its event.
void LogTrackingGameplayTutorial(int step, std::string_view stepName) {
    FirebaseLogEvent(EventName::TUT_STEP_GAMEPLAY_COMPLETE, {{"tut_step", ToText(step)}, {"tut_step_name", stepName}});
}

void LogTrackingGarageTutorial(int stepNum, std::string_view stepName) {
    FirebaseLogEvent(EventName::TUT_STEP_GARAGE_COMPLETE, {{"tut_step", ToText(stepNum)}, {"tut_step_name", stepName}});
}

void LogTrackingAdsImpressionStatus(std::string_view adType, std::string_view adStatus, std::string_view adEventName,
                                    std::string_view adFormat) {
    FirebaseLogEvent(
        EventName::AD_IMPRESSION_STATUS,
        {{"ad_type", adType}, {"ad_status", adStatus}, {"ad_event_name", adEventName}, {"ad_format", adFormat}});
}

// The format chooses between two events. Whatever is not Reward counts as an interstitial, here
// and in the four functions below, so a third format would need a case in all five.
void LogTrackingAdsAvailable(std::string_view placement, AdsFormat format) {
    FirebaseLogEvent(format == AdsFormat::Reward ? EventName::AD_REWARDED_AVAILABLE : EventName::AD_INTER_AVAILABLE,
                     "placement", placement);
}

void LogTrackingOnTriggerDisplayAds(std::string_view placement, AdsFormat format) {
    FirebaseLogEvent(
        format == AdsFormat::Reward ? EventName::AD_REWARDED_DISPLAY_TRIGGERED : EventName::AD_INTER_DISPLAY_TRIGGERED,
        "placement", placement);
}

void LogTrackingOnAdsDisplayed(std::string_view placement, AdsFormat format) {
    FirebaseLogEvent(format == AdsFormat::Reward ? EventName::AD_REWARDED_DISPLAYED : EventName::AD_INTER_DISPLAYED,
                     "placement", placement);
}

// The placement is the only parameter; the cause of the failure is not part of the event.
void LogTrackingOnFailedToDisplayAds(std::string_view placement, AdsFormat format) {
    FirebaseLogEvent(format == AdsFormat::Reward ? EventName::AD_REWARDED_FAILED : EventName::AD_INTER_FAILED,
                     "placement", placement);
}

void LogTrackingAdsCompleted(std::string_view placement, AdsFormat format) {
    FirebaseLogEvent(format == AdsFormat::Reward ? EventName::AD_REWARDED_COMPLETED : EventName::AD_INTER_COMPLETED,
                     "placement", placement);
}

void AdClickEvent(std::string_view name) {
    // Replaces the name left by the click before. The string makes its own copy, so the caller's
    // text need not last.
    ValueName::Current().ad_event_name_value1 = name;
    FirebaseLogEvent(EventName::ADS_CLICKS, "ad_event_name", name);
    // Both services get the same event name and key, so their clicks can be compared.
    AppsflyerLogEvent(EventName::ADS_CLICKS, {{"ad_event_name", std::string(name)}});
}

// Each key is spelled like its field. The cost value is the one integer; the rest go out as text,
// even those that read like flags or amounts, such as is_first_launch and orig_cost. A field left
// unfilled is still sent, as an empty text or as 0.
void LogConversionData(const ConversionData& data) {
    FirebaseLogEvent(EventName::AF_CONVERSION_DATA, {{"adgroup_id", data.adgroup_id},
                                                     {"is_first_launch", data.is_first_launch},
                                                     {"af_android_url", data.af_android_url},
                                                     {"adset", data.adset},
                                                     {"af_channel", data.af_channel},
                                                     {"campaign_id", data.campaign_id},
                                                     {"media_source", data.media_source},
                                                     {"af_status", data.af_status},
                                                     {"adset_id", data.adset_id},
                                                     {"af_cost_value", data.af_cost_value},
                                                     {"campaign", data.campaign},
                                                     {"http_referrer", data.http_referrer},
                                                     {"af_ad", data.af_ad},
                                                     {"af_ios_url", data.af_ios_url},
                                                     {"deep_link_sub1", data.deep_link_sub1},
                                                     {"deep_link_value", data.deep_link_value},
                                                     {"is_retargeting", data.is_retargeting},
                                                     {"orig_cost", data.orig_cost},
                                                     {"af_cost_currency", data.af_cost_currency},
                                                     {"af_ad_type", data.af_ad_type}});
}

}  // namespace services::FirebaseManager
