/*
 * Escapes text for URLs and undoes it, byte by byte, so a UTF-8 "é" becomes "%C3%A9" and comes
 * back as the same two bytes.
 */
#include "engine/text/encoding.h"

#include <charconv>

#include <fmt/core.h>

namespace engine {

namespace {

constexpr std::string_view UnreservedInUrl = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-._~";

}  // namespace

std::string PercentEncode(std::string_view text) {
    std::string encoded;
    for (const char character : text) {
        if (UnreservedInUrl.find(character) != UnreservedInUrl.npos) {
            encoded += character;
        } else {
            encoded += fmt::format("%{:02X}", static_cast<std::uint8_t>(character));
        }
    }
    return encoded;
}

std::optional<std::string> PercentDecode(std::string_view text) {
    std::string decoded;
    for (std::size_t index = 0; index < text.size(); ++index) {
        auto byte = static_cast<std::uint8_t>(text[index]);
        if (byte == '%') {
            const char* const digits = text.data() + index + 1;
            index += 2;
            // The index now stands on the second digit, so the length is checked before from_chars
            // reads. Comparing the end pointer rejects "%4G", where parsing stops after one digit.
            if (index >= text.size() || std::from_chars(digits, digits + 2, byte, 16).ptr != digits + 2) return {};
        }
        decoded += static_cast<char>(byte);
    }
    return decoded;
}

}  // namespace engine
