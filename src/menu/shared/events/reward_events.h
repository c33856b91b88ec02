#pragma once

#include "services/events/slots.h"

namespace data {
struct ChestItem;
struct OpenChestResponseData;
}  // namespace data

/// Rewards, from the claim to the last effect.
namespace services::EventManager {

inline constexpr Multicast<Action<>> OnTriggerEndGameRewardEffect;
inline constexpr Multicast<Shared<OpenChestResponseData>> OnOpenChestPackDone;
inline constexpr Multicast<> OnShowAnimRewardCarDone;
inline constexpr Multicast<bool> OnShowGarageReward;
inline constexpr Multicast<> OnStopAnimRewardCar;
inline constexpr Multicast<> OnShowPopupReward;
inline constexpr Multicast<> OnHidePopupRewardCar;
inline constexpr Multicast<Shared<ChestItem>> OnClaimChestDailyGift;
inline constexpr Provider<> OnClaimQuestReward;
inline constexpr Multicast<> OnClaimQuestRewardAnimationDone;
inline constexpr Provider<void(Action<bool>)> ClaimRewardMileStoneReward;

}  // namespace services::EventManager
