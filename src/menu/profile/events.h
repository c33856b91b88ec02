#pragma once

#include "services/events/slots.h"

namespace menu {
class ProfileCellBase;
}

/// Between the parts of the profile.
namespace services::EventManager {

inline constexpr Multicast<String> OnChangeNameSuccess;
inline constexpr Multicast<> UpdateProfileCellsVisualOnUnlockNewCars;
inline constexpr Chain<void(Weak<menu::ProfileCellBase>)> OnEquipNewProfileDecorateItem;
inline constexpr Multicast<> CheckUnlockAvatarBasedOnNewCars;

}  // namespace services::EventManager
