/*
 * Hands out the shared SessionSlots that the engine's Global holds.
 */
#include "race/session/session_slots.h"

#include "engine/core/global.h"

namespace race {

SessionSlots& SessionSlots::Current() {
    return Global<SessionSlots>();
}

}  // namespace race
