/*
 * Keeps the shared state and numbers the steps from its counter.
 */
#include "services/analytics/value_names.h"

#include <fmt/core.h>

#include "engine/core/global.h"

namespace services::FirebaseManager::ValueName {

State& Current() {
    return engine::Global<State>();
}

std::string Step(std::string_view step) {
    // The counter moves on after its value is used: 1 gives "Step1_" and leaves 2.
    return fmt::format("Step{}_{}", Current().CounterStepStatus++, step);
}

void ResetStep() {
    Current().CounterStepStatus = 1;
}

}  // namespace services::FirebaseManager::ValueName
