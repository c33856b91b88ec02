#pragma once

#include "data/records/enums/app_enums.h"
#include "services/events/slots.h"

/// Settings.
namespace services::EventManager {

inline constexpr Multicast<float> OnChangeSensitivity;
inline constexpr Multicast<int> OnChangeButtonLayout;
inline constexpr Multicast<> DefautSetting;
inline constexpr Multicast<> OnSettingValueChange;

}  // namespace services::EventManager
