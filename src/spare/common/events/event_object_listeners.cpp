#include "spare/common/events/event_object_listeners.h"

#include "engine/core/describe.h"

namespace common {

DESCRIBE(EventObjectListener, FIELD(Response));

DESCRIBE(ExtendedEventObjectListener, FIELD(_events), FIELD(Response));

void ExtendedEventObjectListener::WhenEnabled() {
    for (const auto& event : _events) event->RegisterListener(this);
}

void ExtendedEventObjectListener::WhenDisabled() {
    for (const auto& event : _events) {
        if (event) event->UnregisterListener(this);
    }
}

}  // namespace common
