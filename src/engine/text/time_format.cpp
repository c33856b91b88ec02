/*
 * Writes dates and time spans as text by a format of repeated letters. `TokenizeFormat` cuts the
 * format into tokens, and each `FormatTime` appends the value for a token's symbol, or the token's
 * own text where it has none. Short standard formats for dates are first expanded to full ones.
 * The standard form of a span is put together by calling `FormatTime` again with explicit formats.
 */
#include "engine/text/time_format.h"

#include <cstdlib>

#include <fmt/core.h>

#include "engine/text/format_token.h"

namespace engine::detail {

namespace {

constexpr std::string_view MonthNames[] = {"January", "February", "March",     "April",   "May",      "June",
                                           "July",    "August",   "September", "October", "November", "December"};
constexpr std::string_view DayNames[] = {"Sunday", "Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday"};

// The sign is dropped because the parts of a negative span may be negative themselves;
// `PlainSpanText` writes it once in front. `digits` is a minimum: 123 stays "123" for two.
std::string ZeroPadded(int value, int digits) {
    return fmt::format("{:0{}}", std::abs(value), digits);
}

/// Three letters give the name's short form, more the whole.
std::string CalendarName(std::string_view name, int count) {
    return std::string(count == 3 ? name.substr(0, 3) : name);
}

/// "f" gives that many digits; "F" drops trailing zeros, and the point before it when no digit is left.
void AppendSecondFraction(std::string& text, std::int64_t ticks, const FormatToken& token) {
    // Padded to all seven digits before cutting, so leading zeros survive and nothing is rounded:
    // 1239999 ticks give "123" for "fff".
    auto digits = ZeroPadded(static_cast<int>(ticks % TimeSpan::TicksPerSecond), 7).substr(0, token.Count);
    // When all digits are zeros the search gives `npos`, and adding 1 wraps to 0, so everything is
    // erased.
    if (token.Symbol == 'F') digits.erase(digits.find_last_not_of('0') + 1);
    if (digits.empty() && text.ends_with('.')) text.pop_back();
    text += digits;
}

std::string_view ExpandDateFormat(std::string_view format) {
    // A lone letter is a standard format, so "d" is the whole date and not the day of the month.
    // Other lone characters go to `ThrowBadFormat`.
    if (format.empty() || format == "G") return "MM/dd/yyyy HH:mm:ss";
    if (format == "o" || format == "O") return "yyyy-MM-ddTHH:mm:ss.fffffffZ";
    if (format == "s") return "yyyy-MM-ddTHH:mm:ss";
    if (format == "d") return "MM/dd/yyyy";
    if (format.size() == 1) ThrowBadFormat(format);
    return format;
}

// Minus 90.5 seconds become "-00:01:30.5000000". Days and fraction appear when they are not zero.
// The formats passed on are neither empty nor "c", so `FormatTime` does not come back here.
std::string PlainSpanText(TimeSpan span) {
    auto text = fmt::format("{}{}", span < TimeSpan() ? "-" : "",
                            FormatTime(span, span.Days() != 0 ? "d.hh:mm:ss" : "hh:mm:ss"));
    if (span.Ticks() % TimeSpan::TicksPerSecond != 0) text += FormatTime(span, ".fffffff");
    return text;
}

}  // namespace

std::string FormatTime(DateTime time, std::string_view format) {
    std::string text;
    for (const auto& token : TokenizeFormat(ExpandDateFormat(format), "yMdHhmsfFt")) {
        const int count = token.Count;
        switch (token.Symbol) {
            // Up to two letters give the year within its century: 2024 is "24" for "yy" and "2024"
            // for "yyyy".
            case 'y': text += ZeroPadded(count <= 2 ? time.Year() % 100 : time.Year(), count); break;
            case 'M':
                text +=
                    count <= 2 ? ZeroPadded(time.Month(), count) : CalendarName(MonthNames[time.Month() - 1], count);
                break;
            case 'd':
                // The names start with Sunday, so `Weekday` must count from Sunday as 0.
                text += count <= 2 ? ZeroPadded(time.Day(), count)
                                   : CalendarName(DayNames[static_cast<int>(time.Weekday())], count);
                break;
            case 'H': text += ZeroPadded(time.Hour(), count); break;
            // Maps 0 to 12, 12 to 12 and 13 to 1.
            case 'h': text += ZeroPadded((time.Hour() + 11) % 12 + 1, count); break;
            case 'm': text += ZeroPadded(time.Minute(), count); break;
            case 's': text += ZeroPadded(time.Second(), count); break;
            case 'f':
            case 'F': AppendSecondFraction(text, time.Ticks(), token); break;
            // A single "t" gives "A" or "P".
            case 't': text += std::string(time.Hour() < 12 ? "AM" : "PM").substr(0, count); break;
            default: text += token.Text;
        }
    }
    return text;
}

std::string FormatTime(TimeSpan span, std::string_view format) {
    if (format.empty() || format == "c") return PlainSpanText(span);

    std::string text;
    // Fewer symbols than for a date: "M", "y", "H" and "t" have no meaning here and are not passed
    // as symbols.
    for (const auto& token : TokenizeFormat(format, "dhmsfF")) {
        switch (token.Symbol) {
            case 'd': text += ZeroPadded(span.Days(), token.Count); break;
            case 'h': text += ZeroPadded(span.Hours(), token.Count); break;
            case 'm': text += ZeroPadded(span.Minutes(), token.Count); break;
            case 's': text += ZeroPadded(span.Seconds(), token.Count); break;
            case 'f':
            case 'F': AppendSecondFraction(text, span.Ticks(), token); break;
            default: text += token.Text;
        }
    }
    return text;
}

}  // namespace engine::detail
