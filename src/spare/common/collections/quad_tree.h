#pragma once

#include <vector>

#include "common/layer.h"
#include "engine/math/rect.h"

namespace common {

/// Points by their x and y. A node splits in four when it is full, down to `maxLevel` levels below this one.
class QuadTree {
public:
    QuadTree(Rect boundary, int capacity, int maxLevel)
        : _boundary(boundary), _capacity(capacity), _maxLevel(maxLevel) {}

    /// Whether the point lies inside. A full leaf of the deepest level does not store it.
    bool Insert(Vector3 point);
    /// Adds the points of the leaf that `point` lies in, without making duplicates.
    void FindClosest(Vector3 point, std::vector<Vector3>& closestPoints) const;

private:
    void Subdivide();
    void InsertInChild(Vector3 point);

    Rect _boundary;
    int _capacity;
    int _maxLevel;
    std::vector<Vector3> _points;
    std::vector<QuadTree> _nodes;  ///< None, or four.
};

}  // namespace common
