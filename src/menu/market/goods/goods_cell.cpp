#include "menu/market/goods/goods_cell.h"

namespace menu {

void ShowGoods(CarOrAccessoryCellItem& cell, const MarketSellData& listing) {
    if (listing.CarData) {
        cell.SetCarData(listing.CarData, listing.AttachedAccessories);
    } else {
        cell.SetAccessoryData(listing.AccessoryData);
    }
    cell.SetPrice(listing.Price);
}

}  // namespace menu
