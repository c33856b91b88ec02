#include "menu/garage/garage_pack_panel.h"

#include "data/config/car_queries.h"
#include "engine/core/describe.h"
#include "menu/garage/events.h"
#include "menu/shared/events/car_events.h"
#include "services/events/store_events.h"

namespace menu {

DESCRIBE(GaragePackPanel, FIELD(popupDescription));

void GaragePackPanel::WhenCreated() {
    CarListPanel::WhenCreated();
    EventManager::OnBuyCarPackSuccess += Bind(this, &GaragePackPanel::ReloadData);
    EventManager::UpdateLocalDataDone += Bind(this, &GaragePackPanel::ReloadData);
    EventManager::GetPopupDescriptionPackPanel.Set(Bind(this, [this] { return popupDescription; }));
}

void GaragePackPanel::AnnounceView(CarGarageViewState state) {
    EventManager::OnGaragePackChangeViewState.Raise(state);
}

void GaragePackPanel::ShowList() {
    ShowPackData();
    dynamicScrollView->JumpToPosition(0);
    JumpToCarPack();
    dynamicScrollView->UpdateScroll();
}

void GaragePackPanel::ReloadData() {
    if (IsShown()) ShowPackData();
}

void GaragePackPanel::ShowPackData() {
    const auto packs = ConfigData::GetCarPackAll();
    if (packs.IsEmpty()) return;

    auto rows = List<Row>::New();
    for (const int tier : packs.Keys().OrderBy([](int key) { return key; })) {
        rows.Add(Heading(static_cast<CarCategory>(tier)));
        for (const auto& pack : packs[tier]) rows.Add(CarRow(pack));
    }
    SetRows(rows);
}

void GaragePackPanel::JumpToCarPack() {
    const auto request = std::exchange(garageSelectCarLayer->Data, nullptr);
    if (!request || request->CarId < 1) return;

    const auto row = dynamicScrollView->ElementPlaceHolders.Find([&](const Row& other) {
        const auto pack = std::any_cast<Shared<CarPack>>(&other->Data);
        return pack && (*pack)->CarData->Id == request->CarId;
    });
    if (row) dynamicScrollView->JumpToElementMiddle(row->HashCode);
}

}  // namespace menu
