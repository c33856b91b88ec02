/*
 * Turns text into numbers, truth values, dates and time spans, giving nothing when the text does
 * not fit. Dates and spans go through `ReadWhole`, which trims the text, runs one method of
 * `TimeReader` over it and accepts the result if no step failed and no text is left over. The
 * reader eats its text from the front and notes faults in a flag, so its grammar methods need no
 * check after each step. Its digits come back to `ParseNumber`, which rests on `std::from_chars`.
 */
#include "engine/text/parse.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>
#include <cstdint>
#include <string>
#include <tuple>

#include <fmt/core.h>

#include "engine/core/errors.h"
#include "engine/text/strings.h"

namespace engine {

namespace {

/// Reads a date or a time from left to right. After a fault it goes on giving zeros, and `Succeeded` tells.
class TimeReader {
public:
    explicit TimeReader(std::string_view text) : _rest(text) {}

    bool Succeeded() const { return !_failed && _rest.empty(); }

    // A date may stand alone. An offset says how far the clock is ahead of UTC, hence the opposite
    // sign: "14:05+02:00" gives 12:05.
    DateTime ReadDateTime() {
        auto time = ReadDate();
        if (!Skip("Tt ")) return time;

        time += ReadClock();
        if (Skip("+")) return time - ReadOffset();
        if (Skip("-")) return time + ReadOffset();
        Skip("Zz");
        return time;
    }

    TimeSpan ReadSpan() {
        const bool negative = Skip("-");
        TimeSpan days;
        // A point before the first colon ends a count of days, as in "1.02:03:04"; in "02:03:04.5"
        // it comes later and starts a fraction. With neither sign both searches give `npos`, and
        // no days are read.
        if (_rest.find('.') < _rest.find(':')) {
            const int count = ReadNumber(8);
            // This stands before the multiplication to keep the ticks within the range of a
            // `TimeSpan`. `ReadWhole` turns the exception into an empty result.
            if (count > TimeSpan::MaxValue().Days()) throw RangeError("Too many days");
            days = TimeSpan::FromTicks(count * TimeSpan::TicksPerDay);
            Expect(".");
        }
        const auto clock = ReadClock();
        // The sign covers both parts: "-1.02:00" is minus 26 hours.
        return negative ? -days - clock : days + clock;
    }

    DateTime ReadByPattern(std::string_view pattern) {
        constexpr std::array<std::string_view, 6> tokens = {"yyyy", "MM", "dd", "HH", "mm", "ss"};
        // In the order of `tokens` and of the constructor's arguments, so the three must change
        // together. A part that the pattern lacks keeps its value here: "HH:mm" gives a time on
        // the first day of year 1.
        std::array parts = {1, 1, 1, 0, 0, 0};
        while (!pattern.empty()) {
            const auto token = std::ranges::find_if(tokens, [&](auto other) { return pattern.starts_with(other); });
            if (token == tokens.end()) {
                Expect(pattern.substr(0, 1));
                pattern.remove_prefix(1);
                continue;
            }
            // Too few digits are a fault and `ReadNumber` takes no more than the token's length,
            // so "yyyyMMdd" can split "20240309" without separators.
            _failed |= CountDigits() < token->size();
            parts[static_cast<std::size_t>(token - tokens.begin())] = ReadNumber(token->size());
            pattern.remove_prefix(token->size());
        }
        return std::make_from_tuple<DateTime>(parts);
    }

private:
    // Four leading digits mean year, month, day; otherwise the order is month, day, year, with
    // slashes alone. After a fault the zeros still reach the constructor, and `ReadWhole` gives
    // nothing whether or not that throws `RangeError`.
    DateTime ReadDate() {
        const bool yearFirst = CountDigits() == 4;
        const int first = ReadNumber(4);
        Expect(yearFirst ? "-/" : "/");
        const int second = ReadNumber(2);
        Expect(yearFirst ? "-/" : "/");
        // The closing year needs exactly four digits, so "03/09/24" fails instead of meaning the
        // year 24.
        _failed |= !yearFirst && CountDigits() != 4;
        const int third = ReadNumber(yearFirst ? 2 : 4);
        return yearFirst ? DateTime(first, second, third) : DateTime(third, first, second);
    }

    TimeSpan ReadClock() {
        auto ticks = ReadBelow(24) * TimeSpan::TicksPerHour;
        Expect(":");
        ticks += ReadBelow(60) * TimeSpan::TicksPerMinute;
        if (Skip(":")) {
            ticks += ReadBelow(60) * TimeSpan::TicksPerSecond;
            if (Skip(".")) ticks += ReadFractionTicks();
        }
        return TimeSpan::FromTicks(ticks);
    }

