#pragma once

#include "data/records/enums/car_enums.h"
#include "menu/shared/item_popups/open.h"
#include "menu/shared/items/cars/car_detail.h"
#include "ui/layers/open_layer.h"

namespace menu {

/// Lists where the player gets more fragments of a car.
class PopupFragmentRetrive : public LayerBase {
public:
    DESCRIBED(PopupFragmentRetrive);

    /// Without a blueprint it speaks of all cars.
    void SetupData(Shared<BlueprintDataObject> blueprintDataObject);

    void TrackingShopButton();
    void ClosePopup() { CloseLayer(LayerType::PopupFragmentRetrive); }
    void TrackingRaceButton();

private:
    void WhenCreated() override;
    void WhenDestroyed() override;

    void LoadData();
    void OnAddBlueprintFragmentValue(int carID, int blueprintIncreaseValue);

    Weak<Image> _carIcon;
    Weak<Text> _carNameText;
    Weak<Text> _carSubNameText;
    Weak<FragmentBar> _fragmentBar;
    Weak<SceneObject> accessoryInfo;    ///< What is said of the car.
    Weak<SceneObject> whereToGetTitle;  ///< In its place when there is none.

    Shared<BlueprintDataObject> _blueprintDataObject;
    CancellationSource _carIconLoad;
};

/// Opens it for all cars.
class ButtonMoreBluePrint : public Component {
public:
    DESCRIBED(ButtonMoreBluePrint);

    void OpenPopupMoreBluePrint() { ShowPopupFragmentRetrieve({}); }
};

/// One of the ways.
class WayItem : public Component {
public:
    DESCRIBED(WayItem);

    void ShowCampaignLayer();
    void ShowShopLayer();

private:
    void WhenEnabled() override;

    Weak<Text> _mainWayText;
    FragmentRetriveType _popupFragmentRetriveType = FragmentRetriveType::Store;
    Weak<Image> _iconImage;
    Weak<Sprite> _shopSprite;
    Weak<Sprite> _raceSprite;
};

}  // namespace menu
