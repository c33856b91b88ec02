#include "menu/tuning/customize_car_panel.h"

#include <algorithm>

#include "data/rules/economy/purchases.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "menu/shared/events/accessory_events.h"
#include "menu/shared/events/car_events.h"
#include "menu/shared/events/mark_events.h"
#include "menu/shared/items/garage_tracking.h"
#include "menu/stand/events.h"
#include "menu/tuning/car_picture.h"
#include "menu/tuning/card_place.h"
#include "menu/tuning/upgrade_car_layer.h"
#include "net/store/player.h"
#include "services/analytics/tracking.h"
#include "ui/basics/widget_tools.h"
#include "ui/layers/menu_place.h"
#include "ui/popups/refusal.h"
#include "ui/popups/response_cover.h"

namespace menu {
namespace {

/// An item without a price is free.
bool MayWear(const FinishKind& kind, int id) {
    return !kind.Rule.PriceOf(id) || ((*DataManagerStatic::PlayerData()).*kind.Rule.Owned).Contains(id);
}

}  // namespace

DESCRIBE(FinishCell, FIELD(_picture), FIELD(lockSign), FIELD(checkSign), FIELD(adsNotiGO), FIELD(notifyGO),
         METHOD(OnSelect));
DESCRIBE(FinishSlot, FIELD(Kind), FIELD(OnOpen), FIELD(_picture), FIELD(btnSelect), FIELD(selectorGO),
         FIELD(itemInfoGO), FIELD(emptyStateGO), METHOD(Press));
DESCRIBE(FinishTab, FIELD(Kind), FIELD(Toggle), FIELD(Notify), FIELD(OnOpen), METHOD(OnToggle));
DESCRIBE(CustomizeCarPanel, FIELD(_tabs), FIELD(_slots), FIELD(_list), FIELD(canvasGroup), FIELD(_choice),
         FIELD(_picture), FIELD(equipButton), FIELD(unEquipButton), FIELD(_priceButtons), FIELD(scrollDuration),
         METHOD(CloseSelect), METHOD(Equip), METHOD(UnEquip));

void FinishCell::Show(const FinishKind& kind, const FinishItem& item, const CarData& car,
                      Action<Weak<FinishCell>> onSelect) {
    _item = item;
    _onSelect = std::move(onSelect);
    _picture.Show(item);
    const bool isLocked = !MayWear(kind, item.Id);
    lockSign->SetActive(isLocked);
    adsNotiGO->SetActive(isLocked && kind.Rule.PriceOf(item.Id)->Ads > 0);
    checkSign->SetActive(kind.WornBy(car) == item.Id);
    const auto marks = CustomizeNotifyControl::Instance();
    notifyGO->SetActive(marks && marks->CheckNotify(kind.Kind, car.Id, item.Id));
}

void FinishSlot::Show(const CarData& car, const Car& design) {
    const auto& kind = FinishKind::Of(Kind);
    const int worn = kind.WornBy(car);
    const auto items = worn == kind.StockOf(design) ? nullptr : kind.ItemsOf(design);
    const int index = items.FindIndex([&](const FinishItem& item) { return item.Id == worn; });
    itemInfoGO->SetActive(index >= 0);
    emptyStateGO->SetActive(index < 0);
    if (index >= 0) _picture.Show(items[index]);
}

void FinishSlot::SetSelected(bool isOn) {
    selectorGO->SetActive(isOn);
    btnSelect->SetInteractable(!isOn);
}

void CustomizeCarPanel::WhenCreated() {
    _upgradeCarLayer = FindInParents<UpgradeCarLayer>();
    for (const auto& tab : _tabs) {
        tab->OnOpen += Bind(this, [this](CustomizeKind kind) {
            TrackOnCarScreen("customize_" + std::string(FinishKind::Of(kind).Word), _car->Id);
            EventManager::OnSelectCarSlotElement.Raise(FinishKind::Of(kind).View);
        });
    }
    for (const auto& slot : _slots) {
        slot->OnOpen += Bind(this, [this](CustomizeKind kind) {
            TrackOnCarScreen("tapslot_" + std::string(FinishKind::Of(kind).SlotName), _car->Id);
            EventManager::OnSelectCarSlotElement.Raise(FinishKind::Of(kind).View);
        });
    }
    EventManager::OnCarCustomizeNotifyChange += Bind(this, &CustomizeCarPanel::UpdateNotify);
}

void CustomizeCarPanel::WhenDestroyed() {
    _picture.Release();
    if (_isActive) ForgetMarks();  // A race has begun from here.
}

void CustomizeCarPanel::SetActive(bool isOn) {
    TUtilitis::SetActive(canvasGroup, isOn);
    LeaveList();
    if (isOn) _car = _upgradeCarLayer->CarData;
}

void CustomizeCarPanel::LeaveList() {
    if (!_isActive) return;
    ForgetMarks();
    CloseSelect();
    _isActive = false;
}

void CustomizeCarPanel::Open(GarageTurningTab view) {
    const auto kind = FinishKind::Of(view).Kind;
    if (kind != _kind) LeaveList();
    _isActive = true;
    _kind = kind;
    _choice->GetObject()->SetActive(false);
    for (const auto& tab : _tabs) {
        tab->Toggle->SetIsOnWithoutNotify(tab->Kind == kind);
        tab->Toggle->SetInteractable(tab->Kind != kind);
    }
    for (const auto& slot : _slots) slot->SetSelected(slot->Kind == kind);
    Redraw();
    UpdateNotify();
    PresentWorn();
}

/// What the car came with has no cell.
List<FinishItem> CustomizeCarPanel::Offered() const {
    const auto design = _upgradeCarLayer->CarConfig;
    const int stock = Kind().StockOf(*design);
    return Kind().ItemsOf(*design).Where([&](const FinishItem& item) { return item.Id != stock; });
}

void CustomizeCarPanel::Redraw() {
    const auto select = Bind(this, &CustomizeCarPanel::Select);
    _list->Show<FinishCell>(Offered(), [this, select](FinishCell& cell, const FinishItem& item) {
        cell.Show(Kind(), item, *_car, select);
        _choice->GetObject()->SetAsLastSibling();  // It also lies over a cell that is new.
    });
    for (const auto& slot : _slots) slot->Show(*_car, *_upgradeCarLayer->CarConfig);
}

void CustomizeCarPanel::UpdateNotify() {
    const auto marks = CustomizeNotifyControl::Instance();
    if (!_car || !marks) return;
    for (const auto& tab : _tabs) tab->Notify->SetActive(marks->CheckNotifyHas(tab->Kind, _car->Id));
}

/// The player has seen the list that is being left.
void CustomizeCarPanel::ForgetMarks() {
    if (const auto marks = CustomizeNotifyControl::Instance()) marks->RemoveAll(_kind, _car->Id);
}

void CustomizeCarPanel::Select(Weak<FinishCell> cell) {
    // The card rises into its place. That of a decal does so only from another decal.
    const bool isOnAnother = _choice->GetObject()->IsActiveSelf() && _chosen.Id != cell->Item().Id;
    const bool rises = _kind != CustomizeKind::Decal || isOnAnother;
    _chosen = cell->Item();
    if (const auto marks = CustomizeNotifyControl::Instance()) marks->RemoveNotify(_kind, _car->Id, _chosen.Id);
    if (const auto stand = CarGarageHolder::Instance()) Kind().Preview(*stand, _chosen.Id);
    Present(cell, scrollDuration);
    if (!rises) return;

    constexpr Vector3 Below{0, -5, 0};
    constexpr float Seconds = 0.4f;
    const auto place = _choice->LocalPosition();
    Tweens::MoveLocal(_choice, place, Seconds).From(place + Below);
}

void CustomizeCarPanel::Present(Weak<FinishCell> cell, float scrollSeconds) {
    _chosen = cell->Item();
    ShowChoice();
    Tweens::Kill(_choice);
    PlaceOver(_choice, *RectTransform::Of(cell), scrollSeconds);
}

/// Begins with what the car wears, once the list has been laid out. What a car came with has no cell, and the list then
/// stays at its start.
Task<> CustomizeCarPanel::PresentWorn() {
    const int worn = Kind().WornBy(*_car);
    const int index = Offered().FindIndex([=](const FinishItem& item) { return item.Id == worn; });
    _list->JumpTo(std::max(index, 0), 0.5f);
    if (index < 0) co_return;

    const auto kind = _kind;
    co_await NextFrame(DestructionToken());
    const auto cell = _isActive && kind == _kind ? _list->CellOf(index) : nullptr;
    if (cell && !_choice->GetObject()->IsActiveSelf()) Present(cell->Find<FinishCell>());
}

void CustomizeCarPanel::ShowChoice() {
    const auto& kind = Kind();
    const bool mayWear = MayWear(kind, _chosen.Id);
    const bool isWorn = kind.WornBy(*_car) == _chosen.Id;
    _choice->GetObject()->SetActive(true);
    _picture.Show(_chosen);
    equipButton->GetObject()->SetActive(mayWear && !isWorn);
    unEquipButton->GetObject()->SetActive(mayWear && isWorn);
    if (mayWear) return _priceButtons->Hide();
    _priceButtons->Show({.Price = kind.Rule.PriceOf(_chosen.Id),
                         .AdKind = kind.Rule.AdKind,
                         .Id = _chosen.Id,
                         .Placement = kind.Placement,
                         .ShortfallId = Format("{0}{1}_{2}", kind.ShortfallId, _car->Id, _chosen.Id),
                         .Report = Bind(this, [this] { Track("buy"); }),
                         .Buy = Bind(this, &CustomizeCarPanel::Buy)});
}

void CustomizeCarPanel::CloseSelect() {
    if (!_isActive) return;  // A tap on the car means nothing to the other tabs.
    _choice->GetObject()->SetActive(false);
    // A worn decal need not cover the rims and the glass.
    EventManager::OnResetRimSurface.Raise();
    EventManager::OnResetGlassSurface.Raise();
    EventManager::ResetCarColor.CallIfSet();
    EventManager::OnUnEquipCustomizeItem.Raise();
}

Task<bool> CustomizeCarPanel::Buy(PriceType priceType, Bill bill) {
    const auto& kind = Kind();
    const auto car = _car;
    const auto item = _chosen;
    if (!co_await CheckOut(bill, [&] { return kind.Buy(item.Id, car->InstanceID, priceType); })) co_return false;

    if (MayWear(kind, item.Id)) {
        kind.AnnounceBought(*car, item);
        EventManager::OnPlayGarageSparkleEffect.Raise();
    }
    Finish(car);
    co_return true;
}

Task<> CustomizeCarPanel::UnEquip() {
    return Wear(Kind().StockOf(*_upgradeCarLayer->CarConfig), "unequip");
}

Task<> CustomizeCarPanel::Wear(int id, std::string_view action) {
    const auto& kind = Kind();
    const auto car = _car;
    Track(action);
    const auto reply = co_await Covered(kind.Wear(id, car->InstanceID));
    if (!CheckAccepted(reply)) co_return;

    kind.AnnounceWorn(*car, id);
    if (id == _chosen.Id) {
        EventManager::OnPlayGarageSparkleEffect.Raise();
    } else if (IsAlive() && car == _car) {
        CloseSelect();
    }
    const bool isBeforeRace = MenuPlace::Now().Race == RaceAhead::Stage;
    FirebaseManager::LogTrackingCustomizeCarAction(action, isBeforeRace ? "Home" : "Garage");
    Finish(car);
}

/// Shows things as the store has them now.
void CustomizeCarPanel::Finish(const Shared<CarData>& car) {
    if (IsAlive() && _isActive && car == _car) {
        EventManager::ResetCarColor.CallIfSet();
        Redraw();
        if (_choice->GetObject()->IsActiveSelf()) ShowChoice();
    }
    RefreshCarPicture(car);
}

void CustomizeCarPanel::Track(std::string_view action) const {
    const auto ending = [&](std::string_view word) {
        return Format("_customize_{0}_{1}{2}", action, word, _chosen.Id);
    };
    // The garage's reports have always counted rims that are put on or taken off as glass.
    const bool isWornRim = _kind == CustomizeKind::RimSurface && action != "buy";
    TrackOnCarScreen("ui_garage_ownedcar_detail_car{0}" + ending(isWornRim ? "glasssurface" : Kind().Word),
                     "ui_mainmenu_prerace_map{0}_stage{1}" + ending(Kind().Word), _car->Id);
}

}  // namespace menu
