#pragma once

#include <vector>

#include "common/events/event_object.h"
#include "common/layer.h"

namespace common {

/// Passes an `EventObject` on to listeners that content binds.
class EventObjectListener : public BaseEventObjectListener {
public:
    DESCRIBED(EventObjectListener);

    void OnEventRaised() override { Response.Raise(); }

    engine::Event<> Response;
};

/// The same for any of several assets; `Event` is not used.
class ExtendedEventObjectListener : public BaseEventObjectListener {
public:
    DESCRIBED(ExtendedEventObjectListener);

    void OnEventRaised() override { Response.Raise(); }

    engine::Event<> Response;

private:
    void WhenEnabled() override;
    void WhenDisabled() override;

    std::vector<Weak<EventObject>> _events;
};

}  // namespace common
