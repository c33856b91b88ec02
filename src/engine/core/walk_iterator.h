#pragma once

#include <cstddef>
#include <iterator>
#include <memory>
#include <utility>

namespace engine {

/// Walks a shared collection by position and hands out copies, so that the walk stays safe whatever the loop's body
/// does to the collection: it sees what is appended, and ends early when enough is removed.
template <class Storage, class Value>
class WalkIterator {
public:
    using value_type = Value;
    using reference = Value;
    using pointer = void;
    using difference_type = std::ptrdiff_t;
    using iterator_category = std::forward_iterator_tag;

    WalkIterator() = default;
    explicit WalkIterator(std::shared_ptr<Storage> storage) : _storage(std::move(storage)) {}

    Value operator*() const { return *(_storage->begin() + static_cast<difference_type>(_position)); }

    WalkIterator& operator++() {
        ++_position;
        return *this;
    }
    WalkIterator operator++(int) {
        auto before = *this;
        ++_position;
        return before;
    }

    bool operator==(const WalkIterator& other) const {
        return AtEnd() || other.AtEnd() ? AtEnd() == other.AtEnd() : _position == other._position;
    }

private:
    bool AtEnd() const { return !_storage || _position >= _storage->size(); }

    std::shared_ptr<Storage> _storage;
    std::size_t _position = 0;
};

}  // namespace engine
