/*
 * Writes analytics to a file on the device instead of sending them to a service. Most calls turn
 * their arguments into a list of named values and pass it to AppendAnalyticsLine, which adds one
 * line of JSON; the kind tells events, properties, ad revenue and loads apart. A load is the one
 * thing kept in memory: it waits under its handle from start to stop, and only the stop writes a
 * line.
 */
#include "services/analytics/local_analytics.h"

#include "engine/core/date_time.h"
#include "engine/json/json.h"
#include "engine/platform/files.h"
#include "engine/platform/platform.h"
#include "engine/text/format.h"

namespace services {
namespace {

// In bytes: 8 << 20 is 8,388,608.
constexpr std::int64_t FullAnalyticsFile = 8 << 20;

void AppendAnalyticsLine(std::string_view kind, std::string_view name, Json::Members values = {}) {
    const auto file = Platform::PersistentFolder() / AnalyticsFileName;
    // The size is tested before the new line is added, so a file can pass the limit by its last
    // line and is moved at the next call. Existence comes first, as a missing file has no size to
    // read.
    if (Files::Exists(file) && Files::Size(file) > FullAnalyticsFile) Files::Move(file, file.string() + ".old");

    const Json line = Json::Members{{"time", ToText(DateTime::UtcNow(), "yyyy-MM-dd HH:mm:ss")},
                                    {"kind", kind},
                                    {"name", name},
                                    {"values", std::move(values)}};
    Files::Append(file, line.ToString() + '\n');
}

Json::Members AsMembers(const AttributionValues& values) {
    Json::Members members;
    for (const auto& [name, value] : values) members.emplace_back(name, value);
    return members;
}

}  // namespace

void LocalAnalytics::EnableCrashReports(std::string_view userId) {
    AppendAnalyticsLine("start", "crash_reports", {{"user_id", userId}});
}

void LocalAnalytics::EnableCollection(std::string_view userId) {
    AppendAnalyticsLine("start", "collection", {{"user_id", userId}});
}

// The topic is taken by value so that the coroutine owns it, even if the caller's string is gone
// by the time the body runs.
Task<> LocalAnalytics::StartMessaging(std::string topic) {
    AppendAnalyticsLine("start", "messaging", {{"topic", topic}});
    co_return;
}

void LocalAnalytics::SetUserProperty(std::string_view name, std::string_view value) {
    AppendAnalyticsLine("property", name, {{"value", value}});
}

void LocalAnalytics::LogEvent(std::string_view name, const AnalyticsParameters& parameters) {
    Json::Members values;
    for (const auto& parameter : parameters) {
        // The visitor passes on whichever type the parameter holds, so a number is not turned into
        // text here.
        std::visit([&](const auto& value) { values.emplace_back(parameter.Name, value); }, parameter.Value);
    }
    AppendAnalyticsLine("event", name, std::move(values));
}

void LocalAttribution::Start(std::string_view /*devKey*/, std::string_view /*appId*/, bool /*isDebug*/,
                             Action<std::string> onConversionData) {
    const auto file = Platform::PersistentFolder() / "conversion_data.json";
    // The callback runs before Start returns, and not at all when there is no file.
    if (Files::Exists(file)) onConversionData(Files::ReadText(file));
}

void LocalAttribution::SendEvent(std::string_view name, const AttributionValues& values) {
    AppendAnalyticsLine("attribution", name, AsMembers(values));
}

void LocalAttribution::LogAdRevenue(const AdRevenue& revenue) {
    auto values = AsMembers(revenue.AdditionalValues);
    // Appended after the additional values without looking for the same name among them.
    values.emplace_back("mediation", revenue.MediationNetwork);
    values.emplace_back("currency", revenue.Currency);
    values.emplace_back("revenue", revenue.Revenue);
    AppendAnalyticsLine("ad_revenue", revenue.MonetizationNetwork, std::move(values));
}

void LocalAttribution::SetUninstallToken(std::string_view token) {
    AppendAnalyticsLine("start", "uninstall_measurement", {{"has_token", !token.empty()}});
}

IPerformanceService::Handle LocalPerformance::StartLoadingEvent(int scene) {
    // Handles count up from 1, so loads that overlap keep separate entries.
    _loads.Add(++_lastHandle, {scene, DateTime::UtcNow()});
    return _lastHandle;
}

void LocalPerformance::StopLoadingEvent(Handle handle) {
    const auto load = _loads.TryGet(handle);
    // A handle that is unknown or already stopped writes nothing.
    if (!load) return;
    _loads.Remove(handle);
    AppendAnalyticsLine("performance", "load",
                        {{"scene", load->Scene}, {"seconds", (DateTime::UtcNow() - load->Began).TotalSeconds()}});
}

}  // namespace services
