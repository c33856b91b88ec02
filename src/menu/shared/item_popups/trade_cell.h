#pragma once

#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car_data.h"
#include "data/records/values/price.h"
#include "data/records/values/reward_item.h"
#include "engine/gui/text/text.h"
#include "engine/tasks/cancellation.h"
#include "menu/layer.h"
#include "menu/shared/rewards/fly/reward_effect.h"
#include "ui/icons/quality_displays.h"

namespace menu {

/// A car or an accessory that is being bought or sold, with its price.
class CarOrAccessoryCellItem : public Component {
public:
    DESCRIBED(CarOrAccessoryCellItem);

    /// The listed accessories add to its power.
    void SetCarData(const Shared<CarData>& carData, const List<Shared<AccessoryData>>& attachedAccessories);
    void SetAccessoryData(const Shared<AccessoryData>& accessoryData);
    void SetPrice(const Shared<Price>& price);
    /// Sends the price flying to its counter.
    void TriggerEffectSell();

private:
    void ShowKind(bool isCar);
    void ShowCombatItem(const AccessoryData& accessoryData, Quality quality);
    void ShowQuality(Weak<Sprite> background, Color priceColor);

    Weak<CarQualityDisplaySO> carQualityDisplaySO;
    Weak<AccessoryQualityDisplaySO> accessoryQualityDisplaySO;
    Weak<CombatItemIconSO> combatItemIconSO;
    Weak<Image> carBgImage;
    Weak<Graphic> pricePanel;
    Weak<Image> imageIcon;
    Weak<Text> textName;
    Weak<Text> textSubName;
    Weak<Text> textLevel;  ///< A car's.
    Weak<Text> textPower;
    Weak<Image> carIconImg;      ///< The car that an accessory is for.
    Weak<SceneObject> itemInfo;  ///< What an accessory does for a combat item.
    Weak<Image> combatItemIconImg;
    Weak<Text> levelCombatItemTxt;
    Weak<Image> Icon;
    Weak<Text> textPrice;
    Weak<RewardEffect> _rewardEffect_PF;

    Shared<RewardItem> _rewardItem;  ///< The price.
    CancellationSource _iconLoad;
    CancellationSource _carIconLoad;
    CancellationSource _currencyIconLoad;
};

}  // namespace menu
