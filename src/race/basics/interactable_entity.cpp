/*
 * Passes a touch on to `HandleInteract` unless the same car's last accepted touch is too recent.
 */
#include "race/basics/interactable_entity.h"

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"

namespace race {

DESCRIBE(InteractableEntity);

void InteractableEntity::Interact(Weak<BaseCarController> vehicle) {
    const double now = Time::PreciseNow();
    const auto [entry, isFirst] = _interactHistory.try_emplace(vehicle, now);
    if (!isFirst && now - entry->second < IgnoreDuration()) return;

    // Ignored touches never get here, so they don't prolong the wait.
    entry->second = now;
    HandleInteract(vehicle);
}

}  // namespace race
