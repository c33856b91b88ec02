#pragma once

#include "engine/gui/controls/button.h"
#include "menu/market/goods/goods_cell.h"

namespace menu {

/// Shows what the player has just bought, and leads to it.
class BuyItemOnMarketDone : public Component {
public:
    DESCRIBED(BuyItemOnMarketDone);

    /// `data` is from the bill, where the goods have the ids that they now have in the garage.
    void Init(Shared<MarketSellData> data);
    /// Closes it. False when it does not show.
    bool GoBack();

private:
    void OnClosePopup();
    void OnGoToGarage();
    /// The car to go to. Absent when the player has none that the accessory fits.
    Shared<CarData> CarToShow() const;

    Weak<CarOrAccessoryCellItem> carOrAccessoryCellItem;
    Weak<Button> goToGarageButton;
    Shared<MarketSellData> Data;
};

}  // namespace menu
