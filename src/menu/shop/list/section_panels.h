#pragma once

#include "data/records/shop/shop_cash.h"
#include "menu/layer.h"
#include "ui/dynamic_list/dynamic_scroll_view.h"

// The sections of the shop's list. Each adds a title and its packs at the end of the list.
namespace menu {

class ShopSectionPanel : public Component {
public:
    DESCRIBED(ShopSectionPanel);

    /// By which the shop finds the section.
    DynamicScrollViewData::PlaceHolder TitleHolder;

protected:
    void AddTitle(DynamicScrollViewData& list, Weak<DynamicScrollViewElement> title);
};

class ChestShopPanel : public ShopSectionPanel {
public:
    DESCRIBED(ChestShopPanel);

    void InitChestPanel(DynamicScrollViewData& list);

    DynamicScrollViewData::PlaceHolder FreeChestHolder;  ///< Absent when there is no free chest.

private:
    Weak<DynamicScrollViewElement> crateTitlePF;
    Weak<DynamicScrollViewElement> chestNormalPF;
    Weak<DynamicScrollViewElement> freeChestPF;
    Weak<DynamicScrollViewElement> bannerChestPF;
};

class GoldShopPanel : public ShopSectionPanel {
public:
    DESCRIBED(GoldShopPanel);

    void InitGoldPanel(DynamicScrollViewData& list);

private:
    Weak<DynamicScrollViewElement> goldTitlePF;
    Weak<DynamicScrollViewElement> goldAdsPackPF;
};

class CashShopPanel : public ShopSectionPanel {
public:
    DESCRIBED(CashShopPanel);

    void InitCashPanel(DynamicScrollViewData& list);

private:
    Weak<DynamicScrollViewElement> cashTitlePF;
    Weak<DynamicScrollViewElement> cashBigPackPF;
    Weak<DynamicScrollViewElement> cashSmallPackPF;
};

/// What the design has on a tab of the shop. Absent parts give an empty list.
namespace ShopTabs {

inline constexpr int FreeGoldId = 1;

List<Shared<ShopCashItem>> ItemsOf(ShopCashTabType type);
Shared<ShopCashItem> FreeGold();
/// The one that is shown large, if there is one.
Shared<ShopCashItem> BigPack(const List<Shared<ShopCashItem>>& items);
List<Shared<ShopCashItem>> SmallPacks(const List<Shared<ShopCashItem>>& items);

}  // namespace ShopTabs
}  // namespace menu
