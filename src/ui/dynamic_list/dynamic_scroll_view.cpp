/*
 * Keeps a long list scrollable with few views: place holders hold position and record, and pooled
 * views are lent to those near the viewport. Changes to the list run the cursor over the items,
 * which sets positions and content size, and then `UpdateScroll` exchanges views with the pool.
 * Scrolling normally needs just that second step. The order matters, because visibility is judged
 * from the positions, and items must give back their views before they leave the list.
 */
#include "ui/dynamic_list/dynamic_scroll_view.h"

#include <algorithm>
#include <ranges>

#include "engine/core/describe.h"
#include "ui/dynamic_list/view_pool.h"

namespace ui {

DESCRIBE(DynamicScrollViewData, FIELD(_scrollControl), FIELD(_content).Optional(), FIELD(_cursorAsset).Optional(),
         FIELD(_visibilityCheckerAsset).Optional(), FIELD(Padding), FIELD(Spacing), METHOD(JumpToTop));

namespace {

/// Whoever fills the list again then gets the same views in the same places, and so no picture has to be loaded anew.
void ReturnViews(const List<DynamicScrollViewData::PlaceHolder>& items) {
    // The pool hands out the view returned last. Returning C, B, A leaves A's view in front, ready
    // for the first item of the next fill.
    for (const auto& item : items.Items() | std::views::reverse) DynamicScrollViewPool::Instance().Return(*item);
}

}  // namespace

void DynamicScrollViewData::AddRangeElements(const List<PlaceHolder>& placeHolders) {
    // A list that already has items goes on from where the cursor stopped, so adding at the end
    // does not place the earlier ones again.
    if (ElementPlaceHolders.IsEmpty()) ResetLayout();
    const DynamicListFrame frame = Frame();
    // The copy keeps the loop's range fixed while `ElementPlaceHolders` grows.
    for (const auto& item : placeHolders.Copy()) {
        item->Position = Cursor().MoveCursorToNextPosition(frame, *item);
        ElementPlaceHolders.Add(item);
    }
    UpdateScroll();
}

void DynamicScrollViewData::RemoveElement(int hashCode) {
    const auto item = FindItem(hashCode);
    if (!item) return;

    ReturnViews({item});
    ElementPlaceHolders.Remove(item);
    // The cursor only moves forward, so closing the gap takes a full pass over the remaining
    // items.
    UpdatePosition();
    UpdateScroll();
}

// Removes all items with a listed code, duplicates included, and lays out once for the whole
// batch.
void DynamicScrollViewData::RemoveRangeElement(const List<int>& hashCodes) {
    const auto isListed = [&](const PlaceHolder& item) { return hashCodes.Contains(item->HashCode); };
    ReturnViews(ElementPlaceHolders.Where(isListed));
    ElementPlaceHolders.RemoveAll(isListed);
    UpdatePosition();
    UpdateScroll();
}

void DynamicScrollViewData::ClearData() {
    ReturnViews(ElementPlaceHolders);
    ElementPlaceHolders.Clear();
    ResetLayout();
}

void DynamicScrollViewData::ResetLayout() {
    // Pending layout has to be settled first, as the cursor reads the content's width through the
    // frame.
    Layout::FlushFor(Content());
    _laidOutFor = _scrollControl->Viewport()->Size();
    Cursor().Reset(Frame());
}

void DynamicScrollViewData::UpdatePosition() {
    ResetLayout();
    const DynamicListFrame frame = Frame();
    for (const auto& item : ElementPlaceHolders) item->Position = Cursor().MoveCursorToNextPosition(frame, *item);
    // Moves the views already lent out; which items have one is left to `UpdateScroll`.
    SynchronizeElements();
}

void DynamicScrollViewData::UpdateScroll() {
    const ScrollElementVisibilityChecker& checker =
        _visibilityCheckerAsset ? *_visibilityCheckerAsset : Global<VerticalScrollElementVisibilityChecker>();
    const Vector2 position = Content()->AnchoredPosition();
    // Items also show in the padding, as they scroll through it.
    const Vector2 viewport = _scrollControl->Viewport()->Size();
    auto& pool = DynamicScrollViewPool::Instance();

    // All are returned first, so that a jump needs no new views.
    for (const auto& item : ElementPlaceHolders.Items()) {
        item->isVisible = checker.CheckVisible(*item, position, viewport);
        if (!item->isVisible && item->HasElement()) pool.Return(*item);
    }
    for (const auto& item : ElementPlaceHolders) {
        if (item->isVisible && !item->HasElement()) pool.Spawn(*item, Content());
    }
    SynchronizeElements();
}

void DynamicScrollViewData::UpdateScrollExtend() {
    // With no views left, `UpdateScroll` spawns one for each visible item, and spawning loads the
    // record.
    ReturnViews(ElementPlaceHolders);
    UpdateScroll();
}

float DynamicScrollViewData::GetAnchorYToElementTop(int hashCode) const {
    const auto item = FindItem(hashCode);
    // Minus y is the pivot's depth in the content. At a y of -370, an item 100 high with a middle
    // pivot has its top at 320; a top padding of 20 gives 300, which shows it just below that
    // padding.
    return item ? -item->Position.y - item->FlexiblePosition().y - Padding.Top : 0;
}

float DynamicScrollViewData::GetAnchorYToElementMiddle(int hashCode) const {
    const auto item = FindItem(hashCode);
    return item ? -item->Position.y - Padding.Top - ViewportHeight() / 2 : 0;
}

float DynamicScrollViewData::GetAnchorYToElementBottom(int hashCode) const {
    const auto item = FindItem(hashCode);
    return item ? item->Bound.y - item->Position.y - Padding.Top - ViewportHeight() : 0;
}

float DynamicScrollViewData::GetClampedPosition(float y) const {
    // The inner maximum keeps the upper bound from falling below the lower one, which `std::clamp`
    // does not allow, when the content is shorter than the viewport.
    return std::clamp(y, 0.0f, std::max(0.0f, Content()->Height() - ViewportHeight()));
}

bool DynamicScrollViewData::HasReachedTheTop(int hashCode) const {
    const Vector2 position = Content()->AnchoredPosition();
    // The target is clamped, so an item near the end counts as reached once the list can scroll no
    // further. Comparing x with itself leaves only y to decide.
    return Approximately(position, Vector2(position.x, GetClampedPosition(GetAnchorYToElementTop(hashCode))));
}

void DynamicScrollViewData::JumpToElementTop(int hashCode) {
    JumpToPosition(GetAnchorYToElementTop(hashCode));
    UpdateScroll();
}

void DynamicScrollViewData::JumpToTop() {
    _scrollControl->SetNormalizedPosition({0, 0});
    // Must come second: the normalized position above goes to the bottom left corner, and this
    // brings y back to the top.
    Content()->SetAnchoredY(0);
    UpdateScroll();
}

void DynamicScrollViewData::StopScroll() {
    _scrollControl->StopMovement();
    _scrollControl->SetNormalizedPosition({0, 0});
}

void DynamicScrollViewData::WhenCreated() {
    _scrollControl->OnValueChanged += Bind(this, &DynamicScrollViewData::WhenScrolled);
}

void DynamicScrollViewData::WhenDestroyed() {
    Destroy(_cursor);
}

DynamicScrollViewCursor& DynamicScrollViewData::Cursor() {
    // A cursor remembers its last item, so lists sharing the asset itself would disturb each
    // other's lines.
    if (!_cursor && _cursorAsset) _cursor = Instantiate(_cursorAsset);
    if (!_cursor) _cursor = Asset::Create<SingleItemTopMiddleCursor>();
    return *_cursor;
}

DynamicListFrame DynamicScrollViewData::Frame() const {
    return {Content(), Padding, Spacing, {ViewportWidth(), ViewportHeight()}};
}

DynamicScrollViewData::PlaceHolder DynamicScrollViewData::FindItem(int hashCode) const {
    return ElementPlaceHolders.Find([hashCode](const PlaceHolder& item) { return item->HashCode == hashCode; });
}

void DynamicScrollViewData::WhenScrolled() {
    // A resized viewport can change how many items fit into a line. An empty list is skipped
    // because the next add resets the layout anyway.
    if (!ElementPlaceHolders.IsEmpty() && _scrollControl->Viewport()->Size() != _laidOutFor) UpdatePosition();
    UpdateScroll();
}

void DynamicScrollViewData::SynchronizeElements() const {
    for (const auto& item : ElementPlaceHolders.Items()) {
        if (!item->HasElement()) continue;
        item->Element->GetRectTransform()->SetSizeDelta(item->Bound);
        item->Element->GetRectTransform()->SetAnchoredPosition(item->Position);
    }
}

}  // namespace ui
