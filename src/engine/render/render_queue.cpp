#include "engine/render/render_queue.h"

#include <algorithm>
#include <cmath>
#include <tuple>

#include <glm/common.hpp>

namespace engine {

namespace {

bool IsBlended(int queue) {
    return queue > Queues::Sky;
}

auto SortKey(const RenderQueue::Item* item) {
    const bool blended = IsBlended(item->Queue);
    return std::tuple(blended, blended ? item->Place.SortingOrder : 0, item->Queue,
                      blended ? -item->Distance : item->Distance, item->Sequence);
}

Rect FootprintOf(const Bounds& bounds, const View& view) {
    const Rect everywhere = Rect::FromMinMax({-1, -1}, {1, 1});
    if (bounds.Size == Vector3()) return everywhere;

    Vector2 min(Math::Infinity);
    Vector2 max(-Math::Infinity);
    for (int corner = 0; corner < 8; ++corner) {
        const Vector3 side(corner & 1 ? 0.5f : -0.5f, corner & 2 ? 0.5f : -0.5f, corner & 4 ? 0.5f : -0.5f);
        const Vector4 point = view.WorldToClip * Vector4(bounds.Center + bounds.Size * side, 1);
        if (point.w <= 0) return everywhere;  // It reaches behind the camera.

        min = glm::min(min, Vector2(point) / point.w);
        max = glm::max(max, Vector2(point) / point.w);
    }
    return Rect::FromMinMax(min, max);
}

}  // namespace

void RenderQueue::Begin(const View& view) {
    _view = &view;
    _items.clear();
}

void RenderQueue::Add(Mesh& mesh, int subMesh, const Material& material, const Placement& place) {
    if (subMesh < 0 || subMesh >= mesh.SubMeshCount()) return;
    Item item{.Place = place, .Shape = &mesh, .SubMesh = subMesh, .Look = &material, .Queue = material.Queue()};
    if (place.Opacity < 1 && !IsBlended(item.Queue)) {
        // Its depth comes first, so that nothing inside it shows through its surface.
        item.Queue = Queues::Transparent - 1;
        item.Place.Opacity = 0;
        Add(item);
        item.Queue = Queues::Transparent;
        item.Place.Opacity = place.Opacity;
    }
    Add(item);
}

void RenderQueue::Add(const DrawList& list, const Placement& place, int queue) {
    if (!list.IsEmpty() && place.Opacity == 1) Add({.Place = place, .List = &list, .Queue = queue});
}

void RenderQueue::Add(Item item) {
    // A solid thing counts as far as it reaches, so that a road or a landscape comes after what stands on it.
    const Bounds& bounds = item.Place.WorldBounds;
    const float reach = IsBlended(item.Queue) ? 0 : Length(bounds.Extents());
    const float distance = Dot(bounds.Center - _view->Position, _view->Forward) + reach;
    item.Distance = std::isnan(distance) ? 0 : distance;
    item.Footprint = FootprintOf(bounds, *_view);
    item.Sequence = static_cast<int>(_items.size());
    _items.push_back(item);
}

std::span<const RenderQueue::Item* const> RenderQueue::Sort() {
    _sorted.clear();
    for (const Item& item : _items) _sorted.push_back(&item);
    std::ranges::sort(_sorted, {}, SortKey);
    return _sorted;
}

}  // namespace engine
