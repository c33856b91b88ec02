#pragma once

#include <algorithm>
#include <functional>
#include <initializer_list>
#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/core/errors.h"
#include "engine/core/walk_iterator.h"

namespace engine {

/// A list that its copies share: for record members and whatever two owners change. Private data uses `std::vector`.
///
/// A default-made list is null: it reads as empty, and adding to it makes it a real list. Only that one handle becomes
/// real, so start from `List::New()` when a copy is handed out before the first item arrives. A bad index throws
/// `RangeError`. Changing a list while it is walked is safe. Predicates and keys may be member pointers.
template <class T>
class List {
public:
    using Storage = std::vector<T>;
    using value_type = T;
    using iterator = WalkIterator<Storage, T>;
    using const_iterator = iterator;

    List() = default;
    List(std::nullptr_t) {}
    List(std::initializer_list<T> items) : _items(std::make_shared<Storage>(items)) {}
    explicit List(Storage items) : _items(std::make_shared<Storage>(std::move(items))) {}

    /// An empty list that is not null.
    static List New() { return List(Storage()); }

    /// A new list with the items of any range.
    template <class Range>
    static List From(Range&& range) {
        auto list = New();
        for (auto&& item : range) list.Add(item);
        return list;
    }

    bool IsNull() const { return !_items; }
    bool IsEmpty() const { return Count() == 0; }
    int Count() const { return _items ? static_cast<int>(_items->size()) : 0; }
    bool HasIndex(int index) const { return index >= 0 && index < Count(); }

    typename Storage::reference operator[](int index) const {
        if (!HasIndex(index)) ThrowBadIndex(index, size());
        return (*_items)[static_cast<std::size_t>(index)];
    }
    T First() const { return (*this)[0]; }
    T Last() const { return (*this)[Count() - 1]; }
    T FirstOrDefault() const { return IsEmpty() ? T() : First(); }
    T LastOrDefault() const { return IsEmpty() ? T() : Last(); }

    void Add(T item) { Edit().push_back(std::move(item)); }
    template <class Range>
    void AddRange(const Range& range) {
        Storage added(std::begin(range), std::end(range));  // The range may be this very list.
        for (auto&& item : added) Add(std::move(item));
    }
    void Insert(int index, T item) {
        if (index < 0 || index > Count()) ThrowBadIndex(index, size());
        auto& items = Edit();
        items.insert(items.begin() + index, std::move(item));
    }
    void RemoveAt(int index) {
        if (!HasIndex(index)) ThrowBadIndex(index, size());
        _items->erase(_items->begin() + index);
    }
    /// Removes the first equal item; false when there is none.
    bool Remove(const T& item) {
        const int index = IndexOf(item);
        if (index >= 0) RemoveAt(index);
        return index >= 0;
    }
    /// Returns how many were removed.
    template <class Predicate>
    int RemoveAll(Predicate matches) {
        const int before = Count();
        if (_items) *_items = std::move(*Where([&](const T& item) { return !std::invoke(matches, item); })._items);
        return before - Count();
    }
    void Clear() {
        if (_items) _items->clear();
    }
    void Reverse() {
        if (_items) std::reverse(_items->begin(), _items->end());
    }
    /// Stable. `less` must be a strict weak ordering.
    template <class Less = std::less<>>
    void Sort(Less less = {}) {
        if (_items) std::stable_sort(_items->begin(), _items->end(), less);
    }

    bool Contains(const T& item) const { return IndexOf(item) >= 0; }
    /// -1 when there is none, as for the other index searches.
    int IndexOf(const T& item) const {
        return FindIndex([&](const T& other) { return other == item; });
    }
    template <class Predicate>
    int FindIndex(Predicate matches) const {
        for (int index = 0; index < Count(); ++index) {
            if (std::invoke(matches, std::as_const(*_items)[index])) return index;
        }
        return -1;
    }
    template <class Predicate>
    int FindLastIndex(Predicate matches) const {
        for (int index = Count() - 1; index >= 0; --index) {
            if (std::invoke(matches, std::as_const(*_items).at(index))) return index;
        }
        return -1;
    }
    /// The first match, or an absent or zero T.
    template <class Predicate>
    T Find(Predicate matches) const {
        const int index = FindIndex(matches);
        return index < 0 ? T() : T((*this)[index]);
    }
    template <class Predicate>
    T FindLast(Predicate matches) const {
        const int index = FindLastIndex(matches);
        return index < 0 ? T() : T((*this)[index]);
    }
    template <class Predicate>
    bool Any(Predicate matches) const {
        return FindIndex(matches) >= 0;
    }
    template <class Predicate>
    bool All(Predicate matches) const {
        return !Any([&](const T& item) { return !std::invoke(matches, item); });
    }
    template <class Predicate>
    int Count(Predicate matches) const {
        return Sum([&](const T& item) { return std::invoke(matches, item) ? 1 : 0; });
    }
    template <class Key = std::identity>
    auto Sum(Key key = {}) const {
        std::decay_t<std::invoke_result_t<Key, const T&>> sum{};
        for (const T& item : *this) sum += std::invoke(key, item);
        return sum;
    }

    // These return a new list, never a null one. The items themselves are not cloned.

    List Copy() const { return List(Items()); }
    template <class Predicate>
    List Where(Predicate matches) const {
        auto result = New();
        for (const T& item : *this) {
            if (std::invoke(matches, item)) result.Add(item);
        }
        return result;
    }
    template <class Key>
    auto Select(Key key) const {
        auto result = List<std::decay_t<std::invoke_result_t<Key, const T&>>>::New();
        for (const T& item : *this) result.Add(std::invoke(key, item));
        return result;
    }
    template <class Key>
    List OrderBy(Key key) const {
        auto result = Copy();
        result.Sort([&](const T& a, const T& b) { return std::invoke(key, a) < std::invoke(key, b); });
        return result;
    }
    template <class Key>
    List OrderByDescending(Key key) const {
        auto result = Copy();
        result.Sort([&](const T& a, const T& b) { return std::invoke(key, b) < std::invoke(key, a); });
        return result;
    }
    /// At most `count` items from `first` on.
    List Slice(int first, int count) const {
        auto result = New();
        for (int index = std::max(first, 0); index < Count() && result.Count() < count; ++index) {
            result.Add((*this)[index]);
        }
        return result;
    }

    /// The items themselves, for a hot loop or a standard algorithm. Nothing may change the list meanwhile.
    const Storage& Items() const {
        static const Storage none;
        return _items ? *_items : none;
    }
    Storage& Edit() {
        if (!_items) _items = std::make_shared<Storage>();
        return *_items;
    }

    /// Whether the two are one shared list.
    bool IsSameAs(const List& other) const { return _items == other._items; }
    /// Compares the items.
    bool operator==(const List& other) const { return Items() == other.Items(); }

    iterator begin() const { return iterator(_items); }
    iterator end() const { return {}; }
    std::size_t size() const { return _items ? _items->size() : 0; }
    bool empty() const { return IsEmpty(); }

private:
    std::shared_ptr<Storage> _items;
};

}  // namespace engine
