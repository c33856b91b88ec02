/*
 * Holds the one shared set of outside services and fills all three slots with local
 * implementations when it is constructed, so that callers need no special case before others are
 * assigned.
 */
#include "services/analytics/analytics_services.h"

#include "engine/core/describe.h"
#include "engine/core/global.h"
#include "services/analytics/local_analytics.h"

namespace services {

DESCRIBE_ENUM(DependencyStatus, Available, UnavailableOther);

AnalyticsServices& AnalyticsServices::Current() {
    return Global<AnalyticsServices>();
}

AnalyticsServices::AnalyticsServices()
    : Analytics(New<LocalAnalytics>()), Attribution(New<LocalAttribution>()), Performance(New<LocalPerformance>()) {}

}  // namespace services
