#include "spare/race/hud/notices/combat_noti_ui_controller.h"

#include "engine/core/describe.h"
#include "engine/scene/instantiate.h"
#include "engine/tasks/wait.h"
#include "race/hud/notices/combat_noti_cell_ui.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

DESCRIBE(CombatNotiUIController, FIELD(_cellTemplate), FIELD(maxCellContainer), FIELD(cellContainer), METHOD(HideAll));

namespace {

constexpr int FramesBetweenNewCells = 5;

}  // namespace

void CombatNotiUIController::HideAll() {
    for (const auto& cell : cellContainer->GetObject()->Children()) cell->SetActive(false);
}

Routine CombatNotiUIController::CreateCells() {
    for (int made = 0; made < maxCellContainer; ++made) {
        AddCell(Instantiate(_cellTemplate, cellContainer));
        co_await WaitFrames(FramesBetweenNewCells);
    }
}

void CombatNotiUIController::Place(Weak<CombatNotiCellUI> cell, int age) {
    cell->GetObject()->SetSiblingIndex(age);
}

}  // namespace race
