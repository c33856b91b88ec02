#pragma once

#include <cstdint>
#include <string_view>

#include "common/text/text_hash.h"
#include "race/layer.h"

namespace race {

/// Names an entry of a blackboard. Its identity is its hash alone.
class BlackboardKey {
public:
    /// The name must outlive the key; `Blackboard::GetOrRegisterKey` sees to that for one made at run time.
    constexpr explicit BlackboardKey(std::string_view name) : _name(name), _hashedKey(Helper::ComputeFNV1aHash(name)) {}

    constexpr std::string_view Name() const { return _name; }
    constexpr std::int32_t Hash() const { return _hashedKey; }
    constexpr bool operator==(const BlackboardKey& other) const { return _hashedKey == other._hashedKey; }

private:
    std::string_view _name;
    std::int32_t _hashedKey;
};

/// A key that knows the type of its value, so that readers and writers cannot disagree. T may be incomplete here.
template <class T>
struct TypedKey : BlackboardKey {
    constexpr explicit TypedKey(std::string_view name) : BlackboardKey(name) {}
    constexpr explicit TypedKey(BlackboardKey key) : BlackboardKey(key) {}
};

}  // namespace race
