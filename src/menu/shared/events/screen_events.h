#pragma once

#include "data/records/enums/progression_enums.h"
#include "engine/tasks/task.h"
#include "services/events/slots.h"

/// Screens that wait for one another.
namespace services::EventManager {

inline constexpr Multicast<CampaignModeType> LoadMapItemByModeType;
/// Removes the start-up screen.
inline constexpr Provider<> OnDestroyDownloadDataLayer;
inline constexpr Multicast<> OnPlayMatchClickBack;
inline constexpr Provider<Task<>()> LoadTutorial;
inline constexpr Provider<> CheckShowDownloadManager;

}  // namespace services::EventManager
