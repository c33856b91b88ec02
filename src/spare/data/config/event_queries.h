#pragma once

#include "data/records/event/event_config.h"
#include "data/records/event/event_data.h"

// Without a configuration, the look-ups find nothing.

namespace data::ConfigData {

/// Absent without a configuration.
Shared<EventConfig> GetEventConfig();
Shared<ShowEventConfig> GetShowEventConfig();

// The event group with that id.

Shared<EventContent> GetSpecialPackEventById(int id);
Shared<EventContent> GetSpecial2PackEventById(int id);
Shared<EventContent> GetCarEventByID(int id);
Shared<EventContent> GetCarEvent2ByID(int id);
Shared<EventContent> GetAccessoryEventByID(int id);
Shared<EventContent> GetSuperValueEventByID(int id);
Shared<EventContent> GetGoldEventByID(int id);

// The first group with an event that offers that pack. They throw at an event that names no pack.

/// Among `SpecialEvent`.
Shared<EventContent> GetStarterPackEventContentById(int id);
/// Among `SpecialEvent2`.
Shared<EventContent> GetSpecialPackEventContentById(int id);
Shared<EventContent> GetCarPackEventContentById(int id);
Shared<EventContent> GetCarPackEvent2ContentById(int id);
Shared<EventContent> GetAccessoryEventContentById(int id);
Shared<EventContent> GetGoldEventContentById(int id);
/// `GetCarPackEvent2ContentById`, but absent where that throws.
Shared<EventContent> GetCarEvent2ByPackId(int packId);

}  // namespace data::ConfigData
