#include "menu/tuning/upgrade_accessory_item_select.h"

#include "common/text/ui_text_content.h"
#include "data/config/accessory_queries.h"
#include "engine/core/describe.h"
#include "engine/platform/input.h"
#include "menu/shared/events/accessory_events.h"
#include "menu/shared/events/tutorial_events.h"
#include "menu/shared/items/car_screen_state.h"
#include "menu/shared/items/garage_tracking.h"
#include "menu/stand/events.h"
#include "menu/tuning/car_picture.h"
#include "menu/tuning/events.h"
#include "menu/tuning/popup_upgrade_car_accessory.h"
#include "net/store/garage/accessories.h"
#include "net/store/garage/accessory_operations.h"
#include "net/store/progress/tutorials.h"
#include "services/analytics/tracking.h"
#include "services/events/store_events.h"
#include "ui/layers/menu_place.h"
#include "ui/popups/refusal.h"
#include "ui/popups/response_cover.h"

namespace menu {

DESCRIBE(UpgradeAccessoryItemSelect, FIELD(accessoryDataItem), FIELD(_arrows), FIELD(InfoText), FIELD(InfoButtons),
         FIELD(EquipButton), FIELD(UnEquipButton), FIELD(exitButton), FIELD(_priceButtons), FIELD(lockGO),
         FIELD(adsNotiGO), FIELD(_buttonHandTap), FIELD(canvas), METHOD(OnEquipAccessoryData),
         METHOD(OnUnEquipAccessoryData), METHOD(OnCloseSelectItem), METHOD(ShowInfoAccessoryData));

void UpgradeAccessoryItemSelect::WhenCreated() {
    EventManager::OnLockAccessorySuccess += Bind(this, &UpgradeAccessoryItemSelect::OnLockAccessorySuccess);
    EventManager::OnEquipAccessorySuccessDone += Bind(this, &UpgradeAccessoryItemSelect::ShowState);
    EventManager::OnUnEquipAccessoryDone += Bind(this, &UpgradeAccessoryItemSelect::Hide);
    EventManager::OnBuyAccessoryGuildClick += Bind(_priceButtons, &PriceButtons::Pay);
    EventManager::OnChangeTurningItemViewState += Bind(accessoryDataItem, &AccessoryDataItem::ChangeViewState);
    FollowTutorials();
}

void UpgradeAccessoryItemSelect::FollowTutorials() {
    EventManager::OnShowUpgradeSelectItemTutorial +=
        Bind(this, &UpgradeAccessoryItemSelect::OnShowUpgradeSelectItemTutorial);
    EventManager::OnShowWSUpgradeSelectItemTutorial +=
        Bind(this, &UpgradeAccessoryItemSelect::OnShowWSUpgradeSelectItemTutorial);
    // Lifted above the dim to be looked at; a tap there goes to the tutorial.
    const auto explain = [this](bool isOn) {
        canvas->SetOverridesSorting(isOn);
        Find<CanvasGroup>()->SetBlocksTouches(!isOn);
    };
    EventManager::OnShowAccessorySkillTutorial += Bind(this, explain);
    EventManager::OnSkipGarageTutorialDone += Bind(this, [=, this] {
        _isInGaraTutorial = false;
        explain(false);
    });
}

void UpgradeAccessoryItemSelect::EachFrame() {
    if (Input::PointerWentDown()) _buttonHandTap->SetActive(false);
}

void UpgradeAccessoryItemSelect::Show(const UpgradeAccessoryItemData& item, bool isTapped) {
    _guide = nullptr;
    InfoText->SetText(UITextContent::GetI2("ui_garage_upgrade"));
    Present(item.accessoryData, item.carData, isTapped);
}

void UpgradeAccessoryItemSelect::Show(const AccessoryGuideItemData& item) {
    _guide = item.AccessoryGuide;
    InfoText->SetText(UITextContent::GetI2("ui_garage_tunning_info"));
    Present(_guide->AccessoryData, item.CarData, true);
}

void UpgradeAccessoryItemSelect::Present(Shared<data::AccessoryData> accessory, Shared<data::CarData> car,
                                         bool isTapped) {
    const bool isAnother = _accessory != accessory;
    _accessory = accessory;
    _car = car;
    GetObject()->SetActive(true);
    accessoryDataItem->SetupData(accessory, CarScreenState::Current().CurrentViewState);
    ShowState();

    if (isAnother && accessory->carDataEquipId.IsNullOrEmpty())
        EventManager::OnPlayGarageSparkEffect.Raise(accessoryDataItem->Accessory->Type);
    PreviewOnCar(isTapped);
}

Task<> UpgradeAccessoryItemSelect::PreviewOnCar(bool isTapped) {
    const auto accessory = _accessory;
    co_await NextFrame(DestructionToken());
    if (_accessory != accessory || !GetObject()->IsActiveSelf()) co_return;

    EventManager::OnCarGaragePreviewAccessory.CallIfSet(accessoryDataItem->Accessory);
    if (isTapped || accessory->carDataEquipId.IsNullOrEmpty())
        EventManager::OnShakeCarModel.Raise(CarGaraShakeCategory::Part);
}

void UpgradeAccessoryItemSelect::ShowState() {
    if (!_accessory) return;

    accessoryDataItem->ReloadData();
    const bool isOn = !_accessory->carDataEquipId.IsNullOrEmpty();
    EquipButton->GetObject()->SetActive(!_guide && !isOn);
    UnEquipButton->GetObject()->SetActive(!_guide && isOn);
    lockGO->SetActive(static_cast<bool>(_guide));
    adsNotiGO->SetActive(_guide && _guide->Price->Ads > 0);
    if (!_guide) {
        _priceButtons->Hide();
        return _arrows.Show({_accessory, _car});
    }
    _arrows.Hide();
    _priceButtons->Show({.Price = _guide->Price,
                         .AdKind = AdUnlockType::AccessoryGuide,
                         .Id = _guide->Id,
                         .Placement = RewardedVideoType::ad_free_accessory,
                         .ShortfallId = Format("103_1__13e_{0}_{1}", _car->Id, _accessory->itemId),
                         .Report = Bind(this, &UpgradeAccessoryItemSelect::TrackPurchase),
                         .Buy = Bind(this, &UpgradeAccessoryItemSelect::BuyGuide)});
}

void UpgradeAccessoryItemSelect::Hide() {
    if (!GetObject()->IsActiveSelf()) return;
    ResetAccessoryEquip();
    GetObject()->SetActive(false);
    _accessory = nullptr;
    EventManager::OnCloseAccessorySelect.Raise();
}

void UpgradeAccessoryItemSelect::ResetAccessoryEquip() const {
    const auto type = accessoryDataItem->Accessory->Type;
    if (const auto equipped = DataManagerStatic::GetAccessoryCarEquip(_car->InstanceID, type)) {
        EventManager::OnCarGaragePreviewAccessory.CallIfSet(ConfigData::GetAccessoryById(equipped->itemId));
    } else {
        EventManager::OnResetCarGarageEquipAccessory.Raise(type);
    }
}

void UpgradeAccessoryItemSelect::OnCloseSelectItem() {
    if (_isInGaraTutorial || _isInWSTutorial) return;
    Hide();
}

Task<> UpgradeAccessoryItemSelect::OnEquipAccessoryData() {
    if (_isInWSTutorial) co_return;

    const auto accessory = _accessory;
    const auto car = _car;
    Track("equip");
    const auto reply = co_await Covered(DataManagerStatic::OnEquipCarAccessory(accessory->instanceId, car->InstanceID));
    if (!CheckAccepted(reply)) co_return;
    if (!IsAlive()) co_return;

    EventManager::OnEquipAccessorySuccessDone.Raise(accessory, car->InstanceID);
    if (_isInGaraTutorial) {
        OnShowUpgradeSelectItemTutorial(false);
        OnCompleteGarageTutSection01();
    }
    EventManager::OnShakeCarModel.Raise(CarGaraShakeCategory::Part);
    EventManager::OnPlayGarageSparkleEffect.Raise();
    TrackTuning("equip");
    RefreshCarPicture(car);
}

Task<> UpgradeAccessoryItemSelect::OnUnEquipAccessoryData() {
    if (_isInWSTutorial) co_return;

    const auto type = accessoryDataItem->Accessory->Type;
    const auto car = _car;
    Track("unequip");
    const auto reply = co_await Covered(DataManagerStatic::OnUnEquipCarAccessory(type, car->InstanceID));
    if (!CheckAccepted(reply)) co_return;
    if (!IsAlive()) co_return;

    TrackTuning("unequip");
    EventManager::OnUnEquipAccessoryDone.Raise(type, car->InstanceID);
    RefreshCarPicture(car);
}

/// For ads, each watched one is sent, and the last brings the accessory.
Task<bool> UpgradeAccessoryItemSelect::BuyGuide(PriceType priceType, Bill bill) {
    const auto guide = _guide;
    const auto car = _car;
    const auto request = New<BuyAccessoryGuideRequest>(
        {.PriceType = priceType, .AccessoryGuideId = guide->Id, .CarInstanceId = car->InstanceID});
    const auto reply = co_await CheckOut(bill, [=] { return DataManagerStatic::BuyAccessoryGuide(request); });
    if (!reply) co_return false;

    if (!reply->data || !reply->data->AccessoryData) {
        if (IsAlive()) ShowState();
        co_return true;
    }
    EventManager::BuyAccessoryGuideDone.Raise(reply->data);
    EventManager::OnPlayGarageSparkleEffect.Raise();
    RefreshCarPicture(car);
    co_return true;
}

void UpgradeAccessoryItemSelect::ShowInfoAccessoryData() {
    if (_isInGaraTutorial) return;

    EventManager::OnShowPopupAccessoryWSTut.CallIfSet();
    Track(_guide ? "info" : "upgrade");
    if (_guide) {
        ShowPopupUpgradeAccessory(AccessoryGuideItemData{_guide, _car});
    } else {
        ShowPopupUpgradeAccessory(UpgradeAccessoryItemData{_accessory, _car});
    }
}

void UpgradeAccessoryItemSelect::OnLockAccessorySuccess(String instanceId, bool isLock) {
    if (!_accessory || _accessory->instanceId != instanceId) return;
    _accessory->isLocked = isLock;
    accessoryDataItem->ReloadData();
}

void UpgradeAccessoryItemSelect::Track(std::string_view action) const {
    TrackOnCarScreen(Format("tuning_{0}_{1}", action, _accessory->itemId), _car->Id);
}

void UpgradeAccessoryItemSelect::TrackPurchase() const {
    const auto ending = "tuning_buy_" + std::to_string(_accessory->itemId);
    TrackOnCarScreen("ui_garage_detail_car{0}_" + ending, "ui_mainmenu_prerace_map{0}_stage{1}_" + ending, _car->Id);
}

void UpgradeAccessoryItemSelect::TrackTuning(std::string_view action) const {
    const bool isBeforeRace = MenuPlace::Now().Race == RaceAhead::Stage;
    const int itemId = accessoryDataItem->Accessory->Id;
    FirebaseManager::LogTrackingTuningCarAction(action, std::to_string(itemId), isBeforeRace ? "Home" : "Garage");
}

void UpgradeAccessoryItemSelect::OnShowUpgradeSelectItemTutorial(bool isOn) {
    _isInGaraTutorial = isOn;
    canvas->SetOverridesSorting(isOn);
    for (const auto& button : InfoButtons) button->SetInteractable(!isOn);
    exitButton->SetInteractable(!isOn);
}

void UpgradeAccessoryItemSelect::OnShowWSUpgradeSelectItemTutorial(bool isOn) {
    _isInWSTutorial = isOn;
    canvas->SetOverridesSorting(isOn);
}

Task<> UpgradeAccessoryItemSelect::OnCompleteGarageTutSection01() {
    const auto reply = co_await DataManagerStatic::OnCompleteGarageTutorialSection(1);
    if (IsSuccess(reply)) {
        EventManager::OnShowCarPayloadIntroTutorial.Raise(true);
    } else {
        Log::Error("OnCompleteGarageTutSection01 error {}", reply ? EnumName(reply->returnCode) : "");
    }
}

}  // namespace menu
