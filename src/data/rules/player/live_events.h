#pragma once

#include "data/records/event/event_config.h"
#include "data/records/event/event_data.h"
#include "data/records/event/event_messages.h"

/// Live events: the design defines them, and the server grants them to each player for a time.
namespace data::Rules {

/// Where the events of one kind are, in the design and among those that a player has been granted.
struct EventKind {
    EventType Type;
    List<Shared<EventContent>> EventConfig::* Groups;
    List<Shared<EventDetail>> GetEventsResponseData::* Granted;
};

inline constexpr EventKind EventKinds[] = {
    {EventType{}, &EventConfig::DailyEvent, &GetEventsResponseData::DailyEvent},
    {EventType::GoldEvent, &EventConfig::GoldEvent, &GetEventsResponseData::GoldEvent},
    {EventType::SpecialEvent, &EventConfig::SpecialEvent, &GetEventsResponseData::SpecialEvent},
    {EventType::SpecialEvent2, &EventConfig::SpecialEvent2, &GetEventsResponseData::SpecialEvent2},
    {EventType::GoldEvent2, &EventConfig::GoldEvent2, &GetEventsResponseData::GoldEvent2},
    {EventType::CarEvent, &EventConfig::CarEvent, &GetEventsResponseData::CarEvent},
    {EventType::CarEvent2, &EventConfig::CarEvent2, &GetEventsResponseData::CarEvent2},
    {EventType::SuperValue, &EventConfig::SuperValueEvent, &GetEventsResponseData::SuperValueEvent},
    {EventType::AccessoryEvent, &EventConfig::AccessoryEvent, &GetEventsResponseData::AccessoryEvent},
};

/// A copy of the group's event with the player's side of it; absent when the group has none with that id.
Shared<EventData> JoinEvent(const EventKind& kind, const EventContent& group, const EventDetail& granted);
/// The same for all that a player has been granted and the design still offers.
List<Shared<EventData>> JoinEvents(const GetEventsResponseData& granted);
/// Whether the player is to see the event: it has begun, and is not over, or has not had its last showing since.
bool IsLive(const EventData& event, DateTime now);

}  // namespace data::Rules
