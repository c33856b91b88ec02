#pragma once

#include <sstream>
#include <string>
#include <string_view>

#include "engine/core/string.h"

/// The bytes of a text like "0A 00".
inline engine::Bytes Hex(std::string_view text) {
    engine::Bytes bytes;
    std::istringstream stream{std::string(text)};
    for (unsigned byte = 0; stream >> std::hex >> byte;) bytes.push_back(static_cast<std::uint8_t>(byte));
    return bytes;
}
