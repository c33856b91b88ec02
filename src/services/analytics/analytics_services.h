#pragma once

#include "engine/core/described.h"
#include "engine/core/event.h"
#include "engine/tasks/task.h"
#include "services/analytics/analytics_parameter.h"

namespace services {

enum class DependencyStatus { Available, UnavailableOther };
DESCRIBED_ENUM(DependencyStatus);

/// The outside service for analytics, crash reports and push messages.
class IAnalyticsService {
public:
    virtual ~IAnalyticsService() = default;

    virtual Task<DependencyStatus> CheckAndFixDependencies() = 0;
    /// Uncaught errors count as fatal.
    virtual void EnableCrashReports(std::string_view userId) = 0;
    virtual void EnableCollection(std::string_view userId) = 0;
    /// Subscribes to the topic and asks for leave to show notifications.
    virtual Task<> StartMessaging(std::string topic) = 0;

    virtual void SetUserProperty(std::string_view name, std::string_view value) = 0;
    virtual void LogEvent(std::string_view name, const AnalyticsParameters& parameters) = 0;

    /// The token is a secret.
    Event<std::string> OnTokenReceived;
};

struct AdRevenue {
    std::string MonetizationNetwork;
    std::string MediationNetwork;
    std::string Currency;
    double Revenue = 0;
    AttributionValues AdditionalValues;
};

/// The outside service that tells which campaign an install came from.
class IAttributionService {
public:
    virtual ~IAttributionService() = default;

    /// `onConversionData` gets what is known of the install, as a JSON object, if the service finds anything.
    virtual void Start(std::string_view devKey, std::string_view appId, bool isDebug,
                       Action<std::string> onConversionData) = 0;
    virtual void SendEvent(std::string_view name, const AttributionValues& values) = 0;
    virtual void LogAdRevenue(const AdRevenue& revenue) = 0;
    virtual void SetUninstallToken(std::string_view token) = 0;
};

/// The outside service that measures frame and loading times on phones.
class IPerformanceService {
public:
    using Handle = std::uint64_t;

    virtual ~IPerformanceService() = default;

    /// Gives the name of the result.
    virtual std::string Start() = 0;
    // These two measure how long a load between levels takes.
    virtual Handle StartLoadingGroup() = 0;
    /// `scene` counts from 1.
    virtual Handle StartLoadingEvent(int scene) = 0;
    virtual void StopLoadingEvent(Handle handle) = 0;

    /// With the name of the request that uploaded a batch.
    Event<std::string> OnUploaded;
};

/// The services in use: the local stand-ins, unless others are put here before the persistent root is made.
struct AnalyticsServices {
    static AnalyticsServices& Current();
    AnalyticsServices();

    Shared<IAnalyticsService> Analytics;
    Shared<IAttributionService> Attribution;
    Shared<IPerformanceService> Performance;
};

}  // namespace services
