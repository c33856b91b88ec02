#pragma once

#include <algorithm>
#include <cstddef>
#include <vector>

namespace common {

/// Keeps the latest values by an index that only grows, such as a tick. Each takes the place of one that is
/// `bufferSize` older.
template <class T>
class CircularBuffer {
public:
    explicit CircularBuffer(int bufferSize) : _buffer(static_cast<std::size_t>(bufferSize)) {}

    /// A negative index is ignored.
    void Add(T item, int index) {
        if (index >= 0) _buffer[SlotOf(index)] = std::move(item);
    }
    /// The default value for a negative index, and where nothing has been added.
    T operator[](int index) const { return index < 0 ? T() : _buffer[SlotOf(index)]; }
    void Clear() { std::ranges::fill(_buffer, T()); }

private:
    std::size_t SlotOf(int index) const { return static_cast<std::size_t>(index) % _buffer.size(); }

    std::vector<T> _buffer;
};

}  // namespace common
