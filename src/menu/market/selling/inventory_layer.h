#pragma once

#include "engine/gui/controls/recycling_list.h"
#include "engine/gui/controls/toggle.h"
#include "menu/market/goods/goods_cell.h"
#include "menu/market/sorting/sorting_board.h"
#include "ui/layers/layer_base.h"

namespace menu {

/// Something that the player could put up.
class MarketLayer_SellPanel_InventoryItem : public Component {
public:
    DESCRIBED(MarketLayer_SellPanel_InventoryItem);

    void SetupItem(const MarketInventoryData& data);

private:
    void OnClickShowMarketListingItemLayer();

    Weak<CarOrAccessoryCellItem> goods;
    Weak<SceneObject> lockMark;
    Weak<SceneObject> carEquipAccTag;  ///< The car wears something.
    MarketInventoryData _data;
};

/// Lets the player pick what to sell: any car but the one that they race with, and any accessory that no car wears.
class MarketInventoryLayer : public LayerBase {
public:
    DESCRIBED(MarketInventoryLayer);

    void InitLayer(int slotIndex);

private:
    enum class InventoryListingType { All, Car, Accessory };

    void WhenCreated() override;

    void OnAllToggleValueChanged(bool isOn) { OnChangeToggleValue(isOn, InventoryListingType::All); }
    void OnCarToggleValueChanged(bool isOn) { OnChangeToggleValue(isOn, InventoryListingType::Car); }
    void OnAccessoryToggleValueChanged(bool isOn) { OnChangeToggleValue(isOn, InventoryListingType::Accessory); }
    void OnChangeToggleValue(bool isOn, InventoryListingType type);
    void InitPanel();
    List<MarketInventoryData> Items() const;
    void Close() { CloseTopLayer(); }

    Weak<Toggle> allToggle;
    Weak<MarketLayer_SortingBoard> sortingBoard;
    Weak<RecyclingList> list;
    Weak<SceneObject> objectNoResult;

    int CurrentSlotIndex = 0;
    InventoryListingType InventorySortingType = InventoryListingType::All;
};

}  // namespace menu
