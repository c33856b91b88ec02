/*
 * Receives the install's attribution data as JSON and passes it on to analytics and to the
 * interstitial settings. AppsFlyerManager registers a callback when it starts; the callback parses
 * the text, sets user properties, hands over the campaign's name and logs the result. Analytics
 * and the remote configuration may be ready before or after the data arrives, so both hand-overs
 * have a place where it can wait.
 */
#include "services/root/attribution.h"

#include <cstdlib>

#include "engine/core/describe.h"
#include "engine/json/json.h"
#include "engine/text/strings.h"
#include "services/analytics/analytics.h"
#include "services/analytics/analytics_services.h"
#include "services/analytics/tracking.h"
#include "services/remote/remote_config.h"
#include "services/settings/deployment.h"

namespace services {
namespace {

ConversionData ReadConversionData(const Json& json) {
    const auto text = [&](std::string_view key) -> std::string {
        // Numbers and booleans become their JSON text, so a campaign_id of 123 reads as "123", and
        // null becomes empty.
        const auto& value = json[key];
        if (value.IsNull()) return "";
        return value.IsText() ? value.AsText() : value.ToString();
    };
    const auto cost = text("af_cost_value");
    // A missing cost gives -1, which keeps it apart from a cost of 0. The conversion stops at the
    // first character that does not belong to a whole number, so "12.75" becomes 12.
    return {.adgroup_id = text("adgroup_id"),
            .is_first_launch = text("is_first_launch"),
            .af_android_url = text("af_android_url"),
            .adset = text("adset"),
            .af_channel = text("af_channel"),
            .campaign_id = text("campaign_id"),
            .media_source = text("media_source"),
            .af_status = text("af_status"),
            .adset_id = text("adset_id"),
            .af_cost_value = cost.empty() ? -1 : static_cast<int>(std::strtol(cost.c_str(), nullptr, 10)),
            .campaign = text("campaign"),
            .http_referrer = text("http_referrer"),
            .af_ad = text("af_ad"),
            .af_ios_url = text("af_ios_url"),
            .deep_link_sub1 = text("deep_link_sub1"),
            .deep_link_value = text("deep_link_value"),
            .is_retargeting = text("is_retargeting"),
            .orig_cost = text("orig_cost"),
            .af_cost_currency = text("af_cost_currency"),
            .af_ad_type = text("af_ad_type")};
}

/// The property that says how the media source brought the player; empty when the data does not tell.
std::string MediaSourceRole(const ConversionData& install) {
    // The flags are compared as lowercase text, so a JSON true and the text "True" count alike. A
    // first launch decides alone; a later one needs is_retargeting as well, and gives no role when
    // that is empty.
    const auto isFirst = Strings::ToLower(install.is_first_launch);
    const auto isRetargeted = Strings::ToLower(install.is_retargeting);
    if (isFirst == "true") return "first_media_source";
    if (isFirst == "false" && isRetargeted == "true") return "retarget_media_source";
    if (isFirst == "false" && isRetargeted == "false") return "other_media_source";
    return "";
}

void SetInstallProperties(const ConversionData& install) {
    AttributionValues properties{{"media_source", install.media_source}};
    const auto role = MediaSourceRole(install);
    if (!role.empty() && !install.media_source.empty()) properties.Add(role, install.media_source);
    // Too early for user properties: media_source and its role wait in the start state until
    // StartModules sets them.
    if (!FirebaseManager::FirebaseAvaiable()) return FirebaseManager::SetConversionDataDictionary(properties);

    properties.Add("af_channel", install.af_channel);
    properties.Add("campaign", install.campaign);
    for (const auto& [name, value] : properties) FirebaseManager::SetUserProperty(name, value);
}

}  // namespace

DESCRIBE(AppsFlyerManager, FIELD(isDebug));

void AppsFlyerManager::WhenStarted() {
    AnalyticsServices::Current().Attribution->Start(Deployment::Get("AttributionDevKey"),
                                                    Deployment::Get("AttributionAppId"), isDebug,
                                                    Bind(this, &AppsFlyerManager::OnConversionDataSuccess));
}

void AppsFlyerManager::OnConversionDataSuccess(const std::string& conversionData) {
    Json json;
    try {
        json = Json::Parse(conversionData);
    } catch (const FormatError&) {
        return;
    }
    // Valid JSON of another kind, such as an array or a bare number, has no members to read.
    if (!json.IsObject()) return;

    const auto install = ReadConversionData(json);
    SetInstallProperties(install);
    if (auto& remote = FirebaseManager::Remote(); remote.StartAdInterLevelRemoteConfig) {
        remote.StartAdInterLevelRemoteConfig->SetGameConfig(install.campaign);
    } else {
        // There is no record to configure yet, so the name waits for ParseActivatedRecords, which
        // passes it to SetGameConfig.
        remote.appsflyerCampaign = install.campaign;
    }
    FirebaseManager::LogConversionData(install);
}

}  // namespace services
