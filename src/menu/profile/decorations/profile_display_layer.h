#pragma once

#include <set>

#include "engine/gui/controls/recycling_list.h"
#include "menu/profile/decorations/decoration_cell.h"
#include "menu/profile/profile_header.h"
#include "menu/shared/prices/price_buttons.h"
#include "ui/layers/layer_base.h"
#include "ui/toggles/toggle_effector_pro.h"

namespace menu {

/// What can be done with the chosen decoration: put it on, buy it, or learn how it is earned.
class ProfileBottomBarController : public Component {
public:
    DESCRIBED(ProfileBottomBarController);

    /// `buy` also puts on what is owned.
    void Show(const DecorationItemData& item, Handler<Task<bool>(PriceType, Bill)> buy);

private:
    Task<> OnEquipClicked();
    static std::string ObtainText(const DecorationItemData& item, const IdentifiData& entry);

    Weak<Text> _cellTitle;  ///< The tab's.
    Weak<Text> _activeCellNameTMP;
    Weak<Text> _obtainDescriptionText;
    Weak<Button> _equipButton;
    Weak<SceneObject> _inUseMark;
    Weak<PriceButtons> _priceButtons;
    Weak<AudioClip> soundEquip;
    Handler<Task<bool>(PriceType, Bill)> _buy;
};

/// Where the player tries on avatars, frames and flags. The chosen one shows at the top before it is bought.
class ProfileDisplayLayer : public LayerBase {
public:
    DESCRIBED(ProfileDisplayLayer);

    /// Begins with the avatars, at the one that is worn.
    void SetupData();
    void ChooseItem(DecorationItemData item);
    /// Logs a tap on a tab or on something in it.
    static void Track(ProfileTabType type);

private:
    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenDisabled() override;

    void ShowAvatars(bool isOn);
    void ShowFrames(bool isOn);
    void ShowRegions(bool isOn);
    void OnChangeProfileBottomTab(ProfileTabType type);
    void FadeInGrid(float seconds);
    void ReloadCells() { _cells->Refresh(); }
    int GetEquippedId() const;

    Task<bool> Buy(DecorationItemData item, PriceType priceType, Bill bill);
    void OnLayerClose();

    Weak<PlayerPortrait> _portrait;
    Weak<Text> _name;
    std::vector<Weak<ToggleEffectorPro>> _tabs;
    Weak<RecyclingList> _cells;
    Weak<CanvasGroup> gridCanvasGroup;
    Weak<ProfileBottomBarController> _bottomBar;

    ProfileTabType _type = ProfileTabType::Avatar;
    std::set<ProfileTabType> _shownTabs;
    List<DecorationItemData> _decorationItemDatas;
    int _chosenId = 0;
};

}  // namespace menu
