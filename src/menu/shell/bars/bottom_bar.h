#pragma once

#include <array>
#include <vector>

#include "engine/animation/tween.h"
#include "engine/gui/controls/button.h"
#include "menu/shared/tutorial_targets/target_ui_tutorial.h"
#include "services/events/menu_enums.h"
#include "ui/layers/layer_base.h"
#include "ui/toggles/toggle_effector.h"

namespace menu {

/// The tabs at the foot of the menu's root screens. The one that is on belongs to the root screen: see `MenuPlace`.
class BottomBarUIControll : public LayerBase {
public:
    DESCRIBED(BottomBarUIControll);

    /// With `action` it opens the tab's screen, also when the tab is on. Otherwise it only marks the tab, until the
    /// next screen comes.
    void SetTglOn(BottomBarTabType tab, bool action);
    BottomBarTabType GetBottomBarTabOn() const;

private:
    void WhenCreated() override;
    void WhenStarted() override;
    void WhenDestroyed() override;
    void EachFrame() override;

    // The tabs' own switches.
    void ShopToggleChanged(bool isOn);
    void WorkShopToggleClicked(bool isOn);
    void MainPvPToggleClicked(bool isOn);
    void GarageToggleClicked(bool isOn);
    void PveToggleClickHandler(bool isOn);
    /// Not a tab: it leaves the menu.
    void ShowRoomToggleClicked();
    /// Of a control whose feature only a newer version of the game has.
    void LockButtonClicked();

    struct Tab {
        BottomBarTabType Type;
        Weak<ToggleEffector> Toggle;
        void (BottomBarUIControll::*Switch)(bool isOn);
    };
    std::array<Tab, 5> Tabs() const;
    Task<> Follow(Task<> show);
    /// Once nothing more is on its way, whatever has been tapped.
    /// Has a tab's screen come in from the side of its tab.
    void SlideIn();
    void MarkTabOfScreen();

    /// On the two main screens, the campaign's tab tells what the next race there is about.
    void SetUIModePlay();

    void LoadingNewItemOnGarage();
    void NoInternetButtonClick();
    void OfferWorkshopDownload();
    void DownloadForWorkshop();

    Weak<ToggleEffector> ShopToggle;
    Weak<ToggleEffector> WorkshopToggle;
    Weak<ToggleEffector> PvPToggle;  ///< The home screen.
    Weak<ToggleEffector> GarageToggle;
    Weak<ToggleEffector> PvEToggle;  ///< The campaign.
    Weak<SceneObject> GarageNoti;
    Weak<SceneObject> _modePlayMark;
    Weak<Image> modePlayImg;
    std::vector<Weak<Sprite>> _modeTypeSprite;     ///< For each `ModePlay`, in their order.
    std::vector<Weak<Button>> _buttonsNoInternet;  ///< Over the tabs that need a connection, while there is none.
    Weak<Button> _workshopDownload;                ///< Over the workshop's tab, while its cars are not on the device.
    Weak<TargetUiTutorialTap> _targetUiTutorial_WorkShop;
    Weak<TargetUiTutorialTap> _targetUiTutorial_Shop;
    Weak<TargetUiTutorialTap> _targetUiTutorial_Campaing;

    int _screensOpening = 0;
    BottomBarTabType _shownTab = BottomBarTabType::Pvp;
    Tween _slide;
};

}  // namespace menu
