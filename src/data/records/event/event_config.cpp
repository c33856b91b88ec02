#include "data/records/event/event_config.h"

#include "data/records/event/event_data.h"
#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(EventConfig, WIRE(1, DailyEvent), WIRE(2, GoldEvent), WIRE(3, SpecialEvent), WIRE(4, SpecialEvent2),
         WIRE(5, HolidayEvents), WIRE(6, GoldEvent2), WIRE(7, CarEvent), WIRE(8, CarEvent2), WIRE(9, SuperValueEvent),
         WIRE(10, AccessoryEvent));
DESCRIBE(EventContent, WIRE(1, Id), WIRE(2, Events), WIRE(3, Active));
DESCRIBE(HolidayEvent, WIRE(1, StartEventDay), WIRE(2, EndEventDay), WIRE(3, GunEvents), WIRE(4, SalePackWithDay));

Shared<EventData> EventConfig::GetEventData(int type, int id1, int id2) const {
    constexpr int NoEvent = -10;
    if (type == 1) {
        const auto group = SpecialEvent2.Find([&](const auto& content) { return content->Id == id1; });
        if (group) {
            if (auto event = group->Events.Find([&](const auto& data) { return data->Id == id2; })) return event;
        }
    }
    return New<EventData>({.Id = NoEvent});
}

}  // namespace data
