/*
 * Turns kills into short notices on a small set of reused cells. On creation the feed registers
 * OnKill with the cars' action trackers. Each kill takes a cell, moves the older notices along,
 * fills in the names and restarts the cell's animation. When a cell reports that it has hidden
 * itself, it leaves activeCells and is free again. Derived feeds supply the cells and decide where
 * a notice of a given age stands.
 */
#include "race/hud/notices/combat_feed.h"

#include <algorithm>
#include <utility>

#include "common/text/ui_text_content.h"
#include "engine/core/describe.h"
#include "engine/tasks/wait.h"
#include "race/blackboard/game_world.h"
#include "race/hud/notices/combat_noti_cell_ui.h"
#include "race/tracking/vehicle_action_tracker.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

DESCRIBE(CombatFeed, FIELD(FirstOneScaleFactor), FIELD(OthersScaleFactor));
DESCRIBE(CombatNotiUIControllerManually, FIELD(PreparedCells));

namespace {

constexpr float OlderNoticeOpacity = 0.7f;

}  // namespace

void CombatFeed::OnKill(Ability::Identity identity, Weak<BaseCarController> attacker, Weak<BaseCarController> carTarget,
                        int) {
    const auto cell = TakeCell();
    if (!cell) return;

    // Taking the information out of the car means one block is reported once. A feed that doesn't
    // show shields leaves it there.
    const auto blocked = ShowsShields() ? std::exchange(carTarget->CombatNoticeInfo, nullptr) : nullptr;
    // The block has to match both ability and attacker; one left from another hit is dropped
    // without showing a shield.
    const bool isDefend = blocked && attacker && blocked->SkillType == identity && blocked->Attacker == attacker;
    cell->SetInfo(NameOf(attacker), NameOf(carTarget), identity, isDefend);
    // A cell taken from an older notice may still be running, so it is stopped before it starts
    // anew.
    cell->StopAction();
    cell->StartAction();
}

void CombatFeed::WhenCreated() {
    _playerNameText = UITextContent::GetI2("ui_main_linfo_lackedcp_you");
    // Registers only with the cars listed at this moment.
    for (const auto& car : GameWorldBlackboard::GetVehicleList()) {
        if (car->ActionTracker) car->ActionTracker->RegisterRecordKill(Bind(this, &CombatFeed::OnKill));
    }
}

void CombatFeed::AddCell(Weak<CombatNotiCellUI> cell) {
    _cells.push_back(cell);
    cell->HideCanvasGroup();
    cell->OnHideCompleted = Bind(this, [this, cell] { std::erase(activeCells, cell); });
}

Weak<CombatNotiCellUI> CombatFeed::TakeCell() {
    if (_cells.empty()) return nullptr;

    const auto free =
        std::ranges::find_if(_cells, [&](const auto& cell) { return std::ranges::count(activeCells, cell) == 0; });
    // If no cell is free, all of them are active, so the list can't be empty here. With C, B, A
    // active, newest first, A is taken and the order becomes A, C, B.
    const auto taken = free != _cells.end() ? *free : activeCells.back();
    // Removing it before the insertion keeps a cell from being listed twice, which would push ages
    // past the number of slots.
    std::erase(activeCells, taken);
    activeCells.insert(activeCells.begin(), taken);
    taken->GetObject()->SetActive(true);

    // A new notice makes the others one step older, so all are scaled, dimmed and placed again.
    for (int age = 0; const auto& cell : activeCells) {
        cell->combatNotiAnimation->SetScale(Vector3(age == 0 ? FirstOneScaleFactor : OthersScaleFactor, 1));
        cell->combatNotiAnimation->SetOpacity(age == 0 ? 1 : OlderNoticeOpacity);
        Place(cell, age++);
    }
    return taken;
}

std::string CombatFeed::NameOf(Weak<BaseCarController> car) const {
    if (!car) return "";
    return car->IsPlayerCar ? _playerNameText : car->Name();
}

void CombatNotiUIControllerManually::WhenCreated() {
    CombatFeed::WhenCreated();
    for (const auto& cell : PreparedCells) {
        AddCell(cell);
        // Recorded before any notice moves a cell, since Place later overwrites these positions.
        _slots.push_back(RectTransform::Of(cell)->AnchoredPosition());
    }
}

void CombatNotiUIControllerManually::Place(Weak<CombatNotiCellUI> cell, int age) {
    RectTransform::Of(cell)->SetAnchoredPosition(_slots[age]);
}

}  // namespace race
