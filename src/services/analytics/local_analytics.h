#pragma once

#include "engine/core/date_time.h"
#include "services/analytics/analytics_services.h"

namespace services {

/// Where the stand-ins append their JSON lines, in the data folder. Each line has a "time", a "kind", a "name" and
/// "values". A full file is renamed to end in ".old", in place of the last such file.
inline constexpr std::string_view AnalyticsFileName = "analytics.jsonl";

/// Always available. Nothing leaves the device, and no push message ever comes.
class LocalAnalytics : public IAnalyticsService {
public:
    Task<DependencyStatus> CheckAndFixDependencies() override { co_return DependencyStatus::Available; }
    void EnableCrashReports(std::string_view userId) override;
    void EnableCollection(std::string_view userId) override;
    Task<> StartMessaging(std::string topic) override;
    void SetUserProperty(std::string_view name, std::string_view value) override;
    void LogEvent(std::string_view name, const AnalyticsParameters& parameters) override;
};

class LocalAttribution : public IAttributionService {
public:
    /// The conversion data is the file "conversion_data.json" in the data folder, if there is one.
    void Start(std::string_view devKey, std::string_view appId, bool isDebug,
               Action<std::string> onConversionData) override;
    void SendEvent(std::string_view name, const AttributionValues& values) override;
    void LogAdRevenue(const AdRevenue& revenue) override;
    /// Records that there is one, and not the token.
    void SetUninstallToken(std::string_view token) override;
};

/// Writes a line for each load that ends, and uploads nothing.
class LocalPerformance : public IPerformanceService {
public:
    std::string Start() override { return "Ok"; }
    Handle StartLoadingGroup() override { return StartLoadingEvent(0); }
    Handle StartLoadingEvent(int scene) override;
    void StopLoadingEvent(Handle handle) override;

private:
    struct Load {
        int Scene = 0;
        DateTime Began;
    };

    Dictionary<Handle, Load> _loads;
    Handle _lastHandle = 0;
};

}  // namespace services
