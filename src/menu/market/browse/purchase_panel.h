#pragma once

#include "engine/gui/controls/recycling_list.h"
#include "engine/gui/controls/toggle.h"
#include "menu/market/browse/catalog.h"
#include "menu/market/detail/accessory_detail_view.h"
#include "menu/market/detail/car_detail_view.h"
#include "menu/market/filters/filter_panel.h"

namespace menu {

/// Where the player looks for something to buy: first they choose cars or accessories, then they see all that is on
/// offer, or a catalogue that leads to the offers of one model or type.
class MarketLayer_PurChasePanel : public Component {
public:
    DESCRIBED(MarketLayer_PurChasePanel);

    /// The choice between cars and accessories.
    void Init();
    /// Closes what lies over the list, or leaves the list. False at the choice, from where there is no step back.
    bool GoBack();

    MarketItemType ItemType() const { return _marketItemType; }

private:
    void WhenCreated() override;
    void WhenDestroyed() override;

    void OnButtonCarClick() { ChooseItemType(MarketItemType::Car); }
    void OnButtonAccessoryClick() { ChooseItemType(MarketItemType::Accessory); }
    void OnButtonSwitchClick();
    void ChooseItemType(MarketItemType itemType);
    void OnButtonAllCarClick(bool isOn);
    void OnButtonCatalogCarClick(bool isOn);
    void OnShowTypeChanged(MarketShowType showType);

    Task<> OnItemTypeChanged();
    /// Says what the list and its tabs hold.
    void NameGoods();
    Task<> GetData(MarketItemType itemType);
    void ShowAll();
    void ShowCatalog();
    /// Filters and orders what has been fetched.
    void InitData();

    void OnSelectMarketItem(Shared<MarketSellData> item);
    void OnCatalogCarItemClick(Shared<Car> car);
    void OnCatalogAccessoryItemClick(AccessoryType type);
    void ShowOffersOfCatalog();
    /// From the offers of one model or type back to the catalogue. False anywhere else.
    bool LeaveModel();
    void ShowFilter();
    void OnBuyItemFromMarketDone(bool isSuccess, Shared<MarketSellData> buyItem);
    std::pair<Shared<MarketSellData>, int> GetDataByIndex(int index) const;

    bool AreCars() const { return _marketItemType == MarketItemType::Car; }
    Weak<MarketLayer_Filter_Base> Filter() const {
        if (AreCars()) return carFilter;
        return accessoryFilter;
    }
    List<Shared<MarketSellData>>& Listings() { return AreCars() ? _marketSellDataCar : _marketSellDataAccessory; }

    Weak<SceneObject> selectButtons;
    Weak<SceneObject> browseView;
    Weak<SceneObject> allDataObj;
    Weak<MarketLayer_Purchase_CatalogPanel> catalogPanel;
    Weak<Text> textTitle;
    Weak<Text> textButtonSwitch;
    Weak<Toggle> toggleAll;
    Weak<Toggle> toggleCatalog;
    Weak<Text> txtAllTitle;
    Weak<Text> txtCatalog;
    std::vector<Weak<Image>> Icon;       ///< Of the two tabs.
    std::vector<Weak<Sprite>> ListIcon;  ///< Theirs for cars, then for accessories.
    Weak<MarketLayer_SortingBoard> sortingBoard;
    Weak<RecyclingList> allData;
    Weak<SceneObject> ObjectNoResult;
    Weak<MarketLayer_CarFilter> carFilter;
    Weak<MarketLayer_AccessoryFilter> accessoryFilter;
    Weak<MarketLayer_SellDataDetailCar> sellDataDetailCar;
    Weak<MarketLayer_SellDataDetailAccessory> sellDataDetailAccessory;
    Weak<BuyItemOnMarketDone> buyItemOnMarketDone;

    MarketItemType _marketItemType = MarketItemType::Car;
    MarketShowType _marketShowType = MarketShowType::All;
    List<Shared<MarketSellData>> _marketSellDataCar;
    List<Shared<MarketSellData>> _marketSellDataAccessory;
    List<Shared<MarketSellData>> _filterResult;  ///< As the list shows them.
};

}  // namespace menu
