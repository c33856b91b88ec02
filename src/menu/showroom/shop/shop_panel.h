#pragma once

#include "menu/showroom/panels/panel.h"
#include "menu/showroom/shop/tab_content.h"
#include "ui/toggles/toggle_effector.h"

namespace menu {

struct ShowRoom_Tab {
    DESCRIBED(ShowRoom_Tab);

    ShowRoomTabType Type{};
    Weak<ShowRoom_TabContent> TabContent;
    Weak<ToggleEffector> TabToggle;
};

/// The showroom's shop: chests, slots and upgrades, for showroom money. In another player's showroom only the chests
/// are on sale.
class ShowRoom_ShopPanel : public ShowRoom_Panel, public IShowRoomPanelLoader<ShowRoomPanelLoadData> {
public:
    DESCRIBED(ShowRoom_ShopPanel);

    void LoadData(ShowRoomPanelLoadData data) override;
    void Show() override;
    /// Goes back to the default tab.
    void Hide() override;

    void OpenTab(ShowRoomTabType tabType);
    void OpendDefaultTab() { OpenTab(_defaultTab); }
    void OpenIAPTab() { OpenTab(ShowRoomTabType::PACK); }
    void OpenSettingSlotTab() { OpenTab(ShowRoomTabType::SLOT); }

private:
    void WhenCreated() override;
    void SetActiveTab(ShowRoomTabType tabType);

    std::vector<ShowRoom_Tab> _dictionaryTab;
    ShowRoomTabType _defaultTab = ShowRoomTabType::UPGRADE;
};

namespace ShowRoomLayerExtensions {

/// Shows the layer, and when it is the shop, that tab of it.
void ShowShop(Weak<IShowRoomLayer> layer, ShowRoomTabType tab);

}  // namespace ShowRoomLayerExtensions
}  // namespace menu
