/*
 * Manages the memory behind the field writer: each thread lends its spare buffer to an `Output`
 * and gets it back when that is destroyed.
 */
#include "data/wire/wire_output.h"

#include <algorithm>
#include <utility>

namespace data::wire {
namespace {

/// A thread keeps its last buffer for its next write: faulting in fresh pages costs several times the encoding itself.
struct SpareBuffer {
    static constexpr std::size_t LargestKept = 4 << 20;

    std::unique_ptr<char[]> Memory;
    std::size_t Capacity = 0;
};

thread_local SpareBuffer spareBuffer;

}  // namespace

// Relies on the members' declaration order. The spare is left empty, so a second `Output` alive on
// the same thread allocates its own buffer.
Output::Output()
    : _buffer(std::move(spareBuffer.Memory)),
      _end(_buffer.get()),
      _limit(_end + std::exchange(spareBuffer.Capacity, 0)) {}

Output::~Output() {
    const auto capacity = static_cast<std::size_t>(_limit - _buffer.get());
    // A larger buffer is freed, so one huge write does not hold its memory for the thread's
    // lifetime.
    if (capacity <= SpareBuffer::LargestKept) spareBuffer = {std::move(_buffer), capacity};
}

void Output::Grow(std::size_t count) {
    constexpr std::size_t smallest = 256;
    const auto capacity = std::max(smallest, 2 * Size() + count);
    auto larger = std::make_unique_for_overwrite<char[]>(capacity);
    // The bytes must be copied before `_buffer` is replaced, which frees the old memory.
    _end = std::copy(_buffer.get(), _end, larger.get());
    _limit = larger.get() + capacity;
    _buffer = std::move(larger);
}

void Output::MoveUp(std::size_t start, std::size_t distance) {
    // This may move the buffer, which is why `start` is an offset and not a pointer.
    Reserve(distance);
    std::memmove(_buffer.get() + start + distance, _buffer.get() + start, Size() - start);
    _end += distance;
}

}  // namespace data::wire
