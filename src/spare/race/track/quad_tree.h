#pragma once

#include <array>
#include <memory>
#include <utility>
#include <vector>

#include "engine/math/rect.h"
#include "race/layer.h"

namespace race {

/// Sorts things by their rectangles into ever smaller quarters, to find those that may be near another rectangle.
template <class T>
class QuadTree {
public:
    /// What `GetIndex` gives for a rectangle that crosses a middle line.
    static constexpr int Straddles = -1;

    QuadTree(int level, Rect bounds, int maxObjects, int maxLevels)
        : _maxObjects(maxObjects), _maxLevels(maxLevels), _level(level), _bounds(bounds) {}

    void Clear() {
        _objects.clear();
        _nodes = {};
    }

    void Split() {
        static constexpr std::array<Vector2, 4> Corners{{{0.5f, 0}, {0, 0}, {0, 0.5f}, {0.5f, 0.5f}}};
        for (std::size_t index = 0; index < Corners.size(); ++index) {
            const Vector2 corner = _bounds.PointAt(Corners[index]);
            const Rect quarter{corner.x, corner.y, _bounds.width / 2, _bounds.height / 2};
            _nodes[index] = std::make_unique<QuadTree>(_level + 1, quarter, ChildMaxObjects, ChildMaxLevels);
        }
    }

    /// The quarter that holds all of it: 0 low right, 1 low left, 2 high left, 3 high right.
    int GetIndex(Rect rect) const {
        const Vector2 middle = _bounds.Center();
        const bool isLow = rect.y < middle.y && rect.Max().y < middle.y;
        if (!isLow && rect.y <= middle.y) return Straddles;
        if (rect.x < middle.x && rect.Max().x < middle.x) return isLow ? 1 : 2;
        if (rect.x > middle.x) return isLow ? 0 : 3;
        return Straddles;
    }

    void Insert(T object, Rect rect) {
        if (QuadTree* child = ChildFor(rect)) return child->Insert(std::move(object), rect);

        _objects.push_back({std::move(object), rect});
        if (_nodes[0] || std::ssize(_objects) <= _maxObjects || _level >= _maxLevels) return;

        Split();
        for (Entry& entry : std::exchange(_objects, {})) Insert(std::move(entry.Object), entry.Area);
    }

    /// Appends what is held on the way down to the smallest quarter around `rect`, the deepest first.
    std::vector<T>& Retrieve(std::vector<T>& returnObjects, Rect rect) const {
        if (const QuadTree* child = ChildFor(rect)) child->Retrieve(returnObjects, rect);
        for (const Entry& entry : _objects) returnObjects.push_back(entry.Object);
        return returnObjects;
    }

private:
    static constexpr int ChildMaxObjects = 2000;
    static constexpr int ChildMaxLevels = 20;

    struct Entry {
        T Object;
        Rect Area;
    };

    QuadTree* ChildFor(Rect rect) const {
        const int index = GetIndex(rect);
        return index == Straddles ? nullptr : _nodes[index].get();
    }

    int _maxObjects;
    int _maxLevels;
    int _level;
    std::vector<Entry> _objects;
    Rect _bounds;
    std::array<std::unique_ptr<QuadTree>, 4> _nodes;
};

}  // namespace race
