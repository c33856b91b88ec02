#pragma once

#include "services/events/slots.h"

namespace menu {
class RankModeItem;
}

/// PvP rank and emotes.
namespace services::EventManager {

inline constexpr Multicast<Weak<menu::RankModeItem>> OnShowRankModeInfo;
inline constexpr Multicast<> OnClaimPVPRankMilestone;
inline constexpr Multicast<> OnUpdatedEmotesEquiped;
inline constexpr Multicast<> OnUpdatedEmotesOwned;

}  // namespace services::EventManager
