/*
 * Lends cell views to place holders and takes them back for reuse, in one queue per template.
 * `Spawn` prefers a free view and instantiates one otherwise; `Return` parks it. A view on loan is
 * in no queue, but its template stays on record until it is destroyed.
 */
#include "ui/dynamic_list/view_pool.h"

#include <utility>

#include "engine/scene/instantiate.h"

namespace ui {

namespace {

const Vector2 ParkingPlace(10000, 10000);
const Vector2 TopLeftAnchor(0, 1);

}  // namespace

void DynamicScrollViewPool::Spawn(DynamicScrollViewPlaceHolder& placeHolder, Weak<RectTransform> content) {
    Element view = TakeFree(placeHolder.Template);
    if (!view) {
        view = Instantiate(placeHolder.Template, content);
        Instance2Template[view] = placeHolder.Template;
    }
    const auto rect = view->GetRectTransform();
    // Another list with the same template may have had it last.
    if (rect->ParentRect() != content) rect->SetParent(content, Keep::LocalPose);
    rect->SetAnchors(TopLeftAnchor, TopLeftAnchor);
    rect->SetSizeDelta(placeHolder.Bound);
    rect->SetAnchoredPosition(placeHolder.Position);
    view->GetObject()->SetActive(true);

    placeHolder.Element = view;
    // Needed for reused views too, as they may still show another record.
    view->LoadData(placeHolder.Data);
}

void DynamicScrollViewPool::Return(DynamicScrollViewPlaceHolder& placeHolder) {
    // Emptying the place holder makes a second return harmless; otherwise one view could be queued
    // twice and lent to two items.
    const Element view = std::exchange(placeHolder.Element, nullptr);
    if (!view) return;

    Pools[placeHolder.Template].push_front(view);
    view->GetRectTransform()->SetAnchoredPosition(ParkingPlace);
}

void DynamicScrollViewPool::OnElementDestroy(Weak<DynamicScrollViewElement> element) {
    const auto known = Instance2Template.extract(element);
    const auto pool = known ? Pools.find(known.mapped()) : Pools.end();
    if (pool == Pools.end()) return;

    std::erase(pool->second, element);
    if (pool->second.empty()) Pools.erase(pool);
}

DynamicScrollViewPool::Element DynamicScrollViewPool::TakeFree(Element cellTemplate) {
    auto& pool = Pools[cellTemplate];
    Element view;
    // The pop also runs after a view is found, which takes it off the queue. Entries that are
    // already gone are dropped on the way.
    for (; !view && !pool.empty(); pool.pop_front()) view = pool.front();
    return view;
}

}  // namespace ui
