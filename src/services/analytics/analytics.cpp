/*
 * Sends events to the analytics and attribution services and keeps their errors away from the
 * game. A builder gathers parameters and hands them to FirebaseLogEvent, which the shorter senders
 * also end in; a pooled builder then goes back to the idle queue. Analytics calls first check that
 * the service is available, while attribution calls do not.
 */
#include "services/analytics/analytics.h"

#include <deque>

#include "engine/core/global.h"
#include "services/analytics/analytics_services.h"
#include "services/analytics/parameter_names.h"

namespace services {
namespace {

struct BuilderPool {
    std::deque<Shared<FirebaseEventBuilder>> Idle;
};

}  // namespace

Shared<FirebaseEventBuilder> FirebaseEventBuilder::Create(std::string_view eventName, bool autoReturnPool) {
    auto& idle = Global<BuilderPool>().Idle;
    // The builder that has been idle longest is reused, and a new one is made only when none is
    // idle.
    auto builder = idle.empty() ? New<FirebaseEventBuilder>() : idle.front();
    if (!idle.empty()) idle.pop_front();

    builder->_eventName = eventName;
    builder->returnPool = autoReturnPool;
    builder->isInPool = false;
    return builder;
}

void FirebaseEventBuilder::LogEvent() {
    RequireInUse();
    FirebaseManager::FirebaseLogEvent(_eventName, _parameters);
    // Emptied before the builder can go back to the pool, or the next event would carry these
    // parameters too.
    _parameters.clear();
    if (!returnPool) return;

    // The queue shares ownership, so the builder outlives its caller. From here on, using it
    // throws until Create hands it out again, so callers should drop it once it is sent.
    Global<BuilderPool>().Idle.push_back(SharedFrom(this));
    isInPool = true;
}

void FirebaseEventBuilder::RequireInUse() const {
    if (isInPool) throw InvalidOperationError("fire base event " + _eventName + " is in pool");
}

namespace FirebaseManager {

void SetUserProperty(std::string_view name, std::string_view property) {
    if (!FirebaseAvaiable()) return;
    Guarded("SetUserProperty", [&] { AnalyticsServices::Current().Analytics->SetUserProperty(name, property); });
}

void FirebaseLogEvent(std::string_view name, const AnalyticsParameters& parameters) {
    if (!FirebaseAvaiable()) return Log::Error("FirebaseLogEvent not avaiable {}", name);

    try {
        AnalyticsServices::Current().Analytics->LogEvent(name, parameters);
    } catch (const std::exception& error) {
        // The error ends in the log, so a failed event does not interrupt the game code that sent
        // it.
        Log::Error("FirebaseLogEvent error {}", error.what());
    }
}

void FirebaseLogEvent(std::string_view name, std::string_view parameter, std::string_view value) {
    FirebaseLogEvent(name, {{parameter, value}});
}

void FirebaseLogEventWithoutParam(std::string_view name) {
    FirebaseLogEvent(name, {});
}

void AppsflyerLogEvent(std::string_view eventName, const AttributionValues& eventValues) {
    try {
        AnalyticsServices::Current().Attribution->SendEvent(eventName, eventValues);
    } catch (const std::exception& error) {
        Log::Error("AppsflyerLogEvent error {}", error.what());
    }
}

void LogFirebaseAndAppsflyerEvent(std::string_view name) {
    if (name.empty()) return;

    // Each sender catches its own errors, so a failure in the first does not keep the event from
    // the second.
    FirebaseLogEventWithoutParam(name);
    AppsflyerLogEvent(name);
}

void FirebaseUITrackingLog(std::string_view uiSection, const String& uiValues) {
    // Only null is skipped: an empty text that is not null is still sent.
    if (!uiValues.IsNull()) FirebaseLogEvent(uiSection, ParameterName::UI_KEY, uiValues);
}

}  // namespace FirebaseManager
}  // namespace services
