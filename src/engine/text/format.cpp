/*
 * Fills patterns such as "{0,8:N2}" with arguments. FormatList copies plain text and hands what
 * stands between two braces to FillField, which splits it into index, width and format, and pads
 * what ToText returns. FillField reports a bad field as an empty optional, so that FormatList can
 * throw with the whole pattern in the message.
 */
#include "engine/text/format.h"

#include <cstdlib>

#include <fmt/core.h>

#include "engine/core/errors.h"
#include "engine/text/number_format.h"
#include "engine/text/parse.h"
#include "engine/text/strings.h"
#include "engine/text/time_format.h"

namespace engine {

namespace {

constexpr int WidestField = 1000;

[[noreturn]] void ThrowBadPattern(std::string_view pattern) {
    throw FormatError(fmt::format("Bad pattern, or too few arguments for it: \"{}\"", pattern));
}

/// Cuts `text` at the first `separator` and returns what followed it.
std::optional<std::string_view> CutTail(std::string_view& text, char separator) {
    const auto position = text.find(separator);
    if (position == text.npos) return std::nullopt;

    const auto tail = text.substr(position + 1);
    text = text.substr(0, position);
    return tail;
}

/// `field` is what stands between the braces.
std::optional<std::string> FillField(std::string_view field, std::span<const FormatArgument> arguments) {
    // The format is cut off first because it may hold commas itself: "0,8:#,##0" gives the format
    // "#,##0", then the width 8 and the index 0.
    const auto format = CutTail(field, ':').value_or("");
    const auto width = ParseNumber<int>(CutTail(field, ',').value_or("0"));
    const auto index = ParseNumber<std::uint32_t>(field);
    // The limit on the width bounds the padding and also makes the negation below free of
    // overflow.
    if (!index || *index >= arguments.size() || !width || *width < -WidestField || *width > WidestField) return {};

    const auto text = arguments[*index].ToText(format);
    return *width < 0 ? Strings::PadRight(text, -*width) : Strings::PadLeft(text, *width);
}

}  // namespace

std::string FormatArgument::ToText(std::string_view format) const {
    return std::visit(
        [&]<class T>(const T& value) {
            if constexpr (std::same_as<T, std::string>) {
                // Text ignores its format.
                return value;
            } else if constexpr (std::is_arithmetic_v<T>) {
                return detail::FormatNumber(value, format);
            } else {
                return detail::FormatTime(value, format);
            }
        },
        _value);
}

std::string FormatList(std::string_view pattern, std::span<const FormatArgument> arguments) {
    std::string result;
    for (std::size_t position = 0; position < pattern.size(); ++position) {
        const auto rest = pattern.substr(position);
        if (rest[0] != '{' && rest[0] != '}') {
            result += rest[0];
        } else if (rest.starts_with("{{") || rest.starts_with("}}")) {
            result += pattern[++position];
        } else {
            const auto end = rest.find_first_of("{}", 1);
            // The field must end at the very next brace, so neither a field nor its format can
            // contain one.
            if (rest[0] == '}' || end == rest.npos || rest[end] == '{') ThrowBadPattern(pattern);

            const auto text = FillField(rest.substr(1, end - 1), arguments);
            if (!text) ThrowBadPattern(pattern);
            result += *text;
            // This lands on the closing brace, and the loop steps past it. In "a{0}b" the position
            // goes from 1 to 3, then to 4.
            position += end;
        }
    }
    return result;
}

}  // namespace engine
