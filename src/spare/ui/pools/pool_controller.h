/*
 * Hands out copies of a template, reusing the one returned longest ago before making another. It
 * keeps no record of what is in use, so callers must bring items back themselves.
 */
#pragma once

#include <deque>

#include "engine/scene/instantiate.h"
#include "ui/layer.h"

namespace ui {

/// A queue of spare copies of one template.
template <class T>
class PoolController {
public:
    explicit PoolController(Weak<T> prefabSource) : _prefabSource(prefabSource) {}

    Weak<T> GetItem(Weak<SceneMember> parent) {
        Weak<T> item;
        if (_pool.empty()) {
            item = Instantiate(_prefabSource, parent);
        } else {
            item = _pool.front();
            _pool.pop_front();
            item->GetObject()->SetParent(parent);
        }
        item->GetObject()->SetActive(true);
        return item;
    }
    // Return an item once per use: queued twice, it would go to two callers.
    void ReturnToPool(Weak<T> objectToReturn) {
        objectToReturn->GetObject()->SetActive(false);
        _pool.push_back(objectToReturn);
    }

private:
    Weak<T> _prefabSource;
    std::deque<Weak<T>> _pool;
};

}  // namespace ui
