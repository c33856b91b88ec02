/*
 * Starts the performance service from a routine that the component launches, after waiting for the
 * frame to end.
 */
#include "services/analytics/performance_tracking.h"

#include "engine/core/describe.h"
#include "engine/core/log.h"
#include "engine/tasks/wait.h"

namespace services {

DESCRIBE(GamePerformanceTrackingManager);

Routine GamePerformanceManager::Initialize() {
    co_await EndOfFrame();
    Log::Info("Performance service started: {}", tuner->Start());
    // Added after the service has started, so an upload announced during Start is not logged.
    tuner->OnUploaded += [](const std::string& name) { Log::Info("Telemetry uploaded with request name: {}", name); };
}

void GamePerformanceTrackingManager::WhenStarted() {
    gamePerformanceManager = New<GamePerformanceManager>();
    StartRoutine(gamePerformanceManager->Initialize());
}

}  // namespace services
