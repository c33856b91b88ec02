#pragma once

#include "data/records/shop/car_pack.h"
#include "menu/shared/items/description_bubble.h"
#include "menu/shared/prices/price_buttons.h"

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

    /// Explains the lock.
    void OnShowPopupDes();

    Shared<data::CarPack> CarPack;

private:
    void WhenCreated() override;
    std::string LockText() const;
    Task<bool> Buy(PriceType priceType, Bill bill);

    CarPackPlace _place = CarPackPlace::Garage;
    Weak<PriceButtons> _priceButtons;
    Weak<Button> lockButton;
    Weak<Text> lockTxt;
    Weak<SceneObject> purchasedGO;
    Weak<Text> purchasedTxt;
    Weak<SceneObject> dimLockGO;
    Weak<DescriptionItem> descriptionItem;
};

/// Logs that the player looks at or buys a car on sale.
void TrackingBuyCarPack(int carId);

}  // namespace menu
