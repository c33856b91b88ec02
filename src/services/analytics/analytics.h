#pragma once

#include "engine/core/shared.h"
#include "engine/core/string.h"
#include "engine/text/format.h"
#include "services/analytics/analytics_parameter.h"

namespace services {

/// Collects one event's parameters. A pooled builder throws when it is used after it has been sent.
class FirebaseEventBuilder : public std::enable_shared_from_this<FirebaseEventBuilder> {
public:
    static Shared<FirebaseEventBuilder> Create(std::string_view eventName, bool autoReturnPool);

    /// Text, an `int` or a `float`.
    template <class Value>
    FirebaseEventBuilder& AddParameter(std::string_view name, const Value& value) {
        RequireInUse();
        _parameters.emplace_back(name, value);
        return *this;
    }

    /// Sends the event. A builder that is not pooled is left empty, and may be filled and sent again.
    void LogEvent();

private:
    void RequireInUse() const;

    std::string _eventName;
    AnalyticsParameters _parameters;
    bool returnPool = false;
    bool isInPool = false;
};

/// The game's door to analytics, attribution and remote configuration; main thread only. The recurring events are in
/// tracking.h, the names in the three *_names.h, and the remote values in "services/remote/remote_config.h".
namespace FirebaseManager {

/// Until it is, events are dropped with an error, and user properties in silence.
bool FirebaseAvaiable();
inline bool FirebaseInitialized() {
    return FirebaseAvaiable();
}
/// Whether the service's modules have been started.
bool IsInitialized();

void SetUserProperty(std::string_view name, std::string_view property);
/// Attribution data that has come before the service is available. It becomes user properties once that starts.
void SetConversionDataDictionary(AttributionValues conversionData);

/// `FirebaseEvent("race_start")->AddParameter("map_id", 3).LogEvent()`.
inline Shared<FirebaseEventBuilder> FirebaseEvent(std::string_view eventName, bool autoReturnPool = true) {
    return FirebaseEventBuilder::Create(eventName, autoReturnPool);
}

// None of the senders throws.

/// `FirebaseLogEvent("race_start", {{"map_id", 3}, {"play_id", id}})`.
void FirebaseLogEvent(std::string_view name, const AnalyticsParameters& parameters);
void FirebaseLogEvent(std::string_view name, std::string_view parameter, std::string_view value);
void FirebaseLogEventWithoutParam(std::string_view name);
/// Sends the event to the attribution service.
void AppsflyerLogEvent(std::string_view eventName, const AttributionValues& eventValues = {});
/// Sends the event to both services, unless its name is empty.
void LogFirebaseAndAppsflyerEvent(std::string_view name);

/// A tap, as the event `uiSection` with a "ui_key". Nothing for null values.
void FirebaseUITrackingLog(std::string_view uiSection, const String& uiValues);
/// The same with a `Format` pattern. Nothing when it or the section is empty.
template <class... Args>
void UILogEvent(std::string_view ui, std::string_view format, const Args&... parameters) {
    if (!ui.empty() && !format.empty()) FirebaseUITrackingLog(ui, Format(format, parameters...));
}

}  // namespace FirebaseManager
}  // namespace services
