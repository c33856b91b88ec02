#pragma once

#include <functional>
#include <initializer_list>
#include <memory>
#include <optional>
#include <utility>
#include <vector>

#include <tsl/ordered_map.h>

#include "engine/core/errors.h"
#include "engine/core/list.h"
#include "engine/core/walk_iterator.h"

namespace engine {

/// A dictionary that its copies share, and that keeps its entries in the order in which they were added. Null and
/// walking work as for `List`. A walk yields pairs: `for (const auto& [key, value] : prices)`.
template <class K, class V>
class Dictionary {
public:
    using Entry = std::pair<K, V>;
    using Storage = tsl::ordered_map<K, V, std::hash<K>, std::equal_to<K>, std::allocator<Entry>, std::vector<Entry>>;
    using value_type = Entry;
    using iterator = WalkIterator<Storage, Entry>;
    using const_iterator = iterator;

    Dictionary() = default;
    Dictionary(std::nullptr_t) {}
    Dictionary(std::initializer_list<Entry> entries) {
        for (const auto& [key, value] : entries) Add(key, value);
    }

    /// An empty dictionary that is not null.
    static Dictionary New() {
        Dictionary dictionary;
        dictionary.Edit();
        return dictionary;
    }

    bool IsNull() const { return !_entries; }
    bool IsEmpty() const { return Count() == 0; }
    int Count() const { return _entries ? static_cast<int>(_entries->size()) : 0; }
    bool ContainsKey(const K& key) const { return Locate(key) != nullptr; }

    /// Throws `KeyError` for a key that is not there; `Set` and `GetOrAdd` are the ones that add.
    V& operator[](const K& key) const {
        V* const value = Locate(key);
        if (!value) throw KeyError("The key is not in the dictionary");
        return *value;
    }
    std::optional<V> TryGet(const K& key) const {
        const V* const value = Locate(key);
        return value ? std::optional<V>(*value) : std::nullopt;
    }
    V GetOrDefault(const K& key, V fallback = V()) const {
        const V* const value = Locate(key);
        return value ? *value : fallback;
    }
    V& GetOrAdd(const K& key) { return Edit()[key]; }

    /// Adds or replaces. A replaced entry keeps its place.
    void Set(K key, V value) { Edit().insert_or_assign(std::move(key), std::move(value)); }
    /// Throws `KeyError` when the key is already there.
    void Add(K key, V value) {
        if (!TryAdd(std::move(key), std::move(value))) throw KeyError("The key is already in the dictionary");
    }
    bool TryAdd(K key, V value) { return Edit().try_emplace(std::move(key), std::move(value)).second; }
    /// Takes time in proportion to the dictionary's size.
    bool Remove(K key) { return _entries && _entries->erase(key) > 0; }
    void Clear() {
        if (_entries) _entries->clear();
    }

    /// The entry at a position in the order of adding.
    const Entry& EntryAt(int index) const {
        if (index < 0 || index >= Count()) ThrowBadIndex(index, size());
        return _entries->values_container()[static_cast<std::size_t>(index)];
    }

    // These return something new, never null. The values themselves are not cloned.

    List<K> Keys() const { return Entries().Select(&Entry::first); }
    List<V> Values() const { return Entries().Select(&Entry::second); }
    List<Entry> Entries() const { return List<Entry>::From(*this); }
    Dictionary Copy() const {
        auto copy = New();
        if (_entries) *copy._entries = *_entries;
        return copy;
    }

    /// Whether the two are one shared dictionary.
    bool IsSameAs(const Dictionary& other) const { return _entries == other._entries; }

    iterator begin() const { return iterator(_entries); }
    iterator end() const { return {}; }
    std::size_t size() const { return static_cast<std::size_t>(Count()); }
    bool empty() const { return IsEmpty(); }

private:
    Storage& Edit() {
        if (!_entries) _entries = std::make_shared<Storage>();
        return *_entries;
    }

    V* Locate(const K& key) const {
        if (!_entries) return nullptr;
        auto found = _entries->find(key);
        return found == _entries->end() ? nullptr : &found.value();
    }

    std::shared_ptr<Storage> _entries;
};

}  // namespace engine
