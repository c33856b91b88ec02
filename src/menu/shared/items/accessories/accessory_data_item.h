#pragma once

#include "engine/gui/text/text.h"
#include "menu/layer.h"
#include "services/events/menu_enums.h"
#include "ui/items/accessory_data_item_origin.h"

namespace menu {

/// The cell of an owned accessory with its figures: either its combat power, or its combat item. `items/AccessoryCell`
/// has the parts.
class AccessoryDataItem : public Component {
public:
    DESCRIBED(AccessoryDataItem);

    /// Ignores an absent accessory. One without a design hides the cell, which only the owner shows again. The power
    /// can be shown as a range, up to the best that the accessory may turn out to have.
    virtual void SetupData(Shared<data::AccessoryData> accessoryData, AccessoryViewState viewState,
                           bool combatPowerInRange = false);
    /// Nothing before the first set-up.
    virtual void ChangeViewState(AccessoryViewState viewState);
    void ReloadData() { ChangeViewState(CurrentViewState); }

    // Of the last set-up.
    Shared<data::AccessoryData> AccessoryData;
    Shared<data::Accessory> Accessory;
    AccessoryViewState CurrentViewState = AccessoryViewState::CombatPower;  ///< The car screen's.
    int CombatPowerIndex = 0;                                               ///< In every view.

private:
    void ShowCombatPower(bool inRange);
    void ShowCombatItem();

    Weak<AccessoryQualityDisplaySO> accessoryQualityDisplaySO;
    Weak<CombatItemIconSO> combatItemIconSO;
    Weak<Image> backgroundImg;
    Weak<Image> subBackgroundImg;
    Weak<Image> accessoryIconImg;
    Weak<Image> accessorySetIcon;
    Weak<SceneObject> equipSignGO;
    Weak<SceneObject> lockSignGO;  ///< Also for one that is on a car.
    Weak<SceneObject> combatPowerStateGO;
    Weak<Text> combatPowerTxt;
    Weak<SceneObject> combatSkillStateGO;
    Weak<Image> combatItemIconImg;
    Weak<Text> levelCombatItemTxt;
    Weak<Text> payloadCapacityTxt;
    CancellationSource _iconLoad;
};

}  // namespace menu
