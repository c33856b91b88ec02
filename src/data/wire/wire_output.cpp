#include "data/wire/wire_output.h"

#include <algorithm>

namespace data::wire {

void Output::Grow(std::size_t count) {
    constexpr std::size_t smallest = 256;
    const auto capacity = std::max(smallest, 2 * Size() + count);
    auto larger = std::make_unique_for_overwrite<char[]>(capacity);
    _end = std::copy(_buffer.get(), _end, larger.get());
    _limit = larger.get() + capacity;
    _buffer = std::move(larger);
}

void Output::MoveUp(std::size_t start, std::size_t distance) {
    Reserve(distance);
    std::memmove(_buffer.get() + start + distance, _buffer.get() + start, Size() - start);
    _end += distance;
}

}  // namespace data::wire
