#include "data/records/event/event_messages.h"

#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(GetEventsResponseData, WIRE(1, DailyEvent), WIRE(2, GoldEvent), WIRE(3, SpecialEvent), WIRE(4, SpecialEvent2),
         WIRE(5, GoldEvent2), WIRE(6, CarEvent), WIRE(7, CarEvent2), WIRE(8, SuperValueEvent), WIRE(9, AccessoryEvent));
DESCRIBE(EventDetail, WIRE(1, ID), WIRE(2, SubID), WIRE(3, TimeStart), WIRE(4, IsLastShow), WIRE(5, ConditionId),
         WIRE(6, IsNew));
DESCRIBE(UpdateEventLastShowRequestData, WIRE(1, ID), WIRE(2, SubID), WIRE(3, EventType));
DESCRIBE(UpsertEventRequestData, WIRE(1, EventID), WIRE(2, SubID), WIRE(3, EventType));

}  // namespace data
