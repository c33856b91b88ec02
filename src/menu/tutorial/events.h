#pragma once

#include "services/events/slots.h"

namespace engine {
class SceneObject;
}

/// Between the steps of the tutorials.
namespace services::EventManager {

inline constexpr Provider<void(bool)> OnShowToggleToGarageTut;
inline constexpr Provider<void(Weak<SceneObject>)> OnShowPopupSkipTutorial;
inline constexpr Multicast<bool> OnShowCarMainSkillTutorial;
inline constexpr Provider<> OnPlayWorkShopFuseTutorial;
inline constexpr Provider<> OnShowGotoWorkShopTut;
inline constexpr Multicast<bool> OnShowFuseMainAccessoryTut;
inline constexpr Multicast<bool> OnShowFuseSlotAccessoryTut;
inline constexpr Multicast<bool> OnShowFuseAccessoryInfoTut;
inline constexpr Multicast<bool> OnShowIngredientInfoTut;

}  // namespace services::EventManager
