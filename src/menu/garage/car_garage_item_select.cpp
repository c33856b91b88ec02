#include "menu/garage/car_garage_item_select.h"

#include "common/text/ui_text_content.h"
#include "data/config/car_queries.h"
#include "data/rules/economy/purchases.h"
#include "engine/core/describe.h"
#include "engine/tasks/wait.h"
#include "menu/garage/events.h"
#include "menu/shared/bundles/missing_bundles.h"
#include "menu/shared/events/car_events.h"
#include "menu/shared/item_popups/open.h"
#include "menu/shared/items/car_screen_state.h"
#include "menu/shared/items/garage_tracking.h"
#include "menu/tuning/open.h"
#include "net/store/garage/cars.h"
#include "net/store/garage/garage.h"
#include "net/store/player.h"
#include "services/events/store_events.h"
#include "ui/layers/open_layer.h"
#include "ui/popups/refusal.h"
#include "ui/popups/response_cover.h"

namespace menu {

DESCRIBE(CarGarageItemSelect, FIELD(detailButtons), FIELD(equipButton), FIELD(sellButton), FIELD(unselectButton),
         FIELD(_roomForDetail), FIELD(_roomForButton));

namespace {

bool CanSell(const CarData& car) {
    return !car.IsLock && !DataManagerStatic::IsCarEquipped(car.InstanceID);
}

bool IsOnWayToRace() {
    return LayerManager::Instance()->GetLastStackLayerType().Contains(LayerType::PlayMatchLayer);
}

}  // namespace

void CarGarageItemSelect::WhenCreated() {
    OwnedCarView::WhenCreated();
    for (const auto& button : detailButtons) button->OnClick += Bind(this, &CarGarageItemSelect::OnShowDetail);
    equipButton->OnClick += Bind(this, [this] { OnEquipCar(); });
    sellButton->OnClick += Bind(this, &CarGarageItemSelect::OnSellCar);
    unselectButton->OnClick += [] { EventManager::OnUnEquipCarSelectItem.Raise(); };
    EventManager::OnSelectCarItemEquipped += Bind(this, &CarGarageItemSelect::OnSelectCarItemEquipped);
    EventManager::OnUpdateCarGarageSelectPostion.Set(Bind(this, &CarGarageItemSelect::UpdateAnchorPosition));
}

void CarGarageItemSelect::OnSelectCarItemEquipped(Shared<data::CarData> car,
                                                  Shared<DynamicScrollViewPlaceHolder> placeHolder) {
    _placeHolder = placeHolder;
    GetObject()->SetActive(true);
    UpdateAnchorPosition();
    Show(car);
    SetStateButton();
}

void CarGarageItemSelect::UpdateAnchorPosition() {
    if (!_placeHolder) return;
    const auto rect = RectTransform::Of(this);
    rect->SetWidth(_placeHolder->Bound.x);
    rect->SetAnchoredPosition(_placeHolder->Position);
}

void CarGarageItemSelect::SetStateButton() {
    equipButton->GetObject()->SetActive(!IsEquipped());
    sellButton->GetObject()->SetActive(CanSell(*CarData));
}

float CarGarageItemSelect::RoomBelow(const data::CarData& car) const {
    const bool isEquipped = DataManagerStatic::IsCarEquipped(car.InstanceID);
    return _roomForDetail + (isEquipped ? 0 : _roomForButton) + (CanSell(car) ? _roomForButton : 0);
}

void CarGarageItemSelect::OnEquipCarDone() {
    OwnedCarView::OnEquipCarDone();
    SetStateButton();
}

Task<> CarGarageItemSelect::OnEquipCar() {
    const auto car = CarData;
    TrackOnCarScreen("ui_garage_ownedcar_equip_car{0}", "ui_mainmenu_prerace_map{0}_stage{1}_changecar_equip_car{2}",
                     car->Id);
    if (!CheckCarBundles(car->Id, Bind(this, [this] { OnEquipCar(); }))) co_return;

    const ResponseCover cover;
    const auto reply = co_await DataManagerStatic::EquipCar(car->InstanceID);
    if (!CheckAccepted(reply)) co_return;

    EventManager::OnEquipCarDone.Raise(car->InstanceID);
    if (IsAlive() && IsOnWayToRace() && !cover.IsGivenUp()) OnGoToUpgradeCar();
}

void CarGarageItemSelect::OnSellCar() {
    TrackOnCarScreen("ui_garage_ownedcar_sell_car{0}", "ui_mainmenu_prerace_map{0}_stage{1}_changecar_sell_car{2}",
                     CarData->Id);
    const auto design = ConfigData::GetCarById(CarData->Id);
    const auto id = CarData->InstanceID;
    ShowPopupConfirmTransaction({.Type = TransactionType::Sell,
                                 .ItemName = design->Name,
                                 .ItemData = CarData,
                                 .Price = design->CarPrices.GetOrDefault(CarData->Quality),
                                 .Note = Rules::IsLastOfPack(*DataManagerStatic::PlayerData(), *CarData)
                                             ? UITextContent::GetI2("Garage/OnlyOnce")
                                             : "",
                                 .ConfirmAction = [id](Action<> callBack) { OnProcessSellCar(id, callBack); },
                                 .CancelAction = [] { CloseLayer(LayerType::PopupConfirmTransactionLayer); },
                                 .LayerType = LayerType::GarageLayer});
}

Task<> CarGarageItemSelect::OnProcessSellCar(String id, Action<> callBack) {
    constexpr float SecondsToPay = 0.3f;  // Then the price has left the popup for its counter.
    if (!DataManagerStatic::GetCarDataById(id)) co_return;

    const auto reply = co_await Covered(DataManagerStatic::SellCars(New<SellCarsRequest>({.CarIDSells = {id}})));
    if (!CheckAccepted(reply)) co_return;

    EventManager::OnSellCarDone.Raise(id);
    callBack();
    co_await WaitSeconds(SecondsToPay);
    CloseLayer(LayerType::PopupConfirmTransactionLayer);
}

void CarGarageItemSelect::OnShowDetail() {
    TrackOnCarScreen("ui_garage_ownedcar_detail_car{0}", "ui_mainmenu_prerace_map{0}_stage{1}_changecar_detail_car{2}",
                     CarData->Id);
    OnGoToUpgradeCar();
}

void CarGarageItemSelect::OnGoToUpgradeCar() {
    if (!CheckCarBundles(CarData->Id, Bind(this, &CarGarageItemSelect::OnGoToUpgradeCar))) return;
    ShowUpgradeCarLayer({.CarInstanceId = CarData->InstanceID}, {.CarInstanceId = CarData->InstanceID});
}

}  // namespace menu
