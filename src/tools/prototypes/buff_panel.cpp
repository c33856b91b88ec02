/*
 * Shows accessory cells, some of them hidden at random, and the buff of the cell that was clicked.
 * A click goes from the button to its cell, which shows its own arrow and raises `OnCellClicked`;
 * `BuffCellsController` then hides the other arrows and hands the data to the detail view. Cells
 * and buffs are matched by position alone, so the order of both lists matters.
 */
#include "tools/prototypes/buff_panel.h"

#include <algorithm>

#include "common/time/delays.h"
#include "engine/core/describe.h"
#include "engine/math/random.h"

namespace tools {

DESCRIBE(BuffCellController, FIELD(_cellButton), FIELD(_arrow));
DESCRIBE(BuffDetailCell, FIELD(_text));
DESCRIBE(BuffDetailController, FIELD(_headerText), FIELD(BuffDetailCells));
DESCRIBE(BuffCellsController, FIELD(BuffCellControllers), FIELD(BuffDetailController), METHOD(HideBuffAndArrow));

void BuffCellController::WhenEnabled() {
    _cellButton->OnClick += Bind(this, &BuffCellController::OnClickCellButton);
    IsGoldAccessory = Random::Range(0, 2) == 1;
    if (!IsGoldAccessory) GetObject()->SetActive(false);
}

void BuffCellController::WhenDisabled() {
    // `WhenEnabled` adds the click handler each time, so without this a second enabling would make
    // one click count twice. The handler of `BuffCellsController` goes as well; that class adds it
    // in its own `WhenEnabled`.
    _cellButton->OnClick.RemoveAll();
    OnCellClicked.RemoveAll();
}

void BuffCellController::OnClickCellButton() {
    SetArrowActive(true);
    OnCellClicked.Raise(this);
}

void BuffCellController::SetArrowActive(bool isActive) {
    _arrow->SetActive(isActive);
}

void BuffDetailCell::Init(const BuffData& data) {
    _text->SetText(data.Name + " " + data.Description);
}

void BuffDetailController::WhenEnabled() {
    ShowParts(false);
}

void BuffDetailController::ShowDetailExternal(const BuffData& data) {
    ShowParts(true);
    for (const auto& cell : BuffDetailCells) cell->Init(data);
}

void BuffDetailController::ShowParts(bool isActive) {
    _headerText->SetEnabled(isActive);
    for (const auto& cell : BuffDetailCells) cell->GetObject()->SetActive(isActive);
}

void BuffCellsController::WhenEnabled() {
    constexpr float SecondsUntilCellsListen = 0.2F;
    // Cells drop their listeners when they are disabled, and a cell that is not golden switches
    // itself off as it is enabled. Listening starts after that first round. Until then, a click on
    // a fresh panel shows the arrow but no details.
    common::Helper::Delay(this, SecondsUntilCellsListen, Bind(this, [this] {
                              for (const auto& cell : BuffCellControllers)
                                  cell->OnCellClicked += Bind(this, &BuffCellsController::HandleCellClicked);
                          }));
}

void BuffCellsController::GenerateBuffDatas() {
    // The order is Nitro and Shield at 15%, then both at 25%, then at 35%, so index 3 is Shield at
    // 25%. The entries are appended, which is why this belongs in `WhenCreated` and not in
    // `WhenEnabled`.
    for (const auto* const percent : {" +15%", " +25%", " +35%"}) {
        BuffDatas.push_back({"Nitro", percent});
        BuffDatas.push_back({"Shield", percent});
    }
}

void BuffCellsController::HandleCellClicked(Weak<BuffCellController> cellClicked) {
    for (const auto& cell : BuffCellControllers) {
        if (cell != cellClicked) cell->SetArrowActive(false);
    }
    // There are six buffs. With eight cells, the last two have indices 6 and 7, and a click on
    // them hides the details instead of reading past the end.
    const auto index = std::ranges::find(BuffCellControllers, cellClicked) - BuffCellControllers.begin();
    const bool hasBuff = index < std::ssize(BuffDatas);
    BuffDetailController->GetObject()->SetActive(hasBuff);
    // This has to follow the activation above, because the detail view hides its parts in
    // `WhenEnabled` and this call shows them again.
    if (hasBuff) BuffDetailController->ShowDetailExternal(BuffDatas.at(index));
}

void BuffCellsController::SetAllArrowActive(bool active) {
    for (const auto& cell : BuffCellControllers) cell->SetArrowActive(active);
}

void BuffCellsController::HideBuffAndArrow() {
    SetAllArrowActive(false);
    BuffDetailController->GetObject()->SetActive(false);
}

}  // namespace tools
