#pragma once

#include "data/records/shop/car_pack.h"
#include "engine/audio/audio_clip.h"
#include "menu/shared/item_popups/car_model_sheet.h"
#include "menu/shared/item_popups/open.h"
#include "menu/shared/items/description_bubble.h"
#include "ui/layers/open_layer.h"

namespace menu {

/// What a car can carry, without any load. A tap explains it.
class CarPayloadInfoItem : public Component {
public:
    DESCRIBED(CarPayloadInfoItem);

    /// Hidden for a car without a capacity.
    void UpdatePayloadCapacity(const Shared<CarData>& carData);
    void HandleClickPayloadCapacity();

private:
    Weak<SceneObject> payloadCapacityGO;
    Weak<Text> payloadCapacityTxt;
    Weak<DescriptionItem> payloadDescription;
};

/// Presents a car on sale, and sells it for cash, for gold or for watching ads.
class PopupCarPackInfoLayer : public LayerBase {
public:
    DESCRIBED(PopupCarPackInfoLayer);

    /// Ignores an absent pack.
    void SetupData(const PopupCarPackInfoData& layerData);

    void OnBuyCarPackByGold() { Buy(PriceType::Gold); }
    void ClosePopup() { CloseLayer(LayerType::PopupCarPackInfoLayer); }
    void OnBuyCarPackByCash() { Buy(PriceType::Cash); }
    void OnWatchAdsClick() { BuyByAd(); }
    void ShowPopupLock();
    void CombatSkillInfoBtn();
    void OnShowCombatItemInfo(const Shared<CombatItemLevel>& combatItemLevel);

private:
    void SetupCarPrice();
    void SetupButton();
    void SetupAdsButton();
    void SetupItemLock();
    std::string LockText() const;
    void HidePrices();

    Task<> Buy(PriceType priceType);
    Task<> BuyByAd();
    Task<> SendPurchase(PriceType priceType);
    Task<> OnBuyCarPackSuccess();
    void TrackingBuyCarPack() const;

    Weak<Text> carNameTxt;
    Weak<Text> carSubNameTxt;
    Weak<CarModelSheet> _sheet;
    Weak<CarPayloadInfoItem> carPayloadInfoItem;
    Weak<Button> goldButton;
    Weak<Button> cashButton;
    Weak<Button> adsButton;
    Weak<Text> goldPriceTxt;
    Weak<Text> cashPriceTxt;
    Weak<Text> adsCountTxt;
    Weak<SceneObject> adsIcon;
    Weak<SceneObject> purchasedGO;
    Weak<Button> lockButton;
    Weak<Text> lockTxt;
    Weak<DescriptionItem> descriptionItem;
    Weak<SceneObject> closeButton;
    Weak<AudioClip> soundCurrency;
    Weak<AudioClip> soundNotEnoughMoney;

    Shared<data::CarPack> CarPack;
    Shared<data::CarData> CarData;
    Shared<Car> CarInfo;
};

/// Lets a combat item in that popup be tapped.
class PopupCarPackCombatItem : public Component {
public:
    DESCRIBED(PopupCarPackCombatItem);

    void OnMainButtonClick();

private:
    Weak<CombatItemElement> combatItemElement;
};

}  // namespace menu
