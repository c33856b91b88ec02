#pragma once

#include "engine/core/handler.h"
#include "menu/layer.h"
#include "net/store/economy/rewards.h"
#include "services/events/slots.h"
#include "ui/layers/layer_type.h"

namespace menu {

/// Gives the player the rewards and shows them. When the popup closes come the data's `okAction`, a popup for each car,
/// and the chests. A reward is the player's from this call on, whatever becomes of the popup.
Task<> ShowPopupRewardLayer(PopupRewardData data, Action<> onDone = {});

namespace PopupReward {

inline void Show(PopupRewardData data) {
    ShowPopupRewardLayer(std::move(data));
}
/// `api` and `actionId` are labels for analytics.
inline void Show(List<Shared<RewardItem>> rewardItems, String api, String actionId, bool isLocal,
                 Action<> okAction = {}) {
    Show({.rewardItems = rewardItems, .isLocal = isLocal, .action = api, .actionId = actionId, .okAction = okAction});
}

}  // namespace PopupReward

/// The camera's way round the car of that design. The stand provides it.
inline constexpr Provider<void(int carId)> PlayAnimRewardCar;

/// Presents a car that the player has just got. `onHidePopup` runs once the popup has gone; the result is false, and it
/// never runs, when the popup could not be shown.
Task<bool> ShowPopupCarRewardLayer(Shared<CarData> carData, Action<> onHidePopup, Action<> onDone,
                                   ShowLayerType showLayerType);
inline Task<bool> ShowPopupCarRewardLayerInShop(Shared<CarData> carData, Action<> onHidePopup, Action<> onDone = {}) {
    return ShowPopupCarRewardLayer(std::move(carData), std::move(onHidePopup), std::move(onDone),
                                   ShowLayerType::PopupNormal);
}

}  // namespace menu
