#pragma once

#include <cstdint>

#include "data/records/enums/economy_enums.h"
#include "services/events/slots.h"

namespace menu {
class ProfileCellBase;
}

/// Player state, currencies and profile.
namespace services::EventManager {

inline constexpr Multicast<> OnUpLevelComplete;
inline constexpr Multicast<int> OnPlayerInGameTimeChanged;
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
inline constexpr Multicast<float> SetGoldText;
inline constexpr Multicast<float> SetCashText;
inline constexpr Multicast<int, int> OnEnergyChange;
inline constexpr Multicast<int> OnAvatarChange;
inline constexpr Multicast<String, String> OnChangeNickNameSuccessLocal;
inline constexpr Multicast<int, int> OnLevelChange;
inline constexpr Multicast<int, int> OnExpChange;
inline constexpr Multicast<int> OnRegionChange;
inline constexpr Multicast<int> OnBorderChange;
inline constexpr Multicast<String, int> OnOtherRegionChange;
inline constexpr Multicast<String, int> OnOtherBorderChange;
inline constexpr Multicast<String, int> OnOtherAvatarChange;
inline constexpr Multicast<String, String> OnOtherNickNameChange;
inline constexpr Multicast<String> OnChangeNameSuccess;
inline constexpr Multicast<> UpdateProfileCellsVisualOnUnlockNewCars;
inline constexpr Multicast<String> OnProfileDescriptionChangeSuccessLocal;
inline constexpr Chain<void(Weak<menu::ProfileCellBase>)> OnEquipNewProfileDecorateItem;
inline constexpr Multicast<> CheckUnlockAvatarBasedOnNewCars;
inline constexpr Multicast<int> OnGetRankScoreSuccess;

}  // namespace services::EventManager