    TimeSpan ReadOffset() {
        const int hours = ReadBelow(24);
        // "+02:00", "+0200" and "+02" all pass: minutes are due after a colon or when any text is
        // left.
        const int minutes = Skip(":") || !_rest.empty() ? ReadBelow(60) : 0;
        return TimeSpan::FromMinutes(hours * 60 + minutes);
    }

    // Seven digits count ticks, so the fraction is padded or cut to that length: "5" becomes
    // 5000000 and "123" becomes 1230000. The padding also gives `std::stoi` digits to read when
    // there were none, a fault that `TakeDigits` has noted.
    int ReadFractionTicks() {
        std::string digits(TakeDigits(_rest.size()));
        digits.resize(7, '0');
        return std::stoi(digits);
    }

    int ReadBelow(int limit) {
        const int value = ReadNumber(2);
        _failed |= value >= limit;
        return value;
    }

    // Without digits this is 0, and `TakeDigits` has set the flag. The callers ask for at most
    // eight digits, which fit an `int`.
    int ReadNumber(std::size_t mostDigits) { return ParseNumber<int>(TakeDigits(mostDigits)).value_or(0); }

    std::string_view TakeDigits(std::size_t most) {
        const auto digits = _rest.substr(0, std::min(CountDigits(), most));
        _rest.remove_prefix(digits.size());
        _failed |= digits.empty();
        return digits;
    }

    // When digits run to the end, the search gives `npos`, which the minimum turns into the
    // length.
    std::size_t CountDigits() const { return std::min(_rest.find_first_not_of("0123456789"), _rest.size()); }

    bool Skip(std::string_view anyOf) {
        if (_rest.empty() || anyOf.find(_rest[0]) == anyOf.npos) return false;
        _rest.remove_prefix(1);
        return true;
    }

    void Expect(std::string_view anyOf) { _failed |= !Skip(anyOf); }

    std::string_view _rest;
    bool _failed = false;
};

template <class Time, class... Args>
std::optional<Time> ReadWhole(std::string_view text, Time (TimeReader::*read)(Args...), Args... args) {
    // The reader holds a mere view, so this string has to outlive it.
    const auto trimmed = Strings::Trim(text);
    TimeReader reader(trimmed);
    try {
        const auto time = (reader.*read)(args...);
        return reader.Succeeded() ? std::optional(time) : std::nullopt;
    } catch (const RangeError&) {
        return std::nullopt;
    }
}

}  // namespace

template <class Number>
std::optional<Number> ParseNumber(std::string_view text) {
    auto digits = Strings::Trim(text);
    // `std::from_chars` knows a minus but no plus. The plus of "+-5" stays, so that the text fails
    // instead of reading as -5.
    if (digits.starts_with('+') && !digits.starts_with("+-")) digits.erase(0, 1);

    Number value{};
    const char* const end = digits.data() + digits.size();
    const auto [stop, error] = std::from_chars(digits.data(), end, value);
    // Refuses overflow, text left after the number such as "12px", and the "inf" and "nan" that
    // `std::from_chars` reads for floating-point types.
    if (error != std::errc() || stop != end || !std::isfinite(value)) return std::nullopt;
    return value;
}

template <class Number>
Number ToNumber(std::string_view text) {
    const auto value = ParseNumber<Number>(text);
    if (!value) throw FormatError(fmt::format("\"{}\" is not a number of the expected kind", text));
    return *value;
}

// The template bodies are in this source file, so other files can link against just the types
// instantiated here. A new number type needs a line in both groups.
template std::optional<std::int32_t> ParseNumber(std::string_view);
template std::optional<std::uint32_t> ParseNumber(std::string_view);
template std::optional<std::int64_t> ParseNumber(std::string_view);
template std::optional<std::uint64_t> ParseNumber(std::string_view);
template std::optional<float> ParseNumber(std::string_view);
template std::optional<double> ParseNumber(std::string_view);
template std::int32_t ToNumber(std::string_view);
template std::uint32_t ToNumber(std::string_view);
template std::int64_t ToNumber(std::string_view);
template std::uint64_t ToNumber(std::string_view);
template float ToNumber(std::string_view);
template double ToNumber(std::string_view);

std::optional<bool> ParseBool(std::string_view text) {
    const auto word = Strings::ToLower(Strings::Trim(text));
    return word == "true" || word == "false" ? std::optional(word == "true") : std::nullopt;
}

std::optional<DateTime> ParseDateTime(std::string_view text) {
    return ReadWhole(text, &TimeReader::ReadDateTime);
}

std::optional<DateTime> ParseDateTime(std::string_view text, std::string_view pattern) {
    return ReadWhole(text, &TimeReader::ReadByPattern, pattern);
}

std::optional<TimeSpan> ParseTimeSpan(std::string_view text) {
    return ReadWhole(text, &TimeReader::ReadSpan);
}

}  // namespace engine
