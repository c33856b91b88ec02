#include "menu/tuning/upgrade_car_layer.h"

#include "data/config/accessory_queries.h"
#include "data/config/car_queries.h"
#include "data/display/level_texts.h"
#include "data/display/names.h"
#include "data/rules/cars/accessory_stats.h"
#include "data/rules/cars/car_stats.h"
#include "data/rules/cars/combat_power.h"
#include "engine/core/describe.h"
#include "engine/gui/text/rich_text.h"
#include "engine/text/strings.h"
#include "menu/campaign/open.h"
#include "menu/shared/events/accessory_events.h"
#include "menu/shared/events/car_events.h"
#include "menu/shared/events/mark_events.h"
#include "menu/shared/events/reward_events.h"
#include "menu/shared/events/tutorial_events.h"
#include "menu/shared/items/accessories/inventory_cells.h"
#include "menu/shared/items/car_checks.h"
#include "menu/shared/items/car_screen_state.h"
#include "menu/shared/items/garage_tracking.h"
#include "menu/stand/events.h"
#include "menu/tuning/car_picture.h"
#include "menu/tuning/events.h"
#include "net/store/garage/accessories.h"
#include "net/store/garage/cars.h"
#include "services/analytics/tracking.h"
#include "services/cache/garage_tutorial_data.h"
#include "services/events/screen_events.h"
#include "services/events/store_events.h"
#include "ui/basics/widget_tools.h"
#include "ui/layers/menu_place.h"
#include "ui/layers/open_layer.h"
#include "ui/popups/response_cover.h"

