#pragma once

#include "services/events/slots.h"

/// Back key, popups and rating.
namespace services::EventManager {

inline constexpr Multicast<> OnX2RewardEndGame;
inline constexpr Multicast<> OnBackPlayMatchLayer;
inline constexpr Multicast<> OnBackPopupRewardLayer;
inline constexpr Multicast<> HidePopupCarDetail;
inline constexpr Multicast<> OnBackPopupRating;
inline constexpr Multicast<> OnShowPopup;
inline constexpr Multicast<bool> SaveRate;
inline constexpr Provider<bool()> GetRate;

}  // namespace services::EventManager
