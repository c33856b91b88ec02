#include "spare/data/config/event_queries.h"

#include "data/config/query_tools.h"

namespace data::ConfigData {

namespace {

using EventKind = List<Shared<EventContent>> EventConfig::*;

constexpr int PackParameter = 1;

Shared<EventContent> GroupWithId(EventKind kind, int id) {
    return FirstWith(MemberOf(GetEventConfig(), kind), &EventContent::Id, id);
}

Shared<EventContent> GroupWithPack(EventKind kind, int packId) {
    const auto offersPack = [&](const auto& event) { return event->Parameters[PackParameter] == packId; };
    return MemberOf(GetEventConfig(), kind).Find([&](const auto& group) { return group->Events.Any(offersPack); });
}

}  // namespace

Shared<EventConfig> GetEventConfig() {
    return Section(&CarConfig::EventConfig);
}
Shared<ShowEventConfig> GetShowEventConfig() {
    return Root().ShowEventConfig;
}

Shared<EventContent> GetSpecialPackEventById(int id) {
    return GroupWithId(&EventConfig::SpecialEvent, id);
}
Shared<EventContent> GetSpecial2PackEventById(int id) {
    return GroupWithId(&EventConfig::SpecialEvent2, id);
}
Shared<EventContent> GetCarEventByID(int id) {
    return GroupWithId(&EventConfig::CarEvent, id);
}
Shared<EventContent> GetCarEvent2ByID(int id) {
    return GroupWithId(&EventConfig::CarEvent2, id);
}
Shared<EventContent> GetAccessoryEventByID(int id) {
    return GroupWithId(&EventConfig::AccessoryEvent, id);
}
Shared<EventContent> GetSuperValueEventByID(int id) {
    return GroupWithId(&EventConfig::SuperValueEvent, id);
}
Shared<EventContent> GetGoldEventByID(int id) {
    return GroupWithId(&EventConfig::GoldEvent, id);
}

Shared<EventContent> GetStarterPackEventContentById(int id) {
    return GroupWithPack(&EventConfig::SpecialEvent, id);
}
Shared<EventContent> GetSpecialPackEventContentById(int id) {
    return GroupWithPack(&EventConfig::SpecialEvent2, id);
}
Shared<EventContent> GetCarPackEventContentById(int id) {
    return GroupWithPack(&EventConfig::CarEvent, id);
}
Shared<EventContent> GetCarPackEvent2ContentById(int id) {
    return GroupWithPack(&EventConfig::CarEvent2, id);
}
Shared<EventContent> GetAccessoryEventContentById(int id) {
    return GroupWithPack(&EventConfig::AccessoryEvent, id);
}
Shared<EventContent> GetGoldEventContentById(int id) {
    return GroupWithPack(&EventConfig::GoldEvent, id);
}

Shared<EventContent> GetCarEvent2ByPackId(int packId) {
    return Quietly([&] { return GetCarPackEvent2ContentById(packId); });
}

}  // namespace data::ConfigData
