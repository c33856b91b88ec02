/*
 * Turns bytes into Base64 text and back. Encoding takes three bytes at a time as a 24-bit group
 * and writes four digits; decoding collects six bits per digit and emits a byte whenever eight are
 * there.
 */
#include "engine/text/base64.h"

#include <algorithm>
#include <array>

#include "engine/core/errors.h"

namespace engine {
namespace {

constexpr std::string_view Base64Alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

constexpr auto Base64Digits = [] {
    std::array<int, 256> digits{};
    digits.fill(-1);
    for (int digit = 0; digit < 64; ++digit) digits[static_cast<std::uint8_t>(Base64Alphabet[digit])] = digit;
    return digits;
}();

}  // namespace

std::string ToBase64(std::span<const std::uint8_t> bytes) {
    std::string text;
    text.reserve((bytes.size() + 2) / 3 * 4);
    for (std::size_t first = 0; first < bytes.size(); first += 3) {
        const auto count = std::min<std::size_t>(3, bytes.size() - first);
        unsigned group = 0;
        for (std::size_t i = 0; i < 3; ++i) group = group << 8 | (i < count ? bytes[first + i] : 0U);
        // A group of count bytes fills count + 1 digits, and "=" takes the other places. The
        // single byte 0x4D gives the digits 19 and 16, so "TQ==".
        for (std::size_t i = 0; i < 4; ++i) text += i <= count ? Base64Alphabet[group >> (18 - 6 * i) & 63] : '=';
    }
    return text;
}

Bytes FromBase64(std::string_view text) {
    Bytes bytes;
    bytes.reserve(text.size() / 4 * 3);
    unsigned group = 0;
    int bits = 0;
    int padding = 0;
    for (const char letter : text) {
        const int digit = Base64Digits[static_cast<std::uint8_t>(letter)];
        if (digit >= 0 && padding == 0) {
            group = group << 6 | static_cast<unsigned>(digit);
            bits += 6;
            if (bits < 8) continue;
            bits -= 8;
            bytes.push_back(static_cast<std::uint8_t>(group >> bits));
        } else if (letter == '=' && padding < 2) {
            ++padding;
        } else if (std::string_view(" \t\r\n").find(letter) == std::string_view::npos) {
            throw FormatError("The text is not Base64");
        }
    }
    // Two digits in the last group leave 4 bits over and need two "=", three leave 2 bits and need
    // one. A lone digit leaves 6, which no padding matches.
    if (bits != 2 * padding) throw FormatError("The Base64 text has a wrong length");
    return bytes;
}

}  // namespace engine
