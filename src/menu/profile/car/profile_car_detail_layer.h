#pragma once

#include "data/display/profile_views.h"
#include "engine/gui/text/text.h"
#include "menu/shared/items/abilities/upgrade_combat_item_spawner.h"
#include "menu/shared/items/cars/car_info_switch_power_anim.h"
#include "menu/shared/items/cars/car_payload.h"
#include "menu/shared/items/cars/car_sheet.h"
#include "menu/shared/items/cars/car_slot_element.h"
#include "menu/shared/items/cars/car_stat_rows.h"
#include "menu/shared/items/cars/car_status_info.h"
#include "menu/stand/cameras/car_garage_render_texture.h"
#include "ui/layers/layer_base.h"

namespace menu {

/// A car of a profile on the stand, as its owner drives it: with their parts, paint and plate. A drag turns it.
class ProfileCarDetailLayer : public LayerBase {
public:
    DESCRIBED(ProfileCarDetailLayer);

    void SetupData(Shared<CarDetailData> data);
    void HideLayer() override;

private:
    void WhenCreated() override;

    void ShowOnStand() const;
    void SetupSlotPart();
    Shared<AccessoryData> GetAccessoryEquipOnCarByType(AccessoryType type) const;
    void SetupIndexUpgrade();

    void OnSwitchPowerButtonClick();
    void HandleCombatSkillInfoBtnClicked();
    void ShowCarStateIndexInfo();
    void OnLayerClose();

    Weak<CarGarageRenderTexture> _view;
    Weak<Text> _carName;
    Weak<Text> _ownerName;
    Weak<Text> _combatPower;
    Weak<CarQualityItem> carQualityItem;
    Weak<UpgradeCarPayload> _upgradeCarPayload;
    std::vector<Weak<UpgradeCarIndexElement>> carIndexInfos;
    Weak<CarSlotElement> carSlotElementPF;
    Weak<Transform> slotLeftContainer;
    Weak<Transform> slotRightContainer;
    Weak<UpgradeCombatItemSpawner> _combatItems;
    Weak<CarInfoSwitchPowerAnim> _switchPowerAnim;
    Weak<PopupCarStatusInfo> _popupCarStatusInfo;
    Weak<SceneObject> _effectsButton;  ///< For a car with parts.

    MonoPool<CarSlotElement> _carSlotElementHolder;
    AccessoryViewState _currentViewState = AccessoryViewState::CombatPower;
    Shared<CarDetailData> carDetailData;
};

}  // namespace menu
