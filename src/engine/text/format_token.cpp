/*
 * Splits a custom format from left to right into runs of symbols and pieces of literal text. The
 * caller chooses the symbols, and they are tested before backslashes and quotes.
 */
#include "engine/text/format_token.h"

#include <algorithm>

#include <fmt/core.h>

#include "engine/core/errors.h"

namespace engine::detail {

Scratch<FormatToken> TokenizeFormat(std::string_view format, std::string_view symbols) {
    Scratch<FormatToken> tokens;
    for (auto rest = format; !rest.empty();) {
        const char first = rest[0];
        std::size_t length = 1;
        if (symbols.find(first) != symbols.npos) {
            // A run that reaches the end of the format gives npos, which the minimum turns into
            // the remaining length.
            length = std::min(rest.find_first_not_of(first), rest.size());
            tokens.push_back({.Symbol = first, .Count = static_cast<int>(length)});
        } else if (first == '\\') {
            if (rest.size() < 2) ThrowBadFormat(format);
            length = 2;
            tokens.push_back({.Text = {rest[1]}});
        } else if (first == '\'' || first == '"') {
            // Only the same kind of quote closes the text, so the other kind and backslashes can
            // stand inside it.
            const auto end = rest.find(first, 1);
            if (end == rest.npos) ThrowBadFormat(format);
            length = end + 1;
            tokens.push_back({.Text = std::string(rest.substr(1, end - 1))});
        } else {
            tokens.push_back({.Text = {first}});
        }
        rest.remove_prefix(length);
    }
    return tokens;
}

void ThrowBadFormat(std::string_view format) {
    throw FormatError(fmt::format("\"{}\" is no format for this value", format));
}

}  // namespace engine::detail
