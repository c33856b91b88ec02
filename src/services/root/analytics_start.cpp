/*
 * Brings the analytics service up and reports scene loads to it. The Starter component checks the
 * dependencies in a loop, and the first check that finds them available starts crash reports,
 * collection, messaging and the remote configuration. Status and IsInitialized live in one global
 * state, which the free functions read, and attribution data that arrives too early waits there
 * for the start.
 */
#include "engine/core/describe.h"
#include "engine/core/global.h"
#include "engine/platform/device.h"
#include "engine/scene/component.h"
#include "engine/scene/scene.h"
#include "engine/tasks/wait.h"
#include "services/analytics/analytics.h"
#include "services/analytics/analytics_services.h"
#include "services/remote/remote_config.h"

namespace services::FirebaseManager {
namespace {

constexpr float RetryInitDelayTime = 60;

struct StartState {
    // Starts as unavailable, so that FirebaseAvaiable() is false until a check has succeeded.
    DependencyStatus Status = DependencyStatus::UnavailableOther;
    bool IsInitialized = false;
    AttributionValues ConversionData;
};

}  // namespace

bool FirebaseAvaiable() {
    return Global<StartState>().Status == DependencyStatus::Available;
}

bool IsInitialized() {
    return Global<StartState>().IsInitialized;
}

void SetConversionDataDictionary(AttributionValues conversionData) {
    Global<StartState>().ConversionData = std::move(conversionData);
}

/// Keeps trying to bring the service up, starts its modules, and reports each scene that is loaded. It begins at its
/// creation, so that a service that answers at once is there for the first scene.
class Starter : public Component {
public:
    DESCRIBED(Starter);

private:
    void WhenCreated() override {
        // The subscription comes before the first check, but OnUserScreenView reports a scene only
        // once the service is available.
        Scenes::OnLoaded() += Bind(this, &Starter::OnUserScreenView);
        StartRoutine(KeepTrying());
    }

    Routine KeepTrying() {
        while (!IsInitialized()) {
            Log::Info("Start InitFirebaseApp");
            co_await CheckDependencies();
            if (FirebaseAvaiable()) {
                Log::Info("InitFirebaseApp success");
                StartModules();
            } else {
                co_await WaitSeconds(RetryInitDelayTime);
            }
        }
    }

    static Routine CheckDependencies() {
        // An exception ends here and leaves Status as it was, so KeepTrying still sees the service
        // as unavailable and tries again after 60 seconds.
        try {
            const auto status = co_await AnalyticsServices::Current().Analytics->CheckAndFixDependencies();
            Global<StartState>().Status = status;
            if (!FirebaseAvaiable()) Log::Error("Could not resolve all Firebase dependencies: {}", EnumName(status));
        } catch (const std::exception& error) {
            Log::Error("InitFirebaseApp failed.{}", error.what());
            Log::Info("ZIDevuvodi: init failed. Retrying...");
        }
    }

    /// A module that fails does not keep the others from starting.
    void StartModules() {
        // Set before the modules start, so that the loop in KeepTrying ends even when a guarded
        // module has failed.
        Global<StartState>().IsInitialized = true;
        const auto service = AnalyticsServices::Current().Analytics;
        Guarded("Starting crash reports", [&] { service->EnableCrashReports(Device::Id()); });
        Guarded("Starting analytics", [&] {
            // Takes the waiting data out of the global state and leaves it empty, so these
            // properties are set once.
            for (const auto& [name, value] : std::exchange(Global<StartState>().ConversionData, {}))
                SetUserProperty(name, value);
            SetUserProperty("allow_personalized_ads", "true");
            service->EnableCollection(Device::Id());
        });
        service->OnTokenReceived += Bind(this, &Starter::OnTokenReceived);
        service->StartMessaging("");
        // Parsing the fetched records needs an available service, which CheckDependencies has
        // established by now.
        StartRemoteConfig();
    }

    void OnTokenReceived(const std::string& token) {
        Log::Info("Received Registration Token: (hidden)");
        AnalyticsServices::Current().Attribution->SetUninstallToken(token);
    }

    void OnUserScreenView(Weak<Scene> scene, LoadMode) {
        if (FirebaseAvaiable()) FirebaseLogEvent("scene_load", "scene_name", scene->Name());
    }
};

DESCRIBE(Starter, DESCRIBED_AS("FirebaseManager"));

}  // namespace services::FirebaseManager
