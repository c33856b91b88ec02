#pragma once

#include <utility>
#include <vector>

#include "engine/math/ray.h"
#include "engine/physics/world/bullet.h"

namespace engine {

class ColliderMirror;

/// Finds colliders, solid and trigger alike, by their bounding boxes. A search may not start another.
class ColliderTree {
public:
    /// `leaf` is null for a collider that is not in the tree yet.
    void Place(btDbvtNode*& leaf, ColliderMirror& collider, btDbvtVolume box) {
        constexpr float slack = 0.5f;  // Small moves then cost nothing.
        if (leaf) {
            _tree.update(leaf, box, slack);
        } else {
            leaf = _tree.insert(box, &collider);
        }
    }
    void Remove(btDbvtNode*& leaf) {
        if (leaf) _tree.remove(std::exchange(leaf, nullptr));
    }
    /// Colliders come in the order of a track, which makes a lopsided tree.
    void Balance() { _tree.optimizeTopDown(); }

    template <class Visit>
    void ForEachIn(const btDbvtVolume& box, Visit visit) {
        Search([&](const btDbvtVolume& volume) { return Intersect(volume, box); }, visit);
    }

    template <class Visit>
    void ForEachAlong(const Ray& ray, float length, Visit visit) {
        const btVector3 origin = ToBullet(ray.Origin);
        if (length <= ShortRay) {
            const btVector3 ends[] = {origin, ToBullet(ray.PointAt(length))};
            return ForEachIn(btDbvtVolume::FromPoints(ends, 2), visit);
        }

        btVector3 inverse;
        unsigned signs[3];
        for (int axis = 0; axis < 3; ++axis) {
            inverse[axis] = ray.Direction[axis] == 0 ? BT_LARGE_FLOAT : 1 / ray.Direction[axis];
            signs[axis] = inverse[axis] < 0;
        }
        const auto isCrossed = [&](const btDbvtVolume& volume) {
            const btVector3 corners[] = {volume.Mins(), volume.Maxs()};
            float entry = 0;
            return btRayAabb2(origin, inverse, signs, corners, entry, 0, length);
        };
        Search(isCrossed, visit);
    }

private:
    template <class Test, class Visit>
    void Search(Test touches, Visit visit) {
        _pending.assign(_tree.m_root ? 1 : 0, _tree.m_root);
        while (!_pending.empty()) {
            const btDbvtNode* const node = _pending.back();
            _pending.pop_back();
            if (!touches(node->volume)) continue;

            if (node->isleaf()) {
                visit(*static_cast<ColliderMirror*>(node->data));
            } else {
                _pending.push_back(node->childs[0]);
                _pending.push_back(node->childs[1]);
            }
        }
    }

    btDbvt _tree;
    std::vector<const btDbvtNode*> _pending;
};

}  // namespace engine
