#pragma once

#include "engine/scene/component.h"
#include "services/analytics/analytics_services.h"

namespace services {

/// Times loads for the performance service.
class GamePerformanceManager {
public:
    using Handle = IPerformanceService::Handle;

    /// Starts the service at the end of the frame.
    Routine Initialize();

    Handle StartRecordingLoadingGroup() { return tuner->StartLoadingGroup(); }
    Handle StartRecordingLoadingEvent(int sceneIndex) { return tuner->StartLoadingEvent(sceneIndex + 1); }
    void StopRecordingLoadingEvent(Handle handle) { tuner->StopLoadingEvent(handle); }

private:
    Shared<IPerformanceService> tuner = AnalyticsServices::Current().Performance;
};

/// Starts the performance service, on the persistent root.
class GamePerformanceTrackingManager : public Component {
public:
    DESCRIBED(GamePerformanceTrackingManager);

    Shared<GamePerformanceManager> gamePerformanceManager;

private:
    void WhenStarted() override;
};

}  // namespace services
