/*
 * Delivers a raised event along two paths: first the channel that bears the asset's name, then the
 * components registered on the asset itself. BaseEventObjectListener leaves that list when it is
 * disabled, while EventListener bypasses the asset and subscribes to a channel by key.
 */
#include "common/events/event_object.h"

#include <algorithm>

#include "common/events/channels.h"
#include "engine/core/describe.h"

namespace common {

DESCRIBE(EventObject, FIELD(DeveloperDescription), METHOD(Raise), METHOD(Log));

// Erases one entry, the oldest match, so a listener registered twice stays listed once.
void EventObject::UnregisterListener(Weak<BaseEventObjectListener> listener) {
    const auto found = std::ranges::find(_listeners, listener);
    if (found == _listeners.end()) {
        return Log::Error("Failed to remove listener {} from GameEvent {}", listener->Name(), Name());
    }
    _listeners.erase(found);
}

void EventObject::Raise() {
    ChannelCenter::Invoke(Name());

    // Over a snapshot, so that a listener which switches others off neither runs twice nor reaches them.
    const auto listeners = _listeners;
    for (auto listener = listeners.rbegin(); listener != listeners.rend(); ++listener) {
        // With A, B, C registered, C runs first. If C unregisters A, the lookup in the live list
        // skips A. A listener added meanwhile is not in the snapshot and waits for the next raise.
        if (!*listener || std::ranges::find(_listeners, *listener) == _listeners.end()) continue;
        try {
            (*listener)->OnEventRaised();
        } catch (...) {
            Log::Error("Error on event {}\n{}", Name(), MessageOf(std::current_exception()));
        }
    }
}

void EventObject::Log() const {
    for (const auto& listener : _listeners) {
        if (!listener) {
            Log::Error("An invalid listener");
            continue;
        }
        Log::Info("Component {} in {} is listen to GameEvent {}", listener->Class().Name(), listener->Name(), Name());
    }
}

DESCRIBE(ChannelList, FIELD(Channels));

DESCRIBE(BaseEventObjectListener, FIELD(Event).Optional());

void BaseEventObjectListener::WhenDisabled() {
    if (Event) Event->UnregisterListener(this);
}

DESCRIBE(EventListener, FIELD(_key), FIELD(_response));

void EventListener::WhenEnabled() {
    ChannelCenter::AddListener(_key, Bind(this, &EventListener::OnEventRaised));
}

void EventListener::WhenDisabled() {
    // Matches the handler added on enabling because both bind the same object and method, so
    // `_key` must not change in between.
    ChannelCenter::RemoveListener(_key, Bind(this, &EventListener::OnEventRaised));
}

}  // namespace common
