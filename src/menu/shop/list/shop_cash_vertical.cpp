#include "menu/shop/list/shop_cash_vertical.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "data/config/unlock_queries.h"
#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"
#include "menu/campaign/open.h"
#include "menu/shared/events/tutorial_controls.h"
#include "menu/shop/events.h"
#include "menu/shop/packs/free_chest.h"
#include "net/store/economy/chests.h"
#include "net/store/economy/free_rewards.h"
#include "net/store/player.h"
#include "services/events/screen_events.h"
#include "services/events/store_events.h"
#include "ui/layers/open_layer.h"

namespace menu {

DESCRIBE(FreeOfferDots, FIELD(goldFreeNotificationNode), FIELD(chestFreeNotificationNode));
DESCRIBE(ShopCashVertical::ShopTabToggle, FIELD(TabType), FIELD(TabToggle));
DESCRIBE(ShopCashVertical, FIELD(dynamicScrollViewData), FIELD(tabToggles), FIELD(chestShopPanel), FIELD(goldShopPanel),
         FIELD(cashShopPanel), FIELD(_targetUiTutorial_Chest), FIELD(_scrollDuration));

void FreeOfferDots::WhenStarted() {
    for (const auto& node : {goldFreeNotificationNode, chestFreeNotificationNode}) node->SetAnimationEnabled(false);
}

void FreeOfferDots::EachFrame() {
    const auto follow = [](bool isFree, bool& wasFree, const Weak<NotificationNode>& node) {
        if (std::exchange(wasFree, isFree) != isFree) node->SetState(isFree);
    };
    follow(DataManagerStatic::HasFreeGold(), _hasFreeGold, goldFreeNotificationNode);
    follow(DataManagerStatic::HasFreeChest(), _hasFreeChest, chestFreeNotificationNode);
}

void ShopCashVertical::WhenCreated() {
    LayerBase::WhenCreated();
    dynamicScrollViewData->ScrollControl()->OnValueChanged += Bind(this, [this](Vector2) { OnHandleScroll(); });
    for (const auto& tab : tabToggles) {
        tab.TabToggle->OnValueChange += Bind(this, [this, type = tab.TabType](bool isOn) {
            if (isOn) JumpToTab(type, true);
        });
    }
    EventManager::GetToggleGotoChestTutorial.Set(Bind(this, [this] { return _targetUiTutorial_Chest; }));
    EventManager::GetUiChestTutorial.Set(Bind(this, &ShopCashVertical::GetChestTutorialUi));
    EventManager::UpdateLocalDataDone += Bind(this, &ShopCashVertical::ReloadData);
    EventManager::OnBannerChestEnded += Bind(this, &ShopCashVertical::ReloadData);
    EventManager::OnShowLayerComplete += Bind(this, [this](Shared<ShowLayerData>) {
        _setupComplete =
            _setupComplete && LayerManager::Instance()->GetShowingLayerType().Contains(LayerType::ShopCashLayer);
    });
}

void ShopCashVertical::WhenDestroyed() {
    _jump.Kill();
}

void ShopCashVertical::SetupData(ShopCashLayerData data) {
    _requestedTab = data.TabType;
    InitShopCash(true);
    if (!data.IsForFreeChest) return;
    _jump.Kill();
    ShowFreeChest();
}

/// It lies below all the others.
void ShopCashVertical::ShowFreeChest() const {
    if (!chestShopPanel->FreeChestHolder) return;
    dynamicScrollViewData->JumpToElementMiddle(chestShopPanel->FreeChestHolder->HashCode);
    dynamicScrollViewData->UpdateScroll();
}

void ShopCashVertical::ReloadData() {
    if (DataManagerStatic::PlayerData()) InitShopCash(false);
}

ShopCashTabType ShopCashVertical::SectionToOpen() const {
    const bool isMissing =
        _requestedTab == ShopCashTabType::PACK || (_requestedTab == ShopCashTabType::CHEST && !_isUnlockChest);
    return isMissing ? ShopCashTabType::GOLD : _requestedTab;
}

void ShopCashVertical::InitShopCash(bool isReset) {
    _isUnlockChest = ConfigData::IsUnlocked("Chest", DataManagerStatic::PlayerData());
    ToggleOf(ShopCashTabType::CHEST)->GetObject()->SetActive(_isUnlockChest);
    dynamicScrollViewData->ClearData();
    chestShopPanel->TitleHolder = nullptr;
    if (_isUnlockChest) chestShopPanel->InitChestPanel(*dynamicScrollViewData);
    goldShopPanel->InitGoldPanel(*dynamicScrollViewData);
    cashShopPanel->InitCashPanel(*dynamicScrollViewData);

    if (isReset) {
        const auto section = SectionToOpen();
        for (const auto& tab : tabToggles) tab.TabToggle->SetIsOnWithoutNotify(tab.TabType == section);
        JumpToTab(section, false);
    } else {
        dynamicScrollViewData->UpdateScroll();
        CheckAutoTurnTab();
    }
    _setupComplete = true;
}

DynamicScrollViewData::PlaceHolder ShopCashVertical::TitleOf(ShopCashTabType type) const {
    if (type == ShopCashTabType::CHEST) return chestShopPanel->TitleHolder;
    if (type == ShopCashTabType::GOLD) return goldShopPanel->TitleHolder;
    return type == ShopCashTabType::CASH ? cashShopPanel->TitleHolder : nullptr;
}

Weak<ToggleEffector> ShopCashVertical::ToggleOf(ShopCashTabType type) const {
    const auto found = std::ranges::find(tabToggles, type, &ShopTabToggle::TabType);
    return found == tabToggles.end() ? Weak<ToggleEffector>() : found->TabToggle;
}

void ShopCashVertical::InitShopTabLimit() {
    const auto& list = *dynamicScrollViewData;
    std::vector<ShopCashTabType> sections;
    for (const auto type : {ShopCashTabType::CHEST, ShopCashTabType::GOLD, ShopCashTabType::CASH}) {
        if (TitleOf(type)) sections.push_back(type);
    }
    _tabShopLimit.clear();
    if (sections.empty()) return;

    const auto topOf = [&](ShopCashTabType type) { return list.GetAnchorYToElementTop(TitleOf(type)->HashCode); };

    // The last section may be too short to reach the top, so all begin a little earlier.
    const float shortOfTop = std::trunc(list.ScrollControl()->Viewport()->Height() - list.Content()->Height() +
                                        std::abs(std::trunc(topOf(sections.back()))));
    const float offset = std::max(1.0f, shortOfTop * 1.2f);
    for (std::size_t index = 0; index < sections.size(); ++index) {
        const bool isLast = index + 1 == sections.size();
        const int next =
            isLast ? std::numeric_limits<int>::max() : std::abs(static_cast<int>(topOf(sections[index + 1]) - offset));
        _tabShopLimit.push_back({ToggleOf(sections[index]), next});
    }
}

void ShopCashVertical::OnHandleScroll() {
    if (!_isAutoScrolling) CheckAutoTurnTab();
}

void ShopCashVertical::CheckAutoTurnTab() {
    InitShopTabLimit();  // The window may have changed its shape.
    if (_tabShopLimit.empty()) return;

    const int y = std::abs(static_cast<int>(dynamicScrollViewData->Content()->AnchoredPosition().y));
    auto shown = std::ranges::find_if(_tabShopLimit, [&](const TabLimit& limit) { return limit.Threshold > y; });
    if (shown == _tabShopLimit.end()) --shown;
    const auto isOn = [](const ShopTabToggle& tab) { return tab.TabToggle->GetToggle()->IsOn(); };
    if (shown->Toggle->GetToggle()->IsOn() || std::ranges::none_of(tabToggles, isOn)) return;
    for (const auto& tab : tabToggles) tab.TabToggle->SetIsOnWithoutNotify(tab.TabToggle == shown->Toggle, true);
}

void ShopCashVertical::JumpToTab(ShopCashTabType type, bool isScroll) {
    _jump.Kill();
    const auto title = TitleOf(type);
    if (!title) return dynamicScrollViewData->JumpToTop();

    const auto content = dynamicScrollViewData->Content();
    const float target =
        dynamicScrollViewData->GetClampedPosition(dynamicScrollViewData->GetAnchorYToElementTop(title->HashCode));
    dynamicScrollViewData->ScrollControl()->StopMovement();
    if (!isScroll && !_setupComplete) {
        content->SetAnchoredY(target);
        return dynamicScrollViewData->UpdateScroll();
    }
    _isAutoScrolling = true;
    _jump = Tweens::Slide(content, Along::Y, target, _scrollDuration).OnKill(Bind(this, [this] {
        _isAutoScrolling = false;
    }));
}

Weak<TargetUiTutorialTap> ShopCashVertical::GetChestTutorialUi() const {
    if (!_isUnlockChest || !chestShopPanel->FreeChestHolder) return nullptr;
    ShowFreeChest();
    const auto freeChests = dynamicScrollViewData->Content()->GetObject()->FindAllInChildren<FreeChest>();
    return freeChests.empty() ? Weak<TargetUiTutorialTap>() : freeChests.front()->TargetUiTutorial();
}

namespace {

Action<LayerManager::Response> FillWith(ShopCashLayerData data) {
    return [data](LayerManager::Response placed) {
        if (const auto shop = placed->GetLayer<ShopCashVertical>(LayerType::ShopCashLayer)) shop->SetupData(data);
    };
}

}  // namespace

Task<> ShowShopCashLayer(ShopCashLayerData data, Action<> onDone) {
    return OpenLayers(ShowLayerData::Build(ShowLayerType::Root, {LayerType::ShopCashLayer, LayerType::TopBarLayer,
                                                                 LayerType::BottomBarLayer}),
                      FillWith(data), std::move(onDone));
}

Task<> ShowShopCashWithBackLayer(ShopCashLayerData data, PlayMatchLayerData back, Action<> onDone) {
    return OpenLayers(
        ShowLayerData::Build(ShowLayerType::PopupFullScreen,
                             {LayerType::ShopCashLayer, LayerType::TopBarLayer, LayerType::PlayMatchLayer}),
        [=](LayerManager::Response placed) {
            FillWith(data)(placed);
            SetUpPlayMatchLayer(placed, back);
        },
        std::move(onDone));
}

/// Lets the popups below the menus open the shop. It lives on the persistent root.
class ShopOpenerSlots : public Component {
public:
    DESCRIBED(ShopOpenerSlots);

private:
    void WhenCreated() override {
        ShopSlots::ShowPopupMoreCurrencyLayer.Set([](NotEnoughCurrencyData shortfall, Action<> onDone) {
            ShowPopupMoreCurrencyLayer(std::move(shortfall), std::move(onDone));
        });
        ShopSlots::ShowShopCashLayer.Set(
            [](ShopCashTabType section, Action<> onDone) { ShowShopCashLayer({section}, std::move(onDone)); });
        ShopSlots::ShowShopCashWithBackLayer.Set([](ShopCashTabType section, List<LayerType> added) {
            ShowShopCashWithBackLayer({section}, {.LayerTypeAdds = std::move(added)});
        });
    }
};

DESCRIBE(ShopOpenerSlots);

}  // namespace menu
