#include "data/rules/player/live_events.h"

#include "data/config/config_store.h"
#include "data/records/roots/car_config.h"

namespace data::Rules {

Shared<EventData> JoinEvent(const EventKind& kind, const EventContent& group, const EventDetail& granted) {
    const auto design = group.Events.Find([&](const auto& event) { return event->Id == granted.SubID; });
    if (!design) return nullptr;

    const auto event = New<EventData>(*design);  // The design itself is every account's.
    event->EventType = kind.Type;
    event->ParentId = group.Id;
    event->TimeStart = granted.TimeStart;
    event->IsLastShow = granted.IsLastShow;
    event->IsNew = granted.IsNew;
    return event;
}

List<Shared<EventData>> JoinEvents(const GetEventsResponseData& granted) {
    auto events = List<Shared<EventData>>::New();
    const auto design = ConfigData::GetConfigData()->EventConfig;
    if (!design) return events;

    for (const auto& kind : EventKinds) {
        for (const auto& detail : granted.*kind.Granted) {
            const auto group = ((*design).*kind.Groups).Find([&](const auto& each) { return each->Id == detail->ID; });
            const auto event = group && group->Active ? JoinEvent(kind, *group, *detail) : nullptr;
            if (event) events.Add(event);
        }
    }
    return events;
}

bool IsLive(const EventData& event, DateTime now) {
    return event.TimeStart <= now && (now < event.TimeEnd() || !event.IsLastShow);
}

}  // namespace data::Rules