namespace menu {
DESCRIBE(UpgradeCarLayer, FIELD(carQualityDisplaySO), FIELD(carGarageRenderTexture), FIELD(upgradeCarPayload),
         FIELD(qualityImg), FIELD(tierTxt), FIELD(qualityTxt), FIELD(levelTxt), FIELD(nameTxt), FIELD(subNameTxt),
         FIELD(infoCarBtn), FIELD(upgradeCarIndexElements), FIELD(combatPowerTxt), FIELD(carSlotElement),
         FIELD(slotLeftContainer), FIELD(slotRightContainer), FIELD(upgradeToggle), FIELD(tuningToggle),
         FIELD(customizeToggle), FIELD(turningNotifyGO), FIELD(customizeNotifyGO), FIELD(upgradeCarPanel),
         FIELD(turningCarPanel), FIELD(customizeCarPanel), FIELD(upgradeCustomizeAnim), FIELD(popupChangeCarName),
         FIELD(popupCarStatusInfo), FIELD(carInfoSwitchPowerAnim), FIELD(upgradeCombatItemSpawner),
         METHOD(OnUpgradeTab), METHOD(OnTuningTab), METHOD(OnCustomizeTab), METHOD(SwitchView), METHOD(ShowSkillInfo),
         METHOD(ShowCarStatus), METHOD(EditName));

void UpgradeCarLayer::WhenCreated() {
    LayerBase::WhenCreated();
    EventManager::UpdateLocalDataDone += Bind(this, [this] {
        if (!_isOpen) return;
        _data.Tab = _tab;  // The player goes on there.
        ShowCar(CarData->InstanceID);
    });
    _slots = {carSlotElement, slotLeftContainer};
    FollowPurchases();
    FollowSelections();
    FollowCars();
    FollowTutorials();
    EventManager::OnShowLayerComplete += Bind(this, &UpgradeCarLayer::OnShowLayerComplete);
    EventManager::CheckNotifyNewAccessory += Bind(this, &UpgradeCarLayer::UpdateMarks);
    EventManager::OnCarCustomizeNotifyChange += Bind(this, &UpgradeCarLayer::UpdateMarks);
}

void UpgradeCarLayer::FollowPurchases() {
    EventManager::OnUpgradeCarSuccess += Bind(this, &UpgradeCarLayer::OnUpgradeCarSuccess);
    EventManager::OnEquipAccessorySuccessDone += Bind(this, &UpgradeCarLayer::Redraw);
    EventManager::OnUnEquipAccessoryDone += Bind(this, &UpgradeCarLayer::Redraw);
    EventManager::BuyAccessoryGuideDone += Bind(this, &UpgradeCarLayer::Redraw);
    EventManager::OnCloseAccessorySelect += Bind(this, &UpgradeCarLayer::Redraw);
    EventManager::OnFuseAccessorySuccess += Bind(this, [this] {  // In the workshop above, perhaps a part that it wears.
        if (_isOpen) TakeCarPicture(CarData);
    });
    EventManager::OnChangeCarSubNameDone += Bind(this, [this](String carInstanceId, String) {
        if (CarData && CarData->InstanceID == carInstanceId) SetupTitle();
    });
}

void UpgradeCarLayer::FollowSelections() {
    EventManager::OnSelectCarSlotElement += Bind(this, &UpgradeCarLayer::OnSelectCarSlotElement);
    const auto preview = [this](const UpgradeAccessoryItemData& item) {
        PreviewAccessory(item.accessoryData);
        upgradeCarPayload->UpdatePayloadCapacityByAccessory(item.accessoryData);
    };
    EventManager::OnSelectUpgradeAccessoryItem +=
        Bind(this, [preview](Weak<UpgradeAccessoryItem> cell) { preview(cell->Data()); });
    EventManager::OnSelectUpgradeAccessoryItemEquipped +=
        Bind(this, [preview](Shared<DynamicScrollViewPlaceHolder> entry) {
            preview(std::any_cast<const UpgradeAccessoryItemData&>(entry->Data));
        });
    EventManager::OnSelectAccessoryGuideItem +=
        Bind(this, [this](Weak<AccessoryGuideItem> cell) { PreviewAccessory(cell->AccessoryData()); });
    EventManager::OnTurningCarAccessory.Set(Bind(this, [this](AccessoryType type, Shared<AccessoryData> accessory) {
        _data.ItemInstanceId = accessory->instanceId;
        EventManager::OnSelectCarSlotElement.Raise(GarageTurningTabOf(type));
        turningCarPanel->ShowHandTap();
    }));
}

void UpgradeCarLayer::FollowCars() {
    EventManager::OnUpdateCarTurning.Set(Bind(this, [this](Shared<data::CarData> car) { ShowCar(car->InstanceID); }));
    EventManager::OnSellCarDone += Bind(this, [this](String carInstanceId) {
        if (_isOpen && CarData->InstanceID == carInstanceId) ShowCar({});
    });
    // It also comes after a car that failed to load.
    EventManager::OnChangeCarSuccess += Bind(this, [this] { _isCarReady = true; });
    EventManager::OnInitCamGarage += Bind(this, [this] {
        if (!_isOpen) return;
        carGarageRenderTexture->OnInit();
        EventManager::OnChangeTabGara.Raise(_tab, true);
    });
    EventManager::OnHidePopupRewardCar += Bind(this, [this] {
        if (!_isOpen) return;
        EventManager::OnInitCamGarage.Raise();
        EventManager::OnShowOnlyCamera3D.Raise();
    });
}

void UpgradeCarLayer::FollowTutorials() {
    EventManager::OnShowCarIntroSkillTutorial +=
        Bind(upgradeCombatItemSpawner, &UpgradeCombatItemSpawner::OnShowCarIntroSkillTutorial);
    EventManager::OnSkipGarageTutorialDone +=
        Bind(upgradeCombatItemSpawner, &UpgradeCombatItemSpawner::OnKillIntroSkillTutorial);
    EventManager::OnShowCarSkillAllTutorial += Bind(this, [this](bool isOn) {
        if (!isOn) upgradeCombatItemSpawner->OnKillIntroSkillTutorial();
    });
}

void UpgradeCarLayer::SetupData(UpgradeCarLayerData data) {
    _data = std::move(data);
    _isOpen = true;
    _hasReportedSection = false;
    turningCarPanel->ResetFilter();
    EventManager::OnShowOnlyCamera3D.Raise();
    ShowCar(_data.CarInstanceId);
}

void UpgradeCarLayer::HideLayer() {
    LayerBase::HideLayer();
    if (!std::exchange(_isOpen, false)) return;

    EndWait();
    turningCarPanel->SetActive(false);
    customizeCarPanel->SetActive(false);
    EventManager::OnShowOnlyCameraBase.CallIfSet();
    EventManager::HideCarGarage.Raise();
}

void UpgradeCarLayer::TakeStand() {
    EventManager::OnActiveGarageLight.Raise();
    EventManager::HideBackGroundGarage.CallIfSet(false);
    carGarageRenderTexture->OnInit();
}

/// A screen that lay above this one may have put another car on the stand.
void UpgradeCarLayer::OnShowLayerComplete(Shared<ShowLayerData> shown) {
    if (!_isOpen || !shown->LayerTypes.Contains(LayerType::UpgradeCarLayer)) return;

    TakeStand();
    const auto stand = CarGarageHolder::Instance();
    if (stand && !stand->IsChanging() && stand->ShownCar() != CarData) ShowCar(CarData->InstanceID);
}

/// Shows that car or, if the player does not own it, the equipped one.
void UpgradeCarLayer::ShowCar(String carInstanceId) {
    CarData = DataManagerStatic::GetCarDataById(carInstanceId);
    if (!CarData) CarData = DataManagerStatic::CarDataEquip();
    CarConfig = ConfigData::GetCarById(CarData->Id);
    CarScreenState::Current().CurrentViewState = AccessoryViewState::CombatPower;
    carInfoSwitchPowerAnim->OnSwitchPowerAnim(AccessoryViewState::CombatPower, true);

    TakeStand();
    WaitForStand(!!CarGarageHolder::Instance());
    EventManager::OnChangeCar.Raise(CarData);
    SetupTitle();
    SetupSlotPart();
    _tab = GarageTurningTab::None;
    EventManager::OnSelectCarSlotElement.Raise(std::exchange(_data.Tab, GarageTurningTab::Upgrade));
    upgradeCustomizeAnim->OnActiveCustomizeAnim(false, true);
}

/// Covers the screen until the car stands there. A car that never appears does not hold up the player.
Task<> UpgradeCarLayer::WaitForStand(bool hasStand) {
    constexpr float LongestSeconds = 10;
    constexpr float SettleSeconds = 0.2f;
    const auto token = _wait.Restart().Or(CancellationToken::OnDestructionOf(*this));
    _isCarReady = !hasStand;
    _cover.emplace();
    if (!co_await WaitUntil(Bind(this, [this] { return _isCarReady; }), token).OrAfterReal(LongestSeconds))
        Log::Error("The car {} has not appeared on the stand", CarConfig->Model.Str());
    if (_tab != GarageTurningTab::Upgrade) EventManager::OnChangeTabGara.Raise(_tab, true);
    co_await WaitSeconds(SettleSeconds, token);
    EndWait();
    co_await TakeCarPicture(CarData);
}

void UpgradeCarLayer::EndWait() {
    _wait.Cancel();
    _cover.reset();
}

void UpgradeCarLayer::OnUpgradeTab(bool isOn) {
    if (!isOn) return;
    TrackOnCarScreen("upgradetab", CarData->Id);
    ReportSection("Upgrade");
    EventManager::OnSelectCarSlotElement.Raise(GarageTurningTab::Upgrade);
}

void UpgradeCarLayer::OnTuningTab(bool isOn) {
    if (!isOn) return;
    TrackOnCarScreen("tuning", CarData->Id);
    ReportSection("Tuning");
    const auto slots = CarConfig->SlotCarParts;
    EventManager::OnSelectCarSlotElement.Raise(
        GarageTurningTabOf(slots.IsEmpty() ? AccessoryType::Hood : slots.First()->Type));
}

void UpgradeCarLayer::OnCustomizeTab(bool isOn) {
    if (!isOn) return;
    TrackOnCarScreen("customize", CarData->Id);
    ReportSection("Customize");
    EventManager::OnSelectCarSlotElement.Raise(GarageTurningTab::Paint);
}

UpgradeCarLayer::Section UpgradeCarLayer::SectionOf(GarageTurningTab tab) {
    if (tab == GarageTurningTab::None) return Section::None;
    if (tab == GarageTurningTab::Upgrade) return Section::Upgrade;
    return tab <= GarageTurningTab::Skirt ? Section::Tuning : Section::Customize;
}

/// The one way to another tab, whoever asks for it: a tap on a tab or a slot, a tutorial, or another feature.
void UpgradeCarLayer::OnSelectCarSlotElement(GarageTurningTab tab) {
    if (!_isOpen) return;

    const auto section = SectionOf(tab);
    if (SectionOf(std::exchange(_tab, tab)) != section) Open(section);
    if (section == Section::Tuning) {
        const auto accessory = std::exchange(_data.ItemInstanceId, {});
        turningCarPanel->SetupTurning(tab, accessory, accessory.IsNullOrEmpty() || _data.IsShowGuide);
    }
    if (section == Section::Customize) customizeCarPanel->Open(tab);
    Redraw();
    EventManager::OnChangeTabGara.Raise(tab, false);
}

void UpgradeCarLayer::Open(Section section) {
    const bool isCustomize = section == Section::Customize;
    upgradeToggle->SetActiveWithoutNotify(section == Section::Upgrade);
    tuningToggle->SetActiveWithoutNotify(section == Section::Tuning);
    customizeToggle->SetActiveWithoutNotify(isCustomize);
    popupCarStatusInfo->GetObject()->SetActive(false);

    upgradeCarPanel->SetActive(section == Section::Upgrade);
    turningCarPanel->SetActive(section == Section::Tuning);
    customizeCarPanel->SetActive(isCustomize);
    upgradeCustomizeAnim->OnActiveCustomizeAnim(isCustomize, false);
    EventManager::OnActiveCamGara.CallIfSet(section != Section::Upgrade);
}

Shared<AccessoryData> UpgradeCarLayer::GetAccessoryEquipByType(AccessoryType type) const {
    return DataManagerStatic::GetAccessoryCarEquip(CarData->InstanceID, type);
}

/// Puts the slots left and right of the car in turn.
void UpgradeCarLayer::SetupSlotPart() {
    _slots.BeginSetup();
    int index = 0;
    for (const auto& slot : CarConfig->SlotCarParts) {
        const auto cell = _slots.Get(true, index++ % 2 == 0 ? slotLeftContainer : slotRightContainer);
        cell->SetupData({slot->Type, GetAccessoryEquipByType(slot->Type), CarData->InstanceID},
                        CarScreenState::Current().CurrentViewState, CarData, true, LayerType::UpgradeCarLayer);
    }
    _slots.EndSetup();
}

void UpgradeCarLayer::SetupTitle() {
    if (const auto frame = carQualityDisplaySO->GetQualityDisplay(CarData->Quality).backGround)
        qualityImg->SetSprite(frame);
    tierTxt->SetText(TUtilitis::GetCategoryTxt(CarConfig->Category, true));
    qualityTxt->SetText(TUtilitis::GetQualityTxt(CarData->Quality));
    levelTxt->SetText(QuorUtils::GetLevelTxt(CarData->Level));
    nameTxt->SetText(CarConfig->Name);
    subNameTxt->SetText(EscapeRichText(CarData->SubName));
}

void UpgradeCarLayer::Redraw() {
    if (!_isOpen) return;
    const bool isCustomize = SectionOf(_tab) == Section::Customize;
    SetupCarIndex(false);
    upgradeCombatItemSpawner->SetupCarSkill(CarData);
    UpdatePayloadCapacity(!isCustomize);
    UpdateInfoCarButton(!isCustomize);
    UpdateMarks();
}

void UpgradeCarLayer::SetupCarIndex(bool isPlayAnim) {
    constexpr float CountSeconds = 0.4f;
    const int power = CombatPowerHelper::CalculateCombatPower(CarData, nullptr, true);
    if (isPlayAnim) {
        TUtilitis::TextUpgradeTween(combatPowerTxt, static_cast<float>(power), CountSeconds, true);
    } else {
        combatPowerTxt->SetText(ToText(power, "N0"));
    }

    auto then = CarData;
    if (_tab == GarageTurningTab::Upgrade) {
        then = CarData->Clone();
        then->Level = std::min(CarData->Level + 1, CarConfig->LevelMaxUpgrade());
    }
    ShowRows(*TUtilitis::GetCarIndex(CarData, nullptr, true, false), *TUtilitis::GetCarIndex(then, nullptr, true, true),
             isPlayAnim);
}

/// As if the car had it on.
void UpgradeCarLayer::PreviewAccessory(Shared<AccessoryData> accessory) {
    if (!_isOpen) return;

    const auto type = ConfigData::GetAccessoryById(accessory->itemId)->Type;
    auto equipped = DataManagerStatic::GetAccessoryDataEquipByCar(CarData->InstanceID);
    equipped.Set(type, accessory);
    ShowRows(*TUtilitis::GetCarIndex(CarData, nullptr, true, false),
             *TUtilitis::GetCarIndex(CarData, equipped.Values(), true, true), false);
    upgradeCombatItemSpawner->SetupCarSkill(CarData, type, accessory);
}

void UpgradeCarLayer::ShowRows(const CarBaseIndex& now, const CarBaseIndex& then, bool isPlayAnim) {
    for (const auto& row : upgradeCarIndexElements) {
        const float value = row->GetCarIndex(now);
        const float change = QuorUtils::RoundDecimal(row->GetCarIndex(then) - value, 2);
        row->SetupData(value, change, row->GetCarMaxIndex(CarData), isPlayAnim);
    }
}

void UpgradeCarLayer::UpdateInfoCarButton(bool isOn) {
    const auto equipped = DataManagerStatic::GetListAccessoryEquipOnCar(CarData->InstanceID);
    infoCarBtn->GetObject()->SetActive(isOn && GarageUtilities::CheckHasEffect(equipped));
}

/// Once the store has told everybody of the change.
Task<> UpgradeCarLayer::UpdateMarks() {
    co_await NextFrame(DestructionToken());
    if (!CarData) co_return;
    turningNotifyGO->SetActive(GarageUtilities::CheckNotifyCarData(CarData));
    const auto marks = CustomizeNotifyControl::Instance();
    customizeNotifyGO->SetActive(marks && marks->CheckCarNotify(CarData->Id));
}

void UpgradeCarLayer::OnUpgradeCarSuccess() {
    if (!_isOpen) return;
    SetupTitle();
    SetupSlotPart();
    upgradeCombatItemSpawner->SetupCarSkill(CarData);
    upgradeCarPanel->SetupData(true);
    SetupCarIndex(true);
}

void UpgradeCarLayer::SwitchView() {
    TrackOnCarScreen("ui_garage_ownedcar_detail_car{0}_switchinfo",
                     "ui_mainmenu_prerace_map{0}_stage{1}_car{2}_switchinfo", CarData->Id);
    auto& state = CarScreenState::Current().CurrentViewState;
    state =
        state == AccessoryViewState::CombatPower ? AccessoryViewState::CombatSkill : AccessoryViewState::CombatPower;
    for (const auto& slot : _slots.Data()) slot->ChangeViewState(state, true);
    EventManager::OnChangeTurningItemViewState.Raise(state);
    carInfoSwitchPowerAnim->OnSwitchPowerAnim(state, false);
    if (GarageTutorialData::Current().IsInTutorial) EventManager::OnShowCarIntroSkillTutorial.Raise();
}

void UpgradeCarLayer::ShowCarStatus() {
    popupCarStatusInfo->GetObject()->SetActive(true);
    popupCarStatusInfo->SetupData(CarData->InstanceID);
}

void UpgradeCarLayer::ShowSkillInfo() {
    if (GarageTutorialData::Current().IsInTutorial) return;

    if (MenuPlace::Now().Screen == LayerType::GarageLayer)
        GarageUtilities::TrackingGarageEvent(Format("ui_garage_ownedcar_detail_car{0}_info_skill", CarData->Id));
    upgradeCombatItemSpawner->OnShowCarCombatSkillInfo(CarData);
}

void UpgradeCarLayer::ReportSection(std::string_view section) {
    if (!std::exchange(_hasReportedSection, true)) FirebaseManager::LogTrackingFeatureHeatMap(section);
}

Task<> ShowUpgradeCarLayer(UpgradeCarLayerData car, PlayMatchLayerData back, Action<> onDone) {
    return OpenLayers(
        ShowLayerData::Build(ShowLayerType::PopupFullScreen,
                             {LayerType::UpgradeCarLayer, LayerType::TopBarLayer, LayerType::PlayMatchLayer}),
        [=](LayerManager::Response placed) {
            if (const auto screen = placed->GetLayer<UpgradeCarLayer>(LayerType::UpgradeCarLayer))
                screen->SetupData(car);
            SetUpPlayMatchLayer(placed, back);
        },
        std::move(onDone));
}

}  // namespace menu
