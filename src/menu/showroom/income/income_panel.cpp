/*
 * Passes one set of showroom data to the gold and the coin block and switches their drawing with
 * the panel. LoadData keeps a copy for later reloads, Show wakes and reloads both blocks, and Hide
 * only stops their display.
 */
#include "menu/showroom/income/income_panel.h"

#include "engine/core/describe.h"
#include "menu/showroom/events.h"
#include "net/store/social/showroom.h"
#include "services/events/loading_events.h"

namespace menu {

DESCRIBE(ShowRoom_IncomeBase);
DESCRIBE(ShowRoom_IncomePanel, FIELD(_closeButtons), FIELD(_goldIncomeController), FIELD(_coinIncomeController));

void ShowRoom_IncomePanel::WhenCreated() {
    ShowRoom_Panel::WhenCreated();
    for (const auto& button : _closeButtons) button->OnClick += Bind(this, &ShowRoom_IncomePanel::Hide);
    ShowRoomEventManager::OnReloadIncomeSlotPanel += Bind(this, &ShowRoom_IncomePanel::ReloadData);
}

void ShowRoom_IncomePanel::LoadData(ShowRoomPanelLoadData data) {
    PanelData = data;
    _goldIncomeController->LoadData(data);
    _coinIncomeController->LoadData(data);
}

void ShowRoom_IncomePanel::ReloadData() {
    const auto stored = DataManagerStatic::ShowRoomData();
    if (!PanelData.ShowRoomData || !stored) return;
    // Replaces just the slots, inside the shared showroom object; its other values stay as loaded.
    // Without loaded or stored data the reload does nothing.
    PanelData.ShowRoomData->ShowRoomCarSlots = stored->ShowRoomCarSlots;
    LoadData(PanelData);
}

void ShowRoom_IncomePanel::Show() {
    // A second call while the panel is open neither reloads the blocks nor asks for the time
    // again.
    if (IsShowing()) return;
    EventManager::RequestCurrentTimeFromChatServer.CallIfSet();
    ShowRoom_Panel::Show();
    for (const auto& block : {_goldIncomeController, _coinIncomeController}) {
        block->SetUIUpdateActive(true);
        block->ReloadData();
    }
}

void ShowRoom_IncomePanel::Hide() {
    for (const auto& block : {_goldIncomeController, _coinIncomeController}) block->SetUIUpdateActive(false);
    ShowRoom_Panel::Hide();
}

}  // namespace menu
