#pragma once

#include "common/components/singleton.h"
#include "menu/showroom/data/slot.h"
#include "menu/showroom/panels/panel_factory.h"
#include "menu/showroom/shop/tab_content.h"

namespace menu {

/// Opens and closes what lies over the hall: from the buttons, from a tapped slot, and on the way back.
class ShowRoomPanelManager : public MonoSingleton<ShowRoomPanelManager> {
public:
    DESCRIBED(ShowRoomPanelManager);

    void OpenPanel(ShowRoomPanelType type);
    void HideAllPanel();

    // For a tapped slot.
    void GotoSelectCarPanel(Weak<IShowRoom_Slot>) { OpenPanel(ShowRoomPanelType::SelectCar); }
    void OpenCarInfor(Weak<IShowRoom_Slot> slot);
    void GoToSettingSlotsPanel(Weak<IShowRoom_Slot>);

    /// Closes the panel on top. Without one it leads from another player's showroom to the player's own, if they came
    /// that way, and else to the menu.
    void BackShowRoomButton();

private:
    void WhenStarted() override;
    void WhenDestroyed() override;

    void AddButtonListeners();
    /// Makes the panels that the showroom in view needs, and fills them.
    void InitPanel();
    Task<> OfferFirstCharacter();
    Task<> OpenShop(ShowRoomTabType tab);
    void QuitShowRoom();
    Task<> BackMineShowRoom();

    Weak<ShowRoomPanelFactory> _panelFactory;
};

}  // namespace menu
