#include "menu/shared/blueprints/blueprint_cells.h"

#include <functional>
#include <map>

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "menu/shared/blueprints/merge_car.h"
#include "menu/shared/events/car_events.h"
#include "menu/shared/marks/notify_blueprint_control.h"
#include "services/events/store_events.h"
#include "ui/icons/item_pictures.h"

namespace menu {
namespace {

/// Whichever cell is tapped, and also after a new one has come under the finger.
constexpr double SecondsBetweenMerges = 0.5;

struct LastMerge {
    double Time = 0;
};

}  // namespace

DESCRIBE(BlueprintItem, FIELD(_notiAlert), FIELD(_carName), FIELD(_carSubName), FIELD(_carIcon), FIELD(_fragmentBar),
         FIELD(_getCarButton), FIELD(_dimObject), METHOD(OnShowCarDetail));
DESCRIBE(BlueprintGroup, FIELD(_classText), FIELD(_blueprintItemTemplate), FIELD(_parentContainer));
DESCRIBE(Inventory_Blueprint, FIELD(_blueprintItemGroup), FIELD(_parentContainer));

void BlueprintItem::WhenCreated() {
    Global<LastMerge>().Time = Time::PreciseUnscaledNow();
    _getCarButton->OnClick += Bind(this, &BlueprintItem::OnMergeCarClick);
    EventManager::OnMergeCarFragmentDone += Bind(this, &BlueprintItem::OnMergeCarFragmentDone);
}

void BlueprintItem::WhenDestroyed() {
    EventManager::OnMergeCarFragmentDone -= Bind(this, &BlueprintItem::OnMergeCarFragmentDone);
}

void BlueprintItem::SetUpItemData(Shared<BlueprintDataObject> blueprintDataObject) {
    _blueprintDataObject = blueprintDataObject;
    const auto& [owned, needed] = _blueprintDataObject->FragmentProgress;
    ui::ShowLatest(_carIcon, _blueprintDataObject->CarIconPath, _iconLoad);
    _carName->SetText(_blueprintDataObject->Name);
    _carSubName->SetText(TUtilitis::GetCarTypeTxt(_blueprintDataObject->CarType));
    _dimObject->SetActive(owned == 0);
    _fragmentBar->Show(owned, needed);
    _getCarButton->GetObject()->SetActive(owned >= needed);
    LoadingNotify();
}

void BlueprintItem::LoadingNotify() {
    const auto& [owned, needed] = _blueprintDataObject->FragmentProgress;
    const auto marks = NotifyBlueprintControl::Instance();
    _notiAlert->SetActive(owned >= needed || (marks && marks->IsHasNotify(_blueprintDataObject->CarID)));
}

void BlueprintItem::OnShowCarDetail() {
    constexpr double secondsBetweenTaps = 0.5;
    if (Time::PreciseNow() - _timeCheck <= secondsBetweenTaps) return;

    _timeCheck = Time::PreciseNow();
    EventManager::ShowBlueprintDetail.CallIfSet(_blueprintDataObject);
    LoadingNotify();
}

void BlueprintItem::OnMergeCarClick() {
    auto& last = Global<LastMerge>().Time;
    if (Time::PreciseUnscaledNow() - last < SecondsBetweenMerges) return;

    last = Time::PreciseUnscaledNow();
    MergeCarFragments(_blueprintDataObject->ID);
}

void BlueprintItem::OnMergeCarFragmentDone(Shared<CarData> data) {
    if (!_blueprintDataObject || _blueprintDataObject->ID != data->Id) return;

    EventManager::RefreshItemOnGarage.Raise(RewardType::Blueprint);
    _blueprintDataObject->ReloadData();
    SetUpItemData(_blueprintDataObject);
}

void BlueprintGroup::LoadBlueprintItem(const List<Shared<BlueprintDataObject>>& carDataObjs) {
    _classText->SetText(TUtilitis::GetCategoryTxt(carDataObjs.First()->Category, true));
    _blueprintItemPool.BeginSetup();
    for (const auto& blueprint : carDataObjs) _blueprintItemPool.Get()->SetUpItemData(blueprint);
    _blueprintItemPool.EndSetup();
}

void Inventory_Blueprint::LoadBlueprintData(
    const Dictionary<int, List<Shared<BlueprintDataObject>>>& blueprintDataObjects) {
    std::map<int, List<Shared<BlueprintDataObject>>, std::greater<>> groups;
    for (const auto& [group, blueprints] : blueprintDataObjects) groups[group] = blueprints;

    _blueprintGroupPool.BeginSetup();
    for (const auto& [group, blueprints] : groups) _blueprintGroupPool.Get()->LoadBlueprintItem(blueprints);
    _blueprintGroupPool.EndSetup();
}

}  // namespace menu
