#pragma once

#include "menu/market/detail/detail_view.h"
#include "menu/shared/items/accessories/accessory_detail_info.h"
#include "menu/shared/items/accessories/accessory_detail_passive.h"
#include "menu/shared/items/accessories/accessory_detail_preview.h"

namespace menu {

/// An accessory on offer, alone or beside the one that the player's car wears in that slot.
class MarketLayer_SellDataDetailAccessory : public MarketLayer_SellDataDetail_Base {
public:
    DESCRIBED(MarketLayer_SellDataDetailAccessory);

private:
    void SetupData(const Shared<MarketSellData>& data) override;
    bool StartComparison() override;
    void CheckBeforeBuying(Action<> goOn) override;

    Weak<AccessoryDetail_Info> accessoryDetailInfo;
    Weak<AccessoryDetail_Passive> accessoryDetailPassive;
    Weak<AccessoryDetail_Preview> accessoryDetailPreview;
    Weak<AccessoryDetail_Info> currentAccessoryDetailInfo;  ///< The player's.
    Weak<AccessoryDetail_Passive> currentAccessoryDetailPassive;
    Weak<AccessoryDetail_Info> otherAccessoryDetailInfo;
    Weak<AccessoryDetail_Passive> otherAccessoryDetailPassive;
    Weak<SceneObject> txtCannotUseThisItem;
};

}  // namespace menu
