#pragma once

#include "common/layer.h"
#include "engine/core/dictionary.h"
#include "engine/core/log.h"
#include "engine/text/format.h"

namespace common {

/// A map that is read in both directions. A value that is not in it is logged, and gives a default.
template <class T1, class T2>
class BidirectionalMapper {
public:
    /// Of two keys with one value, the way back leads to the later.
    explicit BidirectionalMapper(const Dictionary<T1, T2>& map) : _forward(map.Copy()), _reverse(Reversed(map)) {}
    explicit BidirectionalMapper(const Dictionary<T2, T1>& map)
        requires(!std::same_as<T1, T2>)
        : _forward(Reversed(map)), _reverse(map.Copy()) {}

    T2 GetType2(const T1& type1) const { return LookUp(_forward, type1, "Type1"); }
    T1 GetType1(const T2& type2) const { return LookUp(_reverse, type2, "Type2"); }

private:
    template <class K, class V>
    static Dictionary<V, K> Reversed(const Dictionary<K, V>& map) {
        Dictionary<V, K> reversed;
        for (const auto& [key, value] : map) reversed.Set(value, key);
        return reversed;
    }

    template <class K, class V>
    static V LookUp(const Dictionary<K, V>& map, const K& key, std::string_view side) {
        if (!map.ContainsKey(key)) Log::Error("{} {} not found in the map", side, ToText(key));
        return map.GetOrDefault(key);
    }

    Dictionary<T1, T2> _forward;
    Dictionary<T2, T1> _reverse;
};

}  // namespace common
