#pragma once

#include <array>
#include <limits>
#include <map>
#include <utility>
#include <vector>

#include "common/layer.h"
#include "engine/core/asset.h"
#include "engine/scene/transform.h"

namespace common {

/// Components in a grid on the ground, by where they were when they were added. The deriving class lists `_cellSize`
/// in its description. Cell indexes are truncated, so the cells along each axis are twice as wide as the others.
template <class T>
class SpatialHashing : public Asset {
public:
    using CellKey = std::pair<int, int>;

    /// The score for `GetClosest`; the lowest wins.
    void InjectCompareCondition(Handler<float(Weak<T>)> score) { _compareCondition = std::move(score); }
    void InjectSelectCondition(Handler<bool(Weak<T>)> accepts) { _selectCondition = std::move(accepts); }

    void Add(Weak<T> item) {
        _cells[KeyOf(item->GetTransform()->Position())].push_back(item);
        ++_count;
    }

    /// Call it when all items are in; after it no query allocates.
    void PrecalculateSurroundingKeys() { _itemsInRange.reserve(_count); }

    /// The cell itself, then those around it. This is the order of results.
    static std::array<CellKey, 9> GetSurroundingKeys(CellKey key) {
        std::array<CellKey, 9> keys{{{0, 0}, {1, 0}, {-1, 0}, {0, 1}, {0, -1}, {1, 1}, {1, -1}, {-1, 1}, {-1, -1}}};
        for (auto& near : keys) near = {key.first + near.first, key.second + near.second};
        return keys;
    }

    /// The items of the nine cells around a position. The list is valid until the next query.
    const std::vector<Weak<T>>& GetInRange(Vector3 position) {
        _itemsInRange.clear();
        for (const auto& key : GetSurroundingKeys(KeyOf(position))) {
            const auto cell = _cells.find(key);
            if (cell == _cells.end()) continue;
            for (const auto& item : cell->second) {
                if (item) _itemsInRange.push_back(item);
            }
        }
        return _itemsInRange;
    }

    /// The selected item in range with the lowest score, the earlier of two equal ones. When none is selected, the
    /// first in range all the same.
    Weak<T> GetClosest(Vector3 position) {
        const auto& range = GetInRange(position);
        if (range.empty()) return nullptr;
        if (!_compareCondition) ThrowMissing("compare condition");

        auto best = range.front();
        float lowest = std::numeric_limits<float>::max();
        for (const auto& item : range) {
            if (_selectCondition && !_selectCondition(item)) continue;
            if (const float score = _compareCondition(item); score < lowest) {
                best = item;
                lowest = score;
            }
        }
        return best;
    }

    /// Empties the grid, and keeps the conditions.
    void Dispose() {
        _cells.clear();
        _itemsInRange.clear();
        _count = 0;
    }

protected:
    float _cellSize = 1;

private:
    CellKey KeyOf(Vector3 position) const {
        constexpr float farthest = 1e9f;  // Leaves room for the neighbours' indexes.
        const auto index = [&](float at) {
            return Math::TruncateToInt(Math::Clamp(at / _cellSize, -farthest, farthest));
        };
        return {index(position.x), index(position.z)};
    }

    std::map<CellKey, std::vector<Weak<T>>> _cells;
    std::size_t _count = 0;
    std::vector<Weak<T>> _itemsInRange;
    Handler<float(Weak<T>)> _compareCondition;
    Handler<bool(Weak<T>)> _selectCondition;
};

}  // namespace common
