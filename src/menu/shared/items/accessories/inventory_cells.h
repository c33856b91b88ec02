#pragma once

#include "data/display/item_facts.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/controls/toggle.h"
#include "engine/gui/text/text.h"
#include "engine/tasks/cancellation.h"
#include "menu/layer.h"
#include "services/events/menu_enums.h"
#include "ui/icons/quality_displays.h"

// The grid of owned accessories, and the tabs above it.
namespace menu {

/// A badge of a cell, which shows while the accessory is in that state.
class StateItem : public Component {
public:
    DESCRIBED(StateItem);

    data::ItemState ItemState() const { return itemState; }

private:
    data::ItemState itemState = data::ItemState::New;
};

/// What the cells of one grid share.
struct GarageAccessoryContext {
    int SelectedIndex = -1;
    Action<Shared<AccessoryData>> OnAccessoryItemCliked;
};

/// A cell. An absent accessory stands for the button that leads to more of them.
class Inventory_AccessoryItem : public Component {
public:
    DESCRIBED(Inventory_AccessoryItem);

    void SetContext(Shared<GarageAccessoryContext> context) { _context = context; }
    void UpdateContent(Shared<AccessoryData> accessoryData);
    void LoadAccessoryStateItem(const Shared<AccessoryData>& accessoryData);
    /// The combat item instead of the power.
    void SetAccessoryViewType(bool isOnDurringSkillType);

private:
    void WhenCreated() override;
    void WhenDestroyed() override;

    Task<> ShowAccessoryDetail();
    void OnLockAccessory(String instanceID, bool isLock);
    void OnSellAccessorySuccessDone(List<std::pair<int, String>> list);

    Weak<AccessoryQualityDisplaySO> _accessoryQualityDisplaySO;
    Weak<CombatItemIconSO> _combatItemIconSO;
    Weak<Image> _backgroundIcon;
    Weak<Image> _subBackgroundIcon;
    Weak<Image> _iconAccessory;
    Weak<Image> _carIcon;
    Weak<SceneObject> _powerTypeObject;
    Weak<Text> _accessoryPowerText;
    Weak<SceneObject> _skillTypeObject;
    Weak<Image> _itemIconBooster;
    Weak<Text> _levelBoosterText;
    Weak<Text> payloadTxt;
    std::vector<Weak<StateItem>> _accessoryStateItems;
    Weak<SceneObject> _notifyObject;
    Weak<Button> _button;
    Weak<SceneObject> _moreAccessoryButton;

    Shared<GarageAccessoryContext> _context;
    Shared<AccessoryData> _accessoryData;
    CancellationSource _iconLoad;
    CancellationSource _carIconLoad;
};

/// The tab of one accessory type, with a dot for what is new.
class Inventory_AccessoryTabToggle : public Component {
public:
    DESCRIBED(Inventory_AccessoryTabToggle);

    void UpdateAccessoryNotify(bool isShow) { _notifyObject->SetActive(isShow); }

    data::AccessoryType AccessoryType() const { return _accessoryType; }
    Weak<engine::Toggle> Toggle() const { return _toggle; }
    Weak<SceneObject> NotifyObject() const { return _notifyObject; }

private:
    void WhenCreated() override;
    void OnAccessoryTabToggle(bool isOn);

    data::AccessoryType _accessoryType = data::AccessoryType::FrontBumper;
    std::vector<Weak<Image>> _icons;
    Weak<AccessoryIconDefaultSO> _accessoryIconDefaultSO;
    Weak<SceneObject> _notifyObject;
    Weak<engine::Toggle> _toggle;
};

/// The garage camera's view of an accessory's slot. What is no slot looks at the hood.
GarageTurningTab GarageTurningTabOf(AccessoryType accType);

}  // namespace menu
