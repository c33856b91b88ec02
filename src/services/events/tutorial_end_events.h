#pragma once

#include "services/events/slots.h"

namespace engine {
class Button;
}

/// Tutorial ends, race buttons and chests.
namespace services::EventManager {

inline constexpr Multicast<> OnHideRewardTutorial;
inline constexpr Multicast<> EndMainMenuTutorial;
inline constexpr Multicast<> EndGarageTutorial;
inline constexpr Multicast<> EndUnlockFeature;
inline constexpr Provider<Weak<Button>()> GetRefButtonBackMatchLayer;
inline constexpr Provider<Weak<Button>()> GetRefButtonPlayMatchLayer;
inline constexpr Provider<> OnCardOpenDone;
inline constexpr Multicast<> UpdateChestContext;

}  // namespace services::EventManager
