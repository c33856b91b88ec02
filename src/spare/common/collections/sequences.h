#pragma once

#include <algorithm>
#include <iterator>
#include <utility>

#include "common/layer.h"
#include "engine/core/dictionary.h"
#include "engine/core/handler.h"
#include "engine/core/log.h"
#include "engine/core/string.h"
#include "engine/math/random.h"
#include "engine/tasks/task.h"

// Small operations on lists and dictionaries. `Items` is a `List`, a vector or an array.

namespace common::Helper {

template <class T, class... Args>
void AddMany(List<T>& list, Args&&... items) {
    (list.Add(std::forward<Args>(items)), ...);
}

/// The item nearest to that index; a default value when there are none.
template <class Items>
typename Items::value_type GetClamp(const Items& items, int index) {
    if (std::empty(items)) return {};
    return items[std::clamp(index, 0, static_cast<int>(std::size(items)) - 1)];
}

/// The index wraps, and may not be negative. A default value when there are no items.
template <class Items>
typename Items::value_type GetRepeat(const Items& items, int index) {
    if (std::empty(items)) return {};

    const int place = index % static_cast<int>(std::size(items));
    if (place < 0) ThrowBadIndex(place, std::size(items));
    return items[place];
}

}  // namespace common::Helper

namespace common::TorvicExtensions {

template <class Sequence>
bool IsNullOrEmpty(const Sequence& sequence) {
    return std::empty(sequence);
}
inline bool IsNullOrEmpty(const String& text) {
    return text.IsNullOrEmpty();
}

/// The items at those indexes, in that order; null for an empty target.
template <class T>
List<T> GetSpetificPartialList(const List<T>& target, const List<int>& indexes) {
    if (target.IsEmpty()) return nullptr;
    return indexes.Select([&](int index) -> T { return target[index]; });
}

/// That many different numbers from `minValue` to `maxValue`, both included; null when there are not so many.
inline List<int> GetUniqueRandomArray(int size, int minValue, int maxValue) {
    if (maxValue - minValue + 1 < size) return nullptr;

    RandomGenerator generator;
    auto numbers = List<int>::New();
    while (numbers.Count() < size) {
        const int number = generator.Range(minValue, maxValue + 1);
        if (!numbers.Contains(number)) numbers.Add(number);
    }
    return numbers;
}

/// -1 when it is not there. Handles are equal only when they hold the same object.
template <class Items>
int IndexOf(const Items& items, const typename Items::value_type& item) {
    for (int index = 0; index < static_cast<int>(std::size(items)); ++index) {
        if (items[index] == item) return index;
    }
    return -1;
}

/// Does nothing when an index lies past the end.
template <class T>
void Swap(const List<T>& target, int firstIndex, int secondIndex) {
    if (std::max(firstIndex, secondIndex) < target.Count()) std::swap(target[firstIndex], target[secondIndex]);
}

/// Each record's own clone; null for null.
template <class T>
List<Shared<T>> Clone(const List<Shared<T>>& source) {
    if (source.IsNull()) return nullptr;
    return source.Select([](const Shared<T>& record) -> Shared<T> { return record->Clone(); });
}

/// What a value, or the record behind a handle, converts to.
template <class T>
auto ConvertOne(const T& source) {
    if constexpr (requires { source.Convert(); }) {
        return source.Convert();
    } else {
        return source->Convert();
    }
}
template <class T>
auto Convert(const List<T>& source) {
    return source.Select(&ConvertOne<T>);
}
template <class K, class V>
auto Convert(const Dictionary<K, V>& source) {
    auto converted = Dictionary<K, decltype(ConvertOne(std::declval<V>()))>::New();
    for (const auto& [key, value] : source) converted.Add(key, ConvertOne(value));
    return converted;
}

/// One item at a time. A failure ends the loop and goes to whoever awaits it.
template <class T>
Task<> ForEachAsync(List<T> source, std::type_identity_t<Handler<Task<>(T)>> action) {
    for (int index = 0; index < source.Count(); ++index) co_await action(source[index]);
}

}  // namespace common::TorvicExtensions

namespace common::QuorUtilGP {

template <class Sequence, class Visit>
void ForEach(const Sequence& sequence, Visit action) {
    for (auto&& item : sequence) action(item);
}

/// A new list of the same items; null, with a warning, for null.
template <class T>
List<T> Clone(const List<T>& list) {
    if (!list.IsNull()) return list.Copy();
    Log::Warning("List to clone is null");
    return nullptr;
}

// These two keep the value of a key that is already there.
template <class K, class V>
Dictionary<K, V>& AddReturn(Dictionary<K, V>& map, std::type_identity_t<K> key, std::type_identity_t<V> value) {
    map.TryAdd(std::move(key), std::move(value));
    return map;
}
template <class K, class V>
Dictionary<K, V>& AddManyPairs(Dictionary<K, V>& map, const std::type_identity_t<std::vector<std::pair<K, V>>>& pairs) {
    for (const auto& [key, value] : pairs) map.TryAdd(key, value);
    return map;
}

}  // namespace common::QuorUtilGP

namespace common::MathKit {

/// The index of `key` in ascending items, or -1. A single item gives 0 whatever it is, and none logs an error.
template <class Items>
int BinarySearch(const Items& items, const typename Items::value_type& key) {
    const int count = static_cast<int>(std::size(items));
    if (count == 0) Log::Error("");
    if (count == 1) return 0;

    for (int low = 0, high = count - 1; low <= high;) {
        const int middle = low + (high - low) / 2;
        if (items[middle] == key) return middle;
        if (items[middle] < key) {
            low = middle + 1;
        } else {
            high = middle - 1;
        }
    }
    return -1;
}

/// The value of the last entry whose key is not above the reference, or else of the first entry.
template <class T>
T GetSmallerClosest(const Dictionary<int, T>& map, int keyRefValue) {
    if (map.IsEmpty()) {
        Log::Error("Can't get any value from empty dictionary");
        return T();
    }
    int closest = map.EntryAt(0).first;
    for (const auto& entry : map) {
        if (entry.first <= keyRefValue) closest = entry.first;
    }
    return map[closest];
}

}  // namespace common::MathKit
