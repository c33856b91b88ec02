#include "spare/common/collections/quad_tree.h"

#include <algorithm>
#include <utility>

namespace common {
namespace {

void AddOnce(std::vector<Vector3>& points, Vector3 point) {
    if (std::ranges::find(points, point) == points.end()) points.push_back(point);
}

}  // namespace

bool QuadTree::Insert(Vector3 point) {
    if (!_boundary.Contains(Vector2(point))) return false;

    if (_nodes.empty() && std::ssize(_points) < _capacity) {
        AddOnce(_points, point);
        return true;
    }
    if (_nodes.empty() && _maxLevel > 0) Subdivide();
    InsertInChild(point);
    return true;
}

void QuadTree::FindClosest(Vector3 point, std::vector<Vector3>& closestPoints) const {
    if (!_boundary.Contains(Vector2(point))) return;

    for (const auto& node : _nodes) node.FindClosest(point, closestPoints);
    for (const auto& own : _points) AddOnce(closestPoints, own);
}

void QuadTree::Subdivide() {
    const Vector2 half = _boundary.Size() / 2.0f;
    for (const Vector2& quarter : {Vector2(1, 1), Vector2(0, 1), Vector2(0, 0), Vector2(1, 0)}) {
        const Vector2 corner = _boundary.Min() + quarter * half;
        _nodes.emplace_back(Rect{corner.x, corner.y, half.x, half.y}, _capacity, _maxLevel - 1);
    }
    for (const auto& point : std::exchange(_points, {})) InsertInChild(point);
}

void QuadTree::InsertInChild(Vector3 point) {
    for (auto& node : _nodes) {
        if (node.Insert(point)) return;
    }
}

}  // namespace common
