#pragma once

#include "data/layer.h"
#include "data/records/values/vectors.h"
#include "engine/core/dictionary.h"
#include "engine/core/list.h"
#include "engine/math/random.h"

/// The draw by configured rates, which picks rewards, cars, qualities and items.
namespace data::Extensions {

template <class T>
struct RandomComponent {
    T Type{};       ///< What a draw gives.
    float Value{};  ///< Its weight.
};

template <class T>
List<RandomComponent<T>> ConvertToRandomComponents(const Dictionary<T, float>& weights) {
    return weights.Entries().Select([](const auto& entry) { return RandomComponent<T>{entry.first, entry.second}; });
}

/// An absent key has no weight.
template <class T>
RandomComponent<T> ConvertToRandomComponent(const Dictionary<T, float>& weights, const T& key) {
    return {key, weights.GetOrDefault(key)};
}

/// Rescales the weights in place so that they sum to 100. Without a positive sum, all get the same.
template <class T>
List<RandomComponent<T>> BalancePercent(const List<RandomComponent<T>>& components) {
    const float sum = components.Sum(&RandomComponent<T>::Value);
    for (int index = 0; index < components.Count(); ++index) {
        float& weight = components[index].Value;
        weight = sum > 0 ? weight / sum * 100 : 100 / static_cast<float>(components.Count());
    }
    return components;
}

/// The stretch that each weight takes up when they are laid end to end.
template <class T>
List<Vector2D> CreateRanges(const List<RandomComponent<T>>& components) {
    auto ranges = List<Vector2D>::New();
    for (const auto& component : components) {
        const float start = ranges.LastOrDefault().y;
        ranges.Add({start, start + component.Value});
    }
    return ranges;
}

/// Balances the caller's list, then draws in proportion to weight. `roll` lies in [0, 1), and low rolls pick the light
/// components. Throws `InvalidOperationError` when there are none.
template <class T>
RandomComponent<T> GetRandomComponent(const List<RandomComponent<T>>& components,
                                      double roll = Random::Generator().NextDouble()) {
    if (components.IsEmpty()) throw InvalidOperationError("There is nothing to draw from");
    const auto ordered = BalancePercent(components).OrderBy(&RandomComponent<T>::Value);
    const int index = CreateRanges(ordered).FindIndex([&](const Vector2D& range) { return range.y / 100 >= roll; });
    return index < 0 ? ordered.Last() : ordered[index];  // Rounding can leave the total just short of 100.
}

/// One key of a table of weights.
template <class T>
T DrawFrom(const Dictionary<T, float>& weights) {
    return GetRandomComponent(ConvertToRandomComponents(weights)).Type;
}

template <class T>
void Shuffle(const List<T>& items) {
    Random::Shuffle(items);
}

}  // namespace data::Extensions
