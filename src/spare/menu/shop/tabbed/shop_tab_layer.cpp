#include "spare/menu/shop/tabbed/shop_tab_layer.h"

#include <algorithm>

#include "data/config/chest_queries.h"
#include "engine/core/describe.h"
#include "engine/scene/instantiate.h"
#include "menu/shared/events/tutorial_controls.h"
#include "menu/shop/list/section_panels.h"
#include "menu/shop/packs/free_chest.h"
#include "services/events/store_events.h"
#include "ui/basics/widget_tools.h"

namespace menu {
namespace {

List<String> ChestsOnSale() {
    auto ids = ConfigData::GetCarChestIds().Copy();
    ids.AddRange(ConfigData::GetAccessoryChestIds());
    return ids;
}

}  // namespace

DESCRIBE(ShopTabLayer, FIELD(tabCanvasGroup), FIELD(_scroll));
DESCRIBE(GoldTabLayer, FIELD(goldAdsPack));
DESCRIBE(CashTabLayer, FIELD(_cashBigPack), FIELD(_cashSmallPack));
DESCRIBE(ChestTabLayerNew, FIELD(_pricedChest), FIELD(_freeChest), FIELD(_content));
DESCRIBE(ChestPack, FIELD(_chestType), FIELD(_chestPackType));
DESCRIBE(ChestTabLayer, FIELD(_chestPackTypes));

void ShopTabLayer::Show() {
    if (!std::exchange(_isSetupDone, true)) Setup();
    SetActive(true);
    _scroll->SetVerticalPosition(1);
}

void ShopTabLayer::SetActive(bool isActive) {
    TUtilitis::SetActive(tabCanvasGroup, isActive);
}

void GoldTabLayer::WhenCreated() {
    EventManager::UpdateLocalDataDone += Bind(this, &GoldTabLayer::Setup);
}

void GoldTabLayer::Setup() {
    const auto freeGold = ShopTabs::FreeGold();
    goldAdsPack->GetObject()->SetActive(static_cast<bool>(freeGold));
    if (freeGold) goldAdsPack->Setup(freeGold);
}

void CashTabLayer::WhenCreated() {
    EventManager::UpdateLocalDataDone += Bind(this, &CashTabLayer::Setup);
}

void CashTabLayer::Setup() {
    const auto items = ShopTabs::ItemsOf(ShopCashTabType::CASH);
    if (const auto big = ShopTabs::BigPack(items)) _cashBigPack->Setup(big);

    const auto small = ShopTabs::SmallPacks(items);
    for (int slot = 0; slot < std::ssize(_cashSmallPack); ++slot) {
        const auto& pack = _cashSmallPack.at(static_cast<std::size_t>(slot));
        pack->GetObject()->SetActive(small.HasIndex(slot));
        if (small.HasIndex(slot)) pack->Setup(small[slot]);
    }
}

void ChestTabLayerNew::WhenCreated() {
    EventManager::GetUiChestTutorial.Set(Bind(this, &ChestTabLayerNew::GetChestTutorialUi));
}

Weak<TargetUiTutorialTap> ChestTabLayerNew::GetChestTutorialUi() const {
    const auto freeChest = _content->FindInChildren<FreeChest>();
    return freeChest ? freeChest->TargetUiTutorial() : nullptr;
}

void ChestTabLayerNew::Setup() {
    const auto add = [this](Weak<ChestPackBase> pack, const List<String>& ids) {
        for (const auto& id : ids) {
            if (const auto chest = ConfigData::GetChestItemById(id)) Instantiate(pack, _content)->SetData(chest, {});
        }
    };
    add(_pricedChest, ChestsOnSale());
    add(_freeChest, ConfigData::GetFreeChestInShopIds());
}

void ChestTabLayer::Setup() {
    for (const auto& id : ChestsOnSale()) {
        const auto chest = ConfigData::GetChestItemById(id);
        const auto slot =
            std::ranges::find_if(_chestPackTypes, [&](const auto& pack) { return chest && pack->Suits(*chest); });
        if (slot != _chestPackTypes.end()) (*slot)->SetData(chest, {});
    }
}

}  // namespace menu
