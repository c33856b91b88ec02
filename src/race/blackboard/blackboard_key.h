#pragma once

#include <cstdint>
#include <string_view>

#include "race/layer.h"

namespace race {

/// Names an entry of a blackboard. Its identity is its hash alone.
class BlackboardKey {
public:
    /// The name must outlive the key; `Blackboard::GetOrRegisterKey` sees to that for one made at run time.
    constexpr explicit BlackboardKey(std::string_view name) : _name(name), _hashedKey(ComputeFNV1aHash(name)) {}

    /// Over the UTF-16 units of the text.
    static constexpr std::int32_t ComputeFNV1aHash(std::string_view text) {
        std::uint32_t hash = 2166136261U;
        const auto fold = [&hash](std::uint32_t unit) { hash = (hash ^ unit) * 16777619U; };
        for (std::size_t index = 0; index < text.size();) {
            std::uint32_t code = static_cast<std::uint8_t>(text[index++]);
            int trailing = (code >= 0xC0) + (code >= 0xE0) + (code >= 0xF0);
            if (trailing > 0) code &= 0x3FU >> trailing;
            for (; trailing > 0 && index < text.size(); --trailing) code = code << 6 | (text[index++] & 0x3F);

            if (code > 0xFFFF) fold(0xD800 + ((code - 0x10000) >> 10));
            fold(code > 0xFFFF ? 0xDC00 + (code & 0x3FF) : code);
        }
        return static_cast<std::int32_t>(hash);
    }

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
