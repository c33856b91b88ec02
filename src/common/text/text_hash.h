/*
 * Hashes a text by decoding its UTF-8 bytes and folding in UTF-16 units, so the result matches a
 * hash over the same text held in UTF-16.
 */
#pragma once

#include <cstdint>
#include <string_view>

#include "common/layer.h"

namespace common::Helper {

/// 32-bit FNV-1a over the UTF-16 code units of a UTF-8 text.
constexpr std::int32_t ComputeFNV1aHash(std::string_view text) {
    std::uint32_t hash = 2166136261U;
    const auto fold = [&hash](std::uint32_t unit) { hash = (hash ^ unit) * 16777619U; };
    for (std::size_t index = 0; index < text.size();) {
        std::uint32_t code = static_cast<std::uint8_t>(text[index++]);
        // The lead byte tells how many bytes follow. 0xE2 gives 2, and the mask 0x3F >> 2 then
        // keeps its low four bits.
        int trailing = (code >= 0xC0) + (code >= 0xE0) + (code >= 0xF0);
        if (trailing > 0) code &= 0x3FU >> trailing;
        // Stops at the end of the text, so a sequence that is cut short is folded with the bits it
        // has.
        for (; trailing > 0 && index < text.size(); --trailing) code = code << 6 | (text[index++] & 0x3F);

        // A code above 0xFFFF is folded as a surrogate pair, the high half first: 0x1F600 gives
        // 0xD83D and then 0xDE00.
        if (code > 0xFFFF) fold(0xD800 + ((code - 0x10000) >> 10));
        fold(code > 0xFFFF ? 0xDC00 + (code & 0x3FF) : code);
    }
    return static_cast<std::int32_t>(hash);
}

}  // namespace common::Helper
