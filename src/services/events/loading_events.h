#pragma once

#include <cstdint>

#include "engine/core/date_time.h"
#include "engine/tasks/task.h"
#include "services/events/slots.h"

namespace services {
struct LoadSceneData;
}

namespace net {
enum class StateType;
}

/// Scenes, downloads and servers.
namespace services::EventManager {

/// Loads behind the loading screen.
inline constexpr Provider<void(Shared<LoadSceneData>)> LoadNewScene;
inline constexpr Provider<Task<>()> InitApiAsync;
inline constexpr Provider<void(std::int64_t, std::int64_t, int, int, net::StateType)> BundleLoadingBar;
inline constexpr Multicast<bool> BundleDownloading;
inline constexpr Provider<> RequestCurrentTimeFromChatServer;
/// Right after the server clock has been set.
inline constexpr Multicast<DateTime> ReceiveCurrentTimeFromChatServer;

}  // namespace services::EventManager
