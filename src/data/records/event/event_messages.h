#pragma once

#include "data/records/enums/economy_enums.h"
#include "data/records/record.h"

namespace data {

struct EventDetail;

/// The events that are live for the player, by kind.
struct GetEventsResponseData {
    DESCRIBED(GetEventsResponseData);

    List<Shared<EventDetail>> DailyEvent{};
    List<Shared<EventDetail>> GoldEvent{};
    List<Shared<EventDetail>> SpecialEvent{};
    List<Shared<EventDetail>> SpecialEvent2{};
    List<Shared<EventDetail>> GoldEvent2{};
    List<Shared<EventDetail>> CarEvent{};
    List<Shared<EventDetail>> CarEvent2{};
    List<Shared<EventDetail>> SuperValueEvent{};
    List<Shared<EventDetail>> AccessoryEvent{};
};

/// One event that is live for the player.
struct EventDetail {
    DESCRIBED(EventDetail);

    int ID{};     ///< The group's id.
    int SubID{};  ///< The event's id within the group.
    DateTime TimeStart{};
    bool IsLastShow{};
    int ConditionId{};
    bool IsNew{};
};

/// Reports that an event has had its last showing.
struct UpdateEventLastShowRequestData {
    DESCRIBED(UpdateEventLastShowRequestData);

    int ID{};
    int SubID{};
    data::EventType EventType{};
};

/// A developer's request to create or change an event.
struct UpsertEventRequestData {
    DESCRIBED(UpsertEventRequestData);

    int EventID{};
    int SubID{};
    data::EventType EventType{};
};

}  // namespace data
