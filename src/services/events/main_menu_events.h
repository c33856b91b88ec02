#pragma once

#include "engine/tasks/task.h"
#include "services/events/menu_enums.h"
#include "services/events/slots.h"

namespace engine {
class Toggle;
}

/// Market filters and main menu.
namespace services::EventManager {

inline constexpr Multicast<ToggleMarkType, Weak<Toggle>> RegisterMarketFilterToggle;
inline constexpr Multicast<> OnToggleItemClickMarket;
inline constexpr Provider<Task<>()> OnClickToCarMainMenu;

}  // namespace services::EventManager
