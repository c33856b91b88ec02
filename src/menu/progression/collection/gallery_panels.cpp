#include "menu/progression/collection/gallery_panels.h"

#include <algorithm>
#include <cmath>

#include "engine/core/describe.h"
#include "engine/gui/layout/layout.h"
#include "net/store/progress/collection.h"
#include "ui/basics/widget_tools.h"

namespace menu {

DESCRIBE(GalleryPanelBase, FIELD(scrollRect), FIELD(canvasGroup));
DESCRIBE(GalleryListPanel, FIELD(scrollViewData), FIELD(groupElement), FIELD(itemElement), FIELD(noResultView),
         FIELD(_leastItemWidth), FIELD(_mostPerRow));
DESCRIBE(GalleryCarsPanel);
DESCRIBE(GalleryAccessoryPanel);

namespace {

bool IsWanted(const GalleryItemData& item, FilterOwn own) {
    return own == FilterOwn::All || item.IsCollected() == (own == FilterOwn::Owner);
}

}  // namespace

void GalleryPanelBase::SetActive(bool isOn) {
    TUtilitis::SetActive(canvasGroup, isOn);
    if (isOn) scrollRect->SetContent(RectTransform::Of(this));
}

void GalleryListPanel::SetActive(bool isOn) {
    GalleryPanelBase::SetActive(isOn);
    scrollViewData->SetEnabled(isOn);
    if (isOn) SetupData(FilterOwn::All, FilterTier::All);
}

const std::vector<GalleryGroup>& GalleryListPanel::Groups() {
    if (_groups.empty()) _groups = MakeGroups();
    return _groups;
}

void GalleryListPanel::LoadData() {
    const auto collection = DataManagerStatic::GetCollectionData();
    if (!collection) return;
    for (const auto& group : Groups()) {
        for (const auto& item : group.Items) item->SetStatus(*collection);
    }
}

void GalleryListPanel::SetupData(FilterOwn own, FilterTier tier) {
    Layout::FlushFor(RectTransform::Of(this));  // The cells share the list's width, also on a screen that comes next.
    std::tie(_own, _tier, _filledWidth) = std::tuple(own, tier, scrollViewData->ViewportWidth());
    auto rows = List<Row>::New();
    for (const auto& group : Groups()) {
        if (tier == FilterTier::All || tier == group.Tier) rows.AddRange(RowsOf(group, own));
    }
    scrollViewData->ClearData();
    scrollViewData->AddRangeElements(rows);
    scrollViewData->JumpToTop();
    noResultView->SetActive(rows.IsEmpty());
}

void GalleryListPanel::LateInFrame() {
    if (scrollViewData->IsEnabled() && scrollViewData->ViewportWidth() != _filledWidth) SetupData(_own, _tier);
}

/// As many as fit share the width, but not more than make a full row.
float GalleryListPanel::ItemWidth() const {
    const float gap = scrollViewData->Spacing.x;
    const float room = scrollViewData->ViewportWidth() + gap;
    const float fitting = std::floor(room / (_leastItemWidth + gap));
    return room / std::min(fitting, static_cast<float>(_mostPerRow)) - gap;
}

/// Nothing at all for a group of which the filter leaves nothing.
List<GalleryListPanel::Row> GalleryListPanel::RowsOf(const GalleryGroup& group, FilterOwn own) const {
    const float width = ItemWidth();
    const auto cell = [&](const Shared<GalleryItemData>& item) {
        const auto row = New<DynamicScrollViewPlaceHolder>(itemElement, item);
        row->Bound.x = width;
        return row;
    };
    auto rows = List<Row>::New();
    for (const auto& item : group.Items) {
        if (IsWanted(*item, own)) rows.Add(cell(item));
    }
    if (rows.IsEmpty()) return rows;

    const auto heading = New<GroupElementData>(
        {.Id = group.Id, .Count = group.CollectedCount(), .Total = static_cast<int>(group.Items.size())});
    rows.Insert(0, New<DynamicScrollViewPlaceHolder>(groupElement, heading));
    rows.First()->Bound.x = scrollViewData->ViewportWidth();
    if (group.IsGrowing && own != FilterOwn::Owner) rows.Add(cell(New<GalleryCarsDataObject>()));
    return rows;
}

}  // namespace menu
