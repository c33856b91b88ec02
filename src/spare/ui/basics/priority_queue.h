#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

#include <fmt/core.h>

#include "engine/core/errors.h"
#include "ui/layer.h"

namespace ui {

/// A binary heap that gives its smallest element first. Equal elements come out in no particular order.
template <class T, class Less = std::less<T>>
class PriorityQueue {
public:
    explicit PriorityQueue(Less comparer = {}) : _comparer(std::move(comparer)) {}

    int Count() const { return static_cast<int>(_data.size()); }

    void Enqueue(T item) {
        _data.push_back(std::move(item));
        for (int child = Count() - 1; child > 0 && Promote(child);) child = ParentOf(child);
    }

    T Dequeue() {
        if (_data.empty()) throw InvalidOperationError("Cannot dequeue from an empty priority queue.");

        std::swap(_data.front(), _data.back());
        T smallest = std::move(_data.back());
        _data.pop_back();
        for (int child = 1; child < Count(); child = 2 * child + 1) {
            if (child + 1 < Count() && _comparer(_data[child + 1], _data[child])) ++child;
            if (!Promote(child)) break;
        }
        return smallest;
    }

    const T& Peek() const {
        if (_data.empty()) throw InvalidOperationError("Cannot peek from an empty priority queue.");
        return _data.front();
    }

    /// The elements as they are stored, then the count.
    std::string ToString() const {
        std::string text;
        for (const T& item : _data) text += fmt::format("{} ", item);
        return text + fmt::format("count = {}", Count());
    }

private:
    static int ParentOf(int child) { return (child - 1) / 2; }

    /// Swaps an element with its parent if it is smaller.
    bool Promote(int child) {
        if (!_comparer(_data[child], _data[ParentOf(child)])) return false;
        std::swap(_data[child], _data[ParentOf(child)]);
        return true;
    }

    std::vector<T> _data;
    Less _comparer;
};

}  // namespace ui
