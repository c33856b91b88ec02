#pragma once

#include "menu/market/goods/goods_cell.h"

namespace menu {

/// An offer in the list. A tap opens it.
class MarketLayer_PurchaseAll_Item : public Component {
public:
    DESCRIBED(MarketLayer_PurchaseAll_Item);

    void SetupItem(Shared<MarketSellData> data);
    const Shared<MarketSellData>& Data() const { return _data; }

private:
    void OnButtonItemClick();

    Weak<CarOrAccessoryCellItem> goods;
    Shared<MarketSellData> _data;
};

}  // namespace menu
