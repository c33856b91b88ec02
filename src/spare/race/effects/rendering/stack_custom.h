#pragma once

#include <deque>

#include "engine/core/errors.h"
#include "race/layer.h"

namespace race {

/// A stack that forgets its oldest item when it is full, and can also be read from that end. A capacity of 0 or less is
/// no limit. Reading an empty one throws `InvalidOperationError`.
template <class T>
class StackCustom {
public:
    explicit StackCustom(int maxCount) : _maxCount(maxCount) {}

    void Push(T item) {
        _list.push_back(std::move(item));
        ChangeSize(_maxCount);
    }
    T Pop() {
        T item = Peek();
        _list.pop_back();
        return item;
    }
    T PopFirst() {
        T item = PeekFirst();
        _list.pop_front();
        return item;
    }
    const T& Peek() const { return Filled().back(); }
    const T& PeekFirst() const { return Filled().front(); }
    bool IsEmpty() const { return _list.empty(); }
    int Count() const { return static_cast<int>(_list.size()); }

    void ChangeSize(int newSize) {
        _maxCount = newSize;
        while (_maxCount > 0 && Count() > _maxCount) _list.pop_front();
    }

private:
    const std::deque<T>& Filled() const {
        if (IsEmpty()) throw InvalidOperationError("Stack is empty.");
        return _list;
    }

    std::deque<T> _list;
    int _maxCount;
};

}  // namespace race
