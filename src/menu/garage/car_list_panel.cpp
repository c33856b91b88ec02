#include "menu/garage/car_list_panel.h"

#include <algorithm>

#include "data/display/names.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/tasks/wait.h"
#include "menu/shared/items/garage_tracking.h"
#include "ui/basics/widget_tools.h"

namespace menu {

DESCRIBE(CarListPanel, FIELD(garageSelectCarLayer), FIELD(dynamicScrollView), FIELD(_scrollDuration),
         FIELD(canvasGroup), FIELD(changeViewTabGO), FIELD(changeViewStateToggle), FIELD(garageTierElementPF),
         FIELD(carRowPF), FIELD(FullInfoHeight));
DESCRIBE(GarageTierElement, FIELD(tierTxt));

void CarListPanel::WhenCreated() {
    changeViewStateToggle->OnValueChange += Bind(this, [this](bool isDetailed) { ChangeView(isDetailed); });
}

/// Keeps the rows as wide as the screen allows.
void CarListPanel::EachFrame() {
    const auto& rows = dynamicScrollView->ElementPlaceHolders;
    const float width = dynamicScrollView->ViewportWidth();
    if (!IsShown() || rows.IsEmpty() || rows.First()->Bound.x == width) return;

    for (const auto& row : rows) row->Bound.x = width;
    dynamicScrollView->UpdatePosition();
    dynamicScrollView->UpdateScroll();
    WhenRowsMove();
}

void CarListPanel::SetActive(bool isOn) {
    TUtilitis::SetActive(canvasGroup, isOn);
    changeViewTabGO->SetActive(isOn);
    dynamicScrollView->SetEnabled(isOn);
    if (!isOn) return;

    garageSelectCarLayer->ScrollRect()->SetContent(ContentRect());
    ShowList();
}

void CarListPanel::SetRows(const List<Row>& rows) {
    _resizing.Kill();
    CurrentView().State = CarGarageViewState::LessInfo;
    changeViewStateToggle->SetIsOnWithoutNotify(false);
    dynamicScrollView->ClearData();
    dynamicScrollView->AddRangeElements(rows);
}

Task<> CarListPanel::ChangeView(bool isDetailed) {
    const auto life = DestructionToken();
    const auto scroll = garageSelectCarLayer->ScrollRect();
    CurrentView().State = isDetailed ? CarGarageViewState::FullInfo : CarGarageViewState::LessInfo;
    AnnounceView(CurrentView().State);
    ResizeRows(isDetailed ? FullInfoHeight : carRowPF->GetRectTransform()->Height());
    TrackOnCarScreen(isDetailed ? "ui_garage_switchview_item" : "ui_garage_switchview_car",
                     isDetailed ? "ui_mainmenu_prerace_map{0}_stage{1}_changecar_switchview_item"
                                : "ui_mainmenu_prerace_map{0}_stage{1}_changecar_switchview_car",
                     0);

    scroll->SetEnabled(false);
    changeViewStateToggle->SetInteractable(false);
    co_await WaitSeconds(_scrollDuration, life);
    scroll->SetEnabled(true);
    changeViewStateToggle->SetInteractable(true);
}

void CarListPanel::ResizeRows(float height) {
    const auto isCar = [this](const Row& row) { return row->Template == carRowPF; };
    const auto rows = dynamicScrollView->ElementPlaceHolders.Where(isCar);
    if (rows.IsEmpty()) return;

    // The topmost row in view keeps its place while the others move.
    const auto anchor = dynamicScrollView->ElementPlaceHolders.Find(
        [this](const Row& row) { return BottomOf(row) > ContentRect()->AnchoredPosition().y; });
    const float offset = anchor ? ContentRect()->AnchoredPosition().y - TopOf(anchor) : 0;
    const auto resize = [this, rows, anchor, offset](float now) {
        for (const auto& row : rows) row->SetItemHeight(now);
        dynamicScrollView->UpdatePosition();
        if (anchor) dynamicScrollView->JumpToPosition(TopOf(anchor) + offset);
        dynamicScrollView->UpdateScroll();
        WhenRowsMove();
    };
    _resizing.Kill();
    _resizing = Tweens::Value(rows.First()->Bound.y, height, _scrollDuration, Bind(this, resize));
}

void GarageTierElement::LoadData(const std::any& data) {
    tierTxt->SetText(TUtilitis::GetCategoryTxt(static_cast<CarCategory>(std::any_cast<int>(data)), true));
}

}  // namespace menu
