#include "engine/render/render_queue.h"

#include <algorithm>
#include <cmath>
#include <tuple>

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

}  // namespace

void RenderQueue::Begin(const View& view) {
    _view = &view;
    _items.clear();
}

void RenderQueue::Add(Mesh& mesh, int subMesh, const Material& material, const Placement& place) {
    if (subMesh < 0 || subMesh >= mesh.SubMeshCount() || mesh.Data().SubMeshes[subMesh].empty()) return;
    Add({.Place = place, .Shape = &mesh, .SubMesh = subMesh, .Look = &material, .Queue = material.Queue()});
}

void RenderQueue::Add(const DrawList& list, const Placement& place, int queue) {
    if (!list.IsEmpty()) Add({.Place = place, .List = &list, .Queue = queue});
}

void RenderQueue::Add(Item item) {
    // A solid thing counts as far as it reaches, so that a road or a landscape comes after what stands on it.
    const Bounds& bounds = item.Place.WorldBounds;
    const float reach = IsBlended(item.Queue) ? 0 : Length(bounds.Extents());
    const float distance = Dot(bounds.Center - _view->Position, _view->Forward) + reach;
    item.Distance = std::isnan(distance) ? 0 : distance;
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
