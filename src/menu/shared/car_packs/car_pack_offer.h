#pragma once

#include "data/records/shop/car_pack.h"
#include "engine/audio/audio_clip.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/text/text.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"
#include "menu/shared/items/description_bubble.h"

namespace menu {

/// Each place reports its ads by itself, and the one before a race counts them apart too.
enum class CarPackPlace { Garage, BeforeRace, Popup };
DESCRIBED_ENUM(CarPackPlace);

/// The ways to get a car on sale: for cash, for gold or for watching ads. While the car is locked it says what opens
/// it.
class CarPackOffer : public Component {
public:
    DESCRIBED(CarPackOffer);

    void SetupButton(Shared<data::CarPack> pack);

    void OnBuyCarPackByCash() { Buy(PriceType::Cash); }
    void OnBuyCarPackByGold() { Buy(PriceType::Gold); }
    void OnWatchAdsClick() { Buy(PriceType::Ads); }
    /// Explains the lock.
    void OnShowPopupDes();

    Shared<data::CarPack> CarPack;

private:
    void WhenCreated() override;
    void SetupButtonAds();
    std::string LockText() const;
    Task<> Buy(PriceType priceType);

    CarPackPlace _place = CarPackPlace::Garage;
    Weak<Button> cashButton;
    Weak<Button> goldButton;
    Weak<Button> adsButton;
    Weak<Button> lockButton;
    Weak<Text> lockTxt;
    Weak<Text> cashPriceTxt;
    Weak<Text> goldPriceTxt;
    Weak<Text> adsCountTxt;
    Weak<SceneObject> adsIcon;
    Weak<SceneObject> purchasedGO;
    Weak<SceneObject> dimLockGO;
    Weak<DescriptionItem> descriptionItem;
    Weak<AudioClip> soundCurrency;
    Weak<AudioClip> soundNotEnoughMoney;
};

/// Logs that the player looks at or buys a car on sale.
void TrackingBuyCarPack(int carId);

}  // namespace menu
