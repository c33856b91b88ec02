#pragma once

#include "engine/gui/controls/scroll_view.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/market/sorting/sorting_board.h"
#include "ui/icons/icon_tables.h"
#include "ui/pools/mono_pool.h"

namespace menu {

/// A car model or a type of accessory, with all that is on offer of it.
struct MarketCatalogEntry {
    std::string Name;
    std::string Detail;
    std::string IconKey;  ///< Or else `Icon`.
    Weak<Sprite> Icon;
    std::vector<int> Prices;
    Action<> OnClick;
};

/// What the catalogue says of it: how many there are, and the lowest price.
class MarketLayer_Purchase_Catalog_Item : public Component {
public:
    DESCRIBED(MarketLayer_Purchase_Catalog_Item);

    void Init(MarketCatalogEntry entry);

private:
    void OnItemClick() { _onClick(); }

    Weak<Image> imageIcon;
    Weak<Text> textName;
    Weak<Text> typeName;
    Weak<Text> textNumberCarSell;
    Weak<Text> textMinPrice;
    Action<> _onClick;
    CancellationSource _iconLoad;
};

/// The entries under one heading.
class MarketLayer_Purchase_Catalog_Row : public Component {
public:
    DESCRIBED(MarketLayer_Purchase_Catalog_Row);

    /// Without a name there is no heading.
    void Init(const std::string& name, std::vector<MarketCatalogEntry> entries);

private:
    void WhenCreated() override { _items = {itemSource, container}; }

    Weak<SceneObject> titleObject;
    Weak<Text> className;
    Weak<MarketLayer_Purchase_Catalog_Item> itemSource;
    Weak<Transform> container;
    MonoPool<MarketLayer_Purchase_Catalog_Item> _items;
};

/// Lists every car model by class, or every type of accessory, whether or not any is on offer.
class MarketLayer_Purchase_CatalogPanel : public Component {
public:
    DESCRIBED(MarketLayer_Purchase_CatalogPanel);

    void InitCars(const List<Shared<MarketSellData>>& listings);
    void InitAccessories(const List<Shared<MarketSellData>>& listings);

private:
    void WhenCreated() override;
    void ShowCars(bool isAscending);

    Weak<MarketLayer_SortingBoard> sortingClass;
    Weak<MarketLayer_Purchase_Catalog_Row> dataClassSource;
    Weak<ScrollView> scrollRect;
    Weak<AccessoryIconDefaultSO> accessoryIconDefaultSO;

    List<Shared<MarketSellData>> _cars;
    MonoPool<MarketLayer_Purchase_Catalog_Row> _rows;
};

}  // namespace menu
