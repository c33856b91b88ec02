/*
 * Fills the shop's list section by section: a title first, then the packs or chests that the
 * configuration holds at that moment. The panels append to one shared list, so the order in which
 * they are called is the order on screen. They keep the place holders of the title and of the
 * first free chest, so that these can be found in the list later. `ShopTabs` picks the packs out
 * of the shop's layout.
 */
#include "menu/shop/list/section_panels.h"

#include "data/config/chest_queries.h"
#include "data/config/shop_queries.h"
#include "engine/core/describe.h"
#include "engine/platform/uuid.h"
#include "net/store/account/player_analytics.h"
#include "services/remote/remote_config.h"
#include "services/time/server_clock.h"

namespace menu {
namespace {

// The comparison includes this index, so banners first appear at index 8.
constexpr int LevelsBeforeBanners = 7;

template <class Record>
void Add(DynamicScrollViewData& list, Weak<DynamicScrollViewElement> cell, const Record& record) {
    list.AddElement(New<DynamicScrollViewPlaceHolder>(cell, record));
}

bool IsOnBanner(const String& chestId) {
    const auto now = RequestResponeHandler::UtcNow();
    // Both ends are exclusive: a banner is not yet open at the exact moment of `Start` and no
    // longer at `End`. One chest may have several windows, and any open one will do.
    return FirebaseManager::GetBannerChestRemoteData().Any(
        [&](const auto& window) { return window->ChestId == chestId && window->Start < now && now < window->End; });
}

List<String> OpenBanners() {
    if (DataManagerStatic::GetUserHighestCampaignLevelIndex() <= LevelsBeforeBanners) return {};
    return ConfigData::GetBannerChestIds().Where(&IsOnBanner);
}

void AddChests(DynamicScrollViewData& list, Weak<DynamicScrollViewElement> cell, const List<String>& ids) {
    for (const auto& id : ids) {
        // An id for which no chest is found is passed over, and the rest still follow.
        if (const auto chest = ConfigData::GetChestItemById(id)) Add(list, cell, chest);
    }
}

}  // namespace

DESCRIBE(ShopSectionPanel);
DESCRIBE(ChestShopPanel, FIELD(crateTitlePF), FIELD(chestNormalPF), FIELD(freeChestPF), FIELD(bannerChestPF));
DESCRIBE(GoldShopPanel, FIELD(goldTitlePF), FIELD(goldAdsPackPF));
DESCRIBE(CashShopPanel, FIELD(cashTitlePF), FIELD(cashBigPackPF), FIELD(cashSmallPackPF));

void ShopSectionPanel::AddTitle(DynamicScrollViewData& list, Weak<DynamicScrollViewElement> title) {
    // A new holder on each call, so one taken from an earlier fill no longer stands for the title.
    TitleHolder = New<DynamicScrollViewPlaceHolder>(title, Uuid::New());
    list.AddElement(TitleHolder);
}

void ChestShopPanel::InitChestPanel(DynamicScrollViewData& list) {
    AddTitle(list, crateTitlePF);
    AddChests(list, bannerChestPF, OpenBanners());
    AddChests(list, chestNormalPF, ConfigData::GetCarChestIds());
    AddChests(list, chestNormalPF, ConfigData::GetAccessoryChestIds());
    // The count before the free chests is also the index of the first one. With six elements
    // listed so far, it lands at index 6. If none is added, that index lies past the end, hence
    // the check before reading it.
    const int others = list.ElementPlaceHolders.Count();
    AddChests(list, freeChestPF, ConfigData::GetFreeChestInShopIds());
    const bool hasFree = list.ElementPlaceHolders.Count() > others;
    FreeChestHolder = hasFree ? list.ElementPlaceHolders[others] : nullptr;
}

void GoldShopPanel::InitGoldPanel(DynamicScrollViewData& list) {
    AddTitle(list, goldTitlePF);
    // Without the free pack the section still has its title.
    if (const auto freeGold = ShopTabs::FreeGold()) Add(list, goldAdsPackPF, freeGold);
}

void CashShopPanel::InitCashPanel(DynamicScrollViewData& list) {
    AddTitle(list, cashTitlePF);
    const auto items = ShopTabs::ItemsOf(ShopCashTabType::CASH);
    // The big pack goes above the small ones, wherever it stands in the layout.
    if (const auto big = ShopTabs::BigPack(items)) Add(list, cashBigPackPF, big);
    for (const auto& item : ShopTabs::SmallPacks(items)) Add(list, cashSmallPackPF, item);
}

namespace ShopTabs {

List<Shared<ShopCashItem>> ItemsOf(ShopCashTabType type) {
    const auto tab = ConfigData::GetShopCashLayout().Find([&](const auto& each) { return each->Type == type; });
    // Returns no list when the layout lacks the tab; `FreeGold` and `InitCashPanel` search the
    // result without checking it first.
    return tab ? tab->ShopCashItems : nullptr;
}

Shared<ShopCashItem> FreeGold() {
    return ItemsOf(ShopCashTabType::GOLD).Find([](const auto& item) { return item->Id == FreeGoldId; });
}

Shared<ShopCashItem> BigPack(const List<Shared<ShopCashItem>>& items) {
    // Takes the first big pack only, while `SmallPacks` leaves out all of them, so the two cover a
    // tab fully when it has at most one.
    return items.Find([](const auto& item) { return item->IsBigPack; });
}

List<Shared<ShopCashItem>> SmallPacks(const List<Shared<ShopCashItem>>& items) {
    return items.Where([](const auto& item) { return !item->IsBigPack; });
}

}  // namespace ShopTabs
}  // namespace menu
