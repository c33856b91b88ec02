#pragma once

#include <optional>

#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car.h"
#include "data/records/cars/car_data.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/shared/items/abilities/upgrade_combat_item_spawner.h"
#include "menu/shared/items/cars/car_info_switch_power_anim.h"
#include "menu/shared/items/cars/car_payload.h"
#include "menu/shared/items/cars/car_slot_element.h"
#include "menu/shared/items/cars/car_stat_rows.h"
#include "menu/shared/items/cars/car_status_info.h"
#include "menu/stand/cameras/car_garage_render_texture.h"
#include "menu/tuning/customize_car_panel.h"
#include "menu/tuning/open.h"
#include "menu/tuning/popup_change_car_name.h"
#include "menu/tuning/turning_car_panel.h"
#include "menu/tuning/upgrade_car_panel.h"
#include "menu/tuning/upgrade_customize_anim.h"
#include "ui/icons/quality_displays.h"
#include "ui/layers/layer_base.h"
#include "ui/layers/show_layer_data.h"
#include "ui/popups/response_cover.h"
#include "ui/toggles/toggle_effector_pro.h"

namespace menu {

/// One of the player's cars on the stand, with its figures and the tabs that work on it. The tabs and their lists read
/// the car from here.
class UpgradeCarLayer : public LayerBase {
public:
    DESCRIBED(UpgradeCarLayer);

    void SetupData(UpgradeCarLayerData data);
    void HideLayer() override;

    void UpdatePayloadCapacity(bool isOn) { upgradeCarPayload->UpdatePayloadCapacity(CarData, isOn); }
    /// Raises the car to that level for cash.
    void UpgradeTo(int level) { upgradeCarPanel->UpgradeCarToLevel(level, nullptr); }
    /// On the shown car; absent for an empty slot.
    Shared<AccessoryData> GetAccessoryEquipByType(AccessoryType type) const;

    Shared<data::CarData> CarData;
    Shared<Car> CarConfig;

private:
    /// Each has a panel and a tab of its own.
    enum class Section { None, Upgrade, Tuning, Customize };

    void WhenCreated() override;
    void FollowPurchases();
    void FollowSelections();
    void FollowCars();
    void FollowTutorials();

    // The stand.
    void TakeStand();
    void OnShowLayerComplete(Shared<ShowLayerData> shown);
    void ShowCar(String carInstanceId);
    Task<> WaitForStand(bool hasStand);
    void EndWait();

    // The tabs. These handle taps.
    void OnUpgradeTab(bool isOn);
    void OnTuningTab(bool isOn);
    void OnCustomizeTab(bool isOn);
    static Section SectionOf(GarageTurningTab tab);
    void OnSelectCarSlotElement(GarageTurningTab tab);
    void Open(Section section);

    // What the screen says of the car.
    void SetupTitle();
    void SetupSlotPart();
    void SetupCarIndex(bool isPlayAnim);
    void PreviewAccessory(Shared<AccessoryData> accessory);
    void ShowRows(const CarBaseIndex& now, const CarBaseIndex& then, bool isPlayAnim);
    void Redraw();
    void UpdateInfoCarButton(bool isOn);
    Task<> UpdateMarks();

    void OnUpgradeCarSuccess();
    void SwitchView();
    void ShowSkillInfo();
    void ShowCarStatus();
    void EditName() { popupChangeCarName->BeginEditCarName(CarData->InstanceID, CarData->SubName); }
    /// Counts the section that the player goes to first on this visit.
    void ReportSection(std::string_view section);

    Weak<CarQualityDisplaySO> carQualityDisplaySO;
    Weak<CarGarageRenderTexture> carGarageRenderTexture;
    Weak<UpgradeCarPayload> upgradeCarPayload;
    Weak<Image> qualityImg;
    Weak<Text> tierTxt;
    Weak<Text> qualityTxt;
    Weak<Text> levelTxt;
    Weak<Text> nameTxt;
    Weak<Text> subNameTxt;
    Weak<Button> infoCarBtn;
    std::vector<Weak<UpgradeCarIndexElement>> upgradeCarIndexElements;
    Weak<Text> combatPowerTxt;
    Weak<CarSlotElement> carSlotElement;
    Weak<Transform> slotLeftContainer;
    Weak<Transform> slotRightContainer;
    Weak<ToggleEffectorPro> upgradeToggle;
    Weak<ToggleEffectorPro> tuningToggle;
    Weak<ToggleEffectorPro> customizeToggle;
    Weak<SceneObject> turningNotifyGO;
    Weak<SceneObject> customizeNotifyGO;
    Weak<UpgradeCarPanel> upgradeCarPanel;
    Weak<TurningCarPanel> turningCarPanel;
    Weak<CustomizeCarPanel> customizeCarPanel;
    Weak<UpgradeCustomizeAnim> upgradeCustomizeAnim;
    Weak<PopupChangeCarName> popupChangeCarName;
    Weak<PopupCarStatusInfo> popupCarStatusInfo;
    Weak<CarInfoSwitchPowerAnim> carInfoSwitchPowerAnim;
    Weak<UpgradeCombatItemSpawner> upgradeCombatItemSpawner;

    UpgradeCarLayerData _data;
    MonoPool<CarSlotElement> _slots;
    GarageTurningTab _tab = GarageTurningTab::None;  ///< What is open and what the camera looks at.
    bool _isOpen = false;                            ///< Perhaps beneath another screen.
    CancellationSource _wait;                        ///< For the car to appear on the stand.
    std::optional<ResponseCover> _cover;             ///< Until the car stands there.
    bool _isCarReady = false;
    bool _hasReportedSection = false;
};

}  // namespace menu
