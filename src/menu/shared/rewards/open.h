#pragma once

#include "engine/core/handler.h"
#include "engine/gui/rect_transform.h"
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

// Bubbles that explain one thing of a pack or a reward. Each points at the tapped item; without one it lies at the foot
// of the screen. `EventManager::OnHidePopupPackInfo` tells when it has closed.

struct PopupPackDetailCarData {
    Shared<data::CarData> CarData;
    Weak<RectTransform> ItemRect;
    float ScalePanel = 1;
};
Task<> ShowPopupPackDetailCar(PopupPackDetailCarData detailCarData, Action<> onDone = {});

struct PopupPackDetailAccessoryData {
    Shared<data::AccessoryData> AccessoryData;
    Weak<engine::RectTransform> RectTransform;
};
Task<> ShowPopupPackDetailAccessory(PopupPackDetailAccessoryData detailAccessoryData, Action<> onDone = {});

struct PopupPackDetailRewardData {
    Shared<data::RewardItem> RewardItem;
    Weak<RectTransform> ItemRect;
};
Task<> ShowPopupPackDetailReward(PopupPackDetailRewardData popupData, Action<> onDone = {});

/// Whether one of them has something to say about the reward.
bool HasPackDetail(const RewardItem& reward);

struct RewardTutorialLayerData {
    float ExtraCash = 0;  ///< It has been credited already.
};

/// Hands over the first tutorial's rewards. `EventManager::OnHideRewardTutorial` tells when it has closed.
Task<> ShowPopupRewardTutorial(RewardTutorialLayerData layerData, Action<> onDone = {});

struct PopupPossibleCarLayerData {
    List<int> PossibleCars;  ///< Their designs.
};

/// Lists the cars that an accessory may turn out to be for.
Task<> ShowPopupPossibleCar(PopupPossibleCarLayerData popupData, Action<> onDone = {});

/// Lets the player choose among the places where a quest's task can be done, each named by its screen.
Task<> ShowPopupLocator(List<LayerType> layerTypes, Action<> onDone = {});

}  // namespace menu
