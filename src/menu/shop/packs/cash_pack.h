#pragma once

#include <vector>

#include "engine/gui/graphics/image.h"
#include "menu/shop/packs/gold_ads_pack.h"

namespace menu {

/// Sells cash for gold.
class CashPack : public Component, public ShopRowItem, public IDataLoader {
public:
    DESCRIBED(CashPack);

    void Setup(Shared<ShopCashItem> item) override;
    void LoadData(const std::any& data) override { Setup(std::any_cast<Shared<ShopCashItem>>(data)); }
    void Buy() { OnBuyCashPack(); }

private:
    Task<> OnBuyCashPack();

    Weak<Text> reward;
    Weak<Text> price;
    Weak<Image> iconItem;
    std::vector<Weak<Button>> buyButton;
    Shared<ShopCashItem> currentItem;
    bool _isBuying = false;
};

}  // namespace menu
