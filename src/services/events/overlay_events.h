#pragma once

#include <cstdint>

#include "services/events/slots.h"

namespace data {
struct ChestItem;
struct ChestRewardData;
struct RankTypeConverter;
}  // namespace data

namespace net {
enum class StateType;
}

namespace ui {
struct PopupOkData;
}

/// In-race popups, response blocker and download bars.
namespace services::EventManager {

inline constexpr Provider<void(Shared<ChestItem>, Shared<ChestRewardData>, Action<>)> OpenChestInGame;
inline constexpr Provider<void(Shared<RankTypeConverter>, Action<>)> OpenUpRankLayer;
inline constexpr Provider<void(const ui::PopupOkData&)> OpenPopupOkLayerInGame;
/// Shows or hides the blocker that covers a wait for the server.
inline constexpr Provider<void(bool)> ShowReponseLoading;
inline constexpr Provider<void(std::int64_t, std::int64_t, int, int, net::StateType)> BundleLoadingBar;
inline constexpr Multicast<bool> BundleDownloading;
inline constexpr Provider<void(int, float)> ConfigLoadingBar;
inline constexpr Multicast<bool> ConfigDownloading;

}  // namespace services::EventManager
