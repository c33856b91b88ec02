#pragma once

#include <cstdint>

#include "data/records/enums/economy_enums.h"
#include "services/events/slots.h"

/// The player's values and profile, and the profiles of others.
namespace services::EventManager {

inline constexpr Multicast<> OnPlayerChangeInformation;
/// The next three carry the change, the new total, and whether the text waits for the flying reward.
inline constexpr Multicast<int, std::int64_t, bool> OnGoldChange;
inline constexpr Multicast<int, std::int64_t, bool> OnCashChange;
inline constexpr Multicast<int, std::int64_t, bool> OnShowroomMoneyChange;
/// Of the three, the one for that currency.
constexpr const Multicast<int, std::int64_t, bool>& OnChangeOf(CurrencyId currency) {
    return currency == CurrencyId::Gold   ? OnGoldChange
           : currency == CurrencyId::Cash ? OnCashChange
                                          : OnShowroomMoneyChange;
}
inline constexpr Multicast<int> OnAvatarChange;
inline constexpr Multicast<String, String> OnChangeNickNameSuccessLocal;
inline constexpr Multicast<> OnExpChange;
inline constexpr Multicast<int> OnRegionChange;
inline constexpr Multicast<int> OnBorderChange;
inline constexpr Multicast<String, int> OnOtherRegionChange;
inline constexpr Multicast<String, int> OnOtherBorderChange;
inline constexpr Multicast<String, int> OnOtherAvatarChange;
inline constexpr Multicast<String, String> OnOtherNickNameChange;
inline constexpr Multicast<String> OnProfileDescriptionChangeSuccessLocal;

}  // namespace services::EventManager
