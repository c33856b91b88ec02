#pragma once

#include "data/records/record.h"

namespace data {

struct EventContent;
struct EventData;
struct HolidayEvent;

/// Every live event that the design knows, grouped by kind.
struct EventConfig {
    DESCRIBED(EventConfig);

    /// With `type` 1, the event `id2` of group `id1` of `SpecialEvent2`. Otherwise a new record whose `Id` is -10.
    Shared<EventData> GetEventData(int type, int id1, int id2) const;

    List<Shared<EventContent>> DailyEvent{};
    List<Shared<EventContent>> GoldEvent{};
    List<Shared<EventContent>> SpecialEvent{};
    List<Shared<EventContent>> SpecialEvent2{};
    List<Shared<HolidayEvent>> HolidayEvents{};
    List<Shared<EventContent>> GoldEvent2{};
    List<Shared<EventContent>> CarEvent{};
    List<Shared<EventContent>> CarEvent2{};
    List<Shared<EventContent>> SuperValueEvent{};
    List<Shared<EventContent>> AccessoryEvent{};
};

/// A group of events.
struct EventContent {
    DESCRIBED(EventContent);

    int Id{};
    List<Shared<EventData>> Events{};
    bool Active{};  ///< Only active groups are offered.
};

/// A holiday period, for the server.
struct HolidayEvent {
    DESCRIBED(HolidayEvent);

    DateTime StartEventDay{};
    DateTime EndEventDay{};
    List<int> GunEvents{};
    Dictionary<DateTime, List<String>> SalePackWithDay{};
};

}  // namespace data
