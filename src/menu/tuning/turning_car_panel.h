#pragma once

#include "engine/audio/audio_clip.h"
#include "engine/gui/canvas.h"
#include "engine/gui/controls/dropdown.h"
#include "engine/gui/controls/scroll_view.h"
#include "engine/gui/controls/toggle.h"
#include "menu/tuning/upgrade_accessory_item_select.h"
#include "ui/dynamic_list/dynamic_scroll_view.h"

namespace menu {

class UpgradeCarLayer;

/// Orders the owned accessories. `AZ` begins with the lowest.
enum class TurningFilterType { RarityAZ = 1, RarityZA, PowerAZ, PowerZA };
DESCRIBED_ENUM(TurningFilterType);

/// The tab of one slot.
class UpgradeTurningTab : public Component {
public:
    DESCRIBED(UpgradeTurningTab);

    GarageTurningTab Type = GarageTurningTab::None;
    Weak<engine::Toggle> Toggle;
    Weak<SceneObject> Notify;

private:
    void OnToggle(bool isOn);
};

/// The tab that fits a car out, slot by slot: what the player can buy for the slot, and then what they own. A slot that
/// the car's level has not opened yet offers the upgrade that does.
class TurningCarPanel : public Component {
public:
    DESCRIBED(TurningCarPanel);

    void SetActive(bool isOn);
    /// Opens a slot at the accessory with this instance id, or else at the one that the car has on.
    void SetupTurning(GarageTurningTab tab, String instanceId, bool isShowGuide);
    void ReloadData();
    /// For another visit, which begins with the lowest quality.
    void ResetFilter();
    void ShowHandTap() { itemSelect->ShowHandTap(); }

private:
    using Entry = Shared<DynamicScrollViewPlaceHolder>;

    void WhenCreated() override;
    void WhenDestroyed() override { ConfirmTurningTab(); }

    void ShowTabs();
    void UpdateToggleNotify();
    /// The player has seen what is new in the slot.
    void ConfirmTurningTab();
    void SetupLockPanel(int level);
    void FillList(const String& instanceId);
    List<Entry> GuideEntries() const;
    List<Entry> AccessoryEntries() const;
    static void ChooseForTutorial(const List<Shared<data::AccessoryData>>& accessories);
    Task<> ExplainForTutorial(Entry entry);
    List<Shared<data::AccessoryData>> SortedAccessories() const;
    Task<> SelectEntry(Entry entry);
    void RefreshCells();
    void OnOpenFilter();
    void OnFilterAccessory(int index);
    void UpgradeCarToUnlock();
    void UnSelectAccessory();

    AccessoryType Slot() const { return static_cast<AccessoryType>(_tab); }

    Weak<UpgradeAccessoryItemSelect> itemSelect;
    Weak<DynamicScrollViewElement> upgradeAccessoryItemPF;
    Weak<DynamicScrollViewElement> accessoryGuideItemPF;
    std::vector<Weak<UpgradeTurningTab>> upgradeTurningTabs;
    Weak<ScrollView> scrollView;
    Weak<DynamicScrollViewData> dynamicScrollViewData;
    Weak<CanvasGroup> canvasGroup;
    Weak<SceneObject> emptyText;
    Weak<SceneObject> lockTurningGO;
    Weak<Text> lockNotifyTxt;
    Weak<Text> upgradePriceTxt;
    Weak<Dropdown> filterButton;
    Weak<AudioClip> soundButton;
    float scrollDuration = 0.3f;  ///< Seconds until all of a tapped item is in view.

    Weak<UpgradeCarLayer> _upgradeCarLayer;
    GarageTurningTab _tab = GarageTurningTab::None;
    Shared<data::CarData> _car;
    bool _isShowGuide = true;
    TurningFilterType _currentFilterType = TurningFilterType::RarityAZ;
};

}  // namespace menu
