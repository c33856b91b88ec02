#pragma once

#include <algorithm>
#include <iterator>
#include <vector>

#include "common/layer.h"
#include "engine/core/list.h"
#include "engine/math/random.h"

// Chance over a `List`, vector or array. Every generator is seeded from the global one, so a seed fixes the whole run.

namespace common::Helper {

/// In place.
template <class Items>
Items&& Shuffle(Items&& items) {
    const int count = static_cast<int>(std::size(items));
    for (int index = 0; index < count; ++index) std::swap(items[index], items[Random::Range(index, count)]);
    return std::forward<Items>(items);
}

/// A shuffled copy in which one item keeps its place.
template <class Items>
auto ShuffleExceptIndex(const Items& input, int excludeIndex) {
    auto items = List<typename Items::value_type>::From(input);
    if (!items.HasIndex(excludeIndex)) throw ArgumentError("Invalid excludeIndex or input list.");

    const auto kept = items[excludeIndex];
    items.RemoveAt(excludeIndex);
    RandomGenerator().Shuffle(items);
    items.Insert(excludeIndex, kept);
    return items;
}

/// A shuffled copy in which the items before `startIndex` keep their places.
template <class Items>
auto ShuffleFromIndex(const Items& input, int startIndex) {
    auto items = List<typename Items::value_type>::From(input);
    if (!items.HasIndex(startIndex)) throw ArgumentError("Invalid startIndex or input array.");

    RandomGenerator generator;
    for (int last = items.Count() - 1; last > startIndex; --last) {
        std::swap(items[last], items[generator.Range(startIndex, last + 1)]);
    }
    return items;
}

/// A default value when there are no items.
template <class Items>
typename Items::value_type Random(const Items& items) {
    if (std::empty(items)) return {};
    return items[engine::Random::Range(0, static_cast<int>(std::size(items)))];
}

}  // namespace common::Helper

namespace common::TorvicExtensions {

/// Throws `InvalidOperationError` when there are no items.
template <class Items>
typename Items::value_type GetRandomValue(const Items& items) {
    if (std::empty(items)) throw InvalidOperationError("Cannot get a random value from an empty or null list.");
    return items[RandomGenerator().Range(0, static_cast<int>(std::size(items)))];
}

/// That many items from different places, in random order. Null when that is none, or more than there are.
template <class Items>
List<typename Items::value_type> GetUniqueRandomPartialList(const Items& items, int numberOfElements) {
    const auto shuffled = List<typename Items::value_type>::From(items);
    if (numberOfElements < 1 || numberOfElements > shuffled.Count()) return nullptr;

    RandomGenerator().Shuffle(shuffled);
    return shuffled.Slice(0, numberOfElements);
}

}  // namespace common::TorvicExtensions

namespace common::MethodExtensions {

/// Throws `RangeError` for an empty list.
template <class T>
T GetRandom(const List<T>& items) {
    return items[Random::Range(0, items.Count())];
}

}  // namespace common::MethodExtensions

namespace common::QuorUtilGP {

/// True with that probability.
inline bool GetChance(float ratio) {
    return Random::Value() < Math::Clamp01(ratio);
}

}  // namespace common::QuorUtilGP
