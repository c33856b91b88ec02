#pragma once

#include "data/wire/any_record.h"
#include "engine/tasks/task.h"
#include "services/events/slots.h"

namespace services {
struct LoadSceneData;
}

/// Scenes, start-up and server calls.
namespace services::EventManager {

/// Loads behind the loading screen.
inline constexpr Provider<void(Shared<LoadSceneData>)> LoadNewScene;
inline constexpr Provider<Task<>()> LoadTutorial;
inline constexpr Provider<> CompleteDownloadData;
inline constexpr Provider<void(String)> OnChangeLobbyRoomName;
inline constexpr Provider<Task<>()> InitApiAsync;
/// The next two replay a queued offline call to a route, and answer whether it succeeded.
inline constexpr Provider<Task<bool>(String)> GetApiAsync;
inline constexpr Provider<Task<bool>(AnyRecord, String)> PostApiAsync;

}  // namespace services::EventManager
