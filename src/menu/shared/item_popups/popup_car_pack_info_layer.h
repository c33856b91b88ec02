#pragma once

#include "menu/shared/car_packs/car_pack_offer.h"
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

    void ClosePopup() { CloseLayer(LayerType::PopupCarPackInfoLayer); }
    void CombatSkillInfoBtn();
    void OnShowCombatItemInfo(const Shared<CombatItemLevel>& combatItemLevel);

private:
    Weak<Text> carNameTxt;
    Weak<Text> carSubNameTxt;
    Weak<CarModelSheet> _sheet;
    Weak<CarPayloadInfoItem> carPayloadInfoItem;
    Weak<CarPackOffer> _offer;
    Weak<SceneObject> _prices;
    Weak<SceneObject> closeButton;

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
