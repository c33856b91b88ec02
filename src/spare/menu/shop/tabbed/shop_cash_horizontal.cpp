#include "spare/menu/shop/tabbed/shop_cash_horizontal.h"

#include <algorithm>

#include "data/config/unlock_queries.h"
#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"
#include "engine/platform/screen.h"
#include "menu/shared/events/tutorial_controls.h"
#include "net/store/player.h"
#include "services/analytics/analytics.h"
#include "services/sound/sound_manager.h"

namespace menu {

DESCRIBE(ShopCashHorizontal::ShopCashTabLayer, FIELD(tabType), FIELD(tabToggle), FIELD(tabLayer), FIELD(Unlocked));
DESCRIBE(ShopCashHorizontal, FIELD(tabLayers), FIELD(_targetUiTutorial_Chest), FIELD(SlideSoundEffect),
         FIELD(slideInDistance), FIELD(slideInDuration));
DESCRIBE(ShopCashLayerTabSwipeInput, FIELD(shopCashLayer), FIELD(SwipeInputThresholdPercents));

namespace {

const char* ClickKeyOf(ShopCashTabType type) {
    switch (type) {
        case ShopCashTabType::GOLD: return "ui_shop_gold";
        case ShopCashTabType::CASH: return "ui_shop_cash";
        case ShopCashTabType::CHEST: return "ui_shop_crate";
        default: return nullptr;
    }
}

}  // namespace

void ShopCashHorizontal::WhenCreated() {
    LayerBase::WhenCreated();
    for (int index = 0; index < std::ssize(tabLayers); ++index) {
        tabLayers[index].tabToggle->OnValueChange += Bind(this, [this, index](bool isOn) {
            if (isOn) OnShopCashTabClick(index);
        });
    }
    EventManager::GetToggleGotoChestTutorial.Set(Bind(this, [this] { return _targetUiTutorial_Chest; }));
}

void ShopCashHorizontal::SetupData(ShopCashLayerData layerData) {
    for (auto& tab : tabLayers) {
        tab.Unlocked =
            tab.tabType != ShopCashTabType::CHEST || ConfigData::IsUnlocked("Chest", DataManagerStatic::PlayerData());
        tab.tabToggle->SetInteractable(tab.Unlocked);
    }
    const auto wanted = std::ranges::find_if(
        tabLayers, [&](const auto& tab) { return tab.Unlocked && tab.tabType == layerData.TabType; });
    const auto shown =
        wanted != tabLayers.end() ? wanted : std::ranges::find(tabLayers, true, &ShopCashTabLayer::Unlocked);
    ShowPage(static_cast<int>(shown - tabLayers.begin()), 0);
}

void ShopCashHorizontal::OnShopCashTabClick(int tabIndex) {
    if (const auto* const key = ClickKeyOf(tabLayers.at(tabIndex).tabType))
        FirebaseManager::FirebaseUITrackingLog("ui_shop", String(key));
    ShowPage(tabIndex, tabIndex > _currentTab ? slideInDistance : -slideInDistance);
}

int ShopCashHorizontal::NeighbourOf(int tabIndex, int step) const {
    const int count = static_cast<int>(tabLayers.size());
    do {
        tabIndex = (tabIndex + step + count) % count;
    } while (!tabLayers.at(tabIndex).Unlocked);
    return tabIndex;
}

void ShopCashHorizontal::SwitchTab(bool fromRightSide) {
    SoundManager::Instance()->PlayOneShotFx(SlideSoundEffect);
    ShowPage(NeighbourOf(_currentTab, fromRightSide ? -1 : 1), fromRightSide ? -slideInDistance : slideInDistance);
}

void ShopCashHorizontal::ShowPage(int tabIndex, float slideFrom) {
    _slide.Complete();
    _currentTab = tabIndex;
    for (int index = 0; index < std::ssize(tabLayers); ++index) {
        const auto& tab = tabLayers.at(index);
        tab.tabToggle->SetIsOnWithoutNotify(index == tabIndex, true);
        if (index != tabIndex) tab.tabLayer->SetActive(false);
    }
    const auto page = tabLayers.at(tabIndex).tabLayer;
    page->Show();
    if (slideFrom == 0) return;

    const auto rect = RectTransform::Of(page);
    rect->SetAnchoredX(slideFrom);
    _slide = Tweens::Slide(rect, Along::X, 0, slideInDuration);
}

Tween ShopCashLayerTabSwipeInput::ResetScrollSmoothly(Weak<ScrollView> scroll) {
    constexpr float Seconds = 0.5f;
    return Tweens::Scroll(scroll, Along::Y, 1, Seconds);
}

void ShopCashLayerTabSwipeInput::OnEndDrag(const PointerEvent& event) {
    const float travelled = event.Position.x - event.PressPosition.x;
    const float needed = SwipeInputThresholdPercents / 100 * static_cast<float>(Screen::Width());
    if (std::abs(travelled) >= needed) shopCashLayer->SwitchTab(travelled > 0);
}

}  // namespace menu
