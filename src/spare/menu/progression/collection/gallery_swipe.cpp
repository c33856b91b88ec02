#include "spare/menu/progression/collection/gallery_swipe.h"

#include <cmath>

#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/gui/canvas.h"

namespace menu {

DESCRIBE(GalleryTab, FIELD(animator), FIELD(titleTxt), FIELD(iconImg), METHOD(Click));
DESCRIBE(GalleryScrollView, FIELD(cellPrefab), FIELD(container), FIELD(_cellInterval), FIELD(_scrollSeconds),
         METHOD(SelectNextCell), METHOD(SelectPrevCell));
DESCRIBE(GalleryTabSwipeController, FIELD(scrollView), FIELD(_dragThreshold));

void GalleryTab::UpdateContent(const ItemData& itemData) {
    titleTxt->SetText(itemData.title);
    iconImg->SetSprite(itemData.icon);
}

void GalleryTab::UpdatePosition(float position) {
    _currentPosition = position;
    if (animator->IsActiveAndEnabled()) animator->Play("scroll", position);
    animator->SetSpeed(0);
}

void GalleryScrollView::UpdateData(const std::vector<ItemData>& items) {
    if (_cells.Holder().empty()) _cells = {cellPrefab, container};
    _cells.BeginSetup();
    for (int index = 0; index < std::ssize(items); ++index) {
        const auto cell = _cells.Get();
        cell->UpdateContent(items[static_cast<std::size_t>(index)]);
        cell->OnClicked.RemoveAll();
        cell->OnClicked += Bind(this, [this, index] { SelectCell(index); });
    }
    _cells.EndSetup();
    _scroll.Kill();
    _selectedIndex = items.empty() ? -1 : 0;
    ShowAt(0);
}

void GalleryScrollView::SelectCell(int index) {
    if (index < 0 || index >= _cells.Data().Count() || index == _selectedIndex) return;

    const bool isFurther = index > _selectedIndex;
    _selectedIndex = index;
    _scroll.Kill();
    _scroll = Tweens::Value(_page, static_cast<float>(index), _scrollSeconds, Bind(this, &GalleryScrollView::ShowAt))
                  .With(Ease::OutCubic);
    OnSelectionChanged.Raise(index, isFurther);
}

void GalleryScrollView::ShowAt(float page) {
    constexpr float Middle = 0.5f;
    _page = page;
    float index = 0;
    for (const auto& cell : _cells.Data()) {
        const float place = Middle + (index++ - page) * _cellInterval;
        cell->GetObject()->SetActive(place >= 0 && place <= 1);
        if (cell->GetObject()->IsActiveSelf()) cell->UpdatePosition(place);
    }
}

void GalleryTabSwipeController::OnEndDrag(const PointerEvent& event) {
    const float moved = (event.Position.x - event.PressPosition.x) / Canvas::RootOf(this)->ScaleFactor();
    if (std::abs(moved) <= _dragThreshold) return;
    moved < 0 ? scrollView->SelectNextCell() : scrollView->SelectPrevCell();
}

}  // namespace menu
