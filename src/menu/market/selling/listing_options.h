#pragma once

#include "engine/gui/controls/button.h"
#include "menu/market/goods/goods_cell.h"
#include "menu/market/open.h"
#include "menu/market/selling/listing_terms.h"
#include "menu/shared/items/accessories/accessory_info.h"
#include "menu/shared/items/cars/car_sheet.h"
#include "ui/layers/layer_base.h"

namespace menu {

/// Asks once more before something is on offer. What has run out can be offered again as it was, changed, or taken
/// back.
class MarketLayer_SellPanel_PopupListingOptions : public LayerBase {
public:
    DESCRIBED(MarketLayer_SellPanel_PopupListingOptions);

    void SetupData(Shared<MarketSellData> data, ListingOptionsState state, bool isFirstTime);

private:
    void TransitionToState(ListingOptionsState state);
    void OnCancelClick();
    void OnConfirmButtonClicked();
    void OnExtendButtonClicked();
    void OnModifyButtonClicked();
    void OnUnlistButtonClicked();

    /// The key of a tap on the way to an offer.
    void TrackListing(const std::string& action) const;
    void Close();

    Weak<Text> title;
    Weak<SceneObject> hint;
    Weak<CarOrAccessoryCellItem> goods;
    Weak<CarQualityItem> carRanks;
    Weak<AccessoryTitleInfo> accessoryRank;
    Weak<Text> listingDurationTxt;
    Weak<ListingTerms> terms;
    Weak<SceneObject> confirmButtons;
    Weak<SceneObject> modifyButtons;
    Weak<Button> btnConfirm;
    Weak<Button> btnExtend;

    Shared<MarketSellData> _sellData;
    bool IsSelling = true;  ///< It has not been on offer before.
};

}  // namespace menu
