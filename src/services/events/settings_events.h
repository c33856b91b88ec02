#pragma once

#include "data/records/enums/app_enums.h"
#include "services/events/slots.h"

/// Settings.
namespace services::EventManager {

inline constexpr Multicast<SettingQuality> OnChangeQuality;
inline constexpr Multicast<float> OnChangeSensitivity;
inline constexpr Multicast<float> OnChangeMainSound;
inline constexpr Multicast<float> OnChangeSound;
inline constexpr Multicast<float> OnChangeSoundFx;
inline constexpr Multicast<bool> OnEnableSoundFxInGame;
inline constexpr Multicast<int> OnChangeButtonLayout;
inline constexpr Multicast<> DefautSetting;
inline constexpr Multicast<> OnSettingValueChange;
inline constexpr Multicast<> OnChangeHUDLayout;
inline constexpr Provider<void(int)> OnSelectLanguage;

}  // namespace services::EventManager
