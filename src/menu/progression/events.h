#pragma once

#include "data/records/enums/progression_enums.h"
#include "services/events/slots.h"

/// Between the parts of the collection and the missions.
namespace services::EventManager {

inline constexpr Provider<void(QuestType)> ChangeQuestType;

}  // namespace services::EventManager
