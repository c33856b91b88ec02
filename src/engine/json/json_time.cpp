#include "engine/json/json_time.h"

#include <fmt/core.h>

#include "engine/core/errors.h"

namespace engine {
namespace {

std::string FractionText(std::int64_t ticks, int digits) {
    auto text = fmt::format(".{:07}", ticks < 0 ? -ticks : ticks).substr(0, 1 + digits);
    text.erase(text.find_last_not_of("0.") + 1);
    return text;
}

class TimeScanner {
public:
    explicit TimeScanner(std::string_view text) : _rest(text) {}

    bool Skip(char letter) {
        if (!_rest.starts_with(letter)) return false;
        _rest.remove_prefix(1);
        return true;
    }

    TimeScanner& Expect(char letter) {
        Require(Skip(letter));
        return *this;
    }

    void ExpectEnd() const { Require(_rest.empty()); }

    int Number(int largest) {
        Require(AtDigit());
        int number = 0;
        while (AtDigit()) {
            number = number * 10 + TakeDigit();
            Require(number <= largest);
        }
        return number;
    }

    /// "hh:mm", "hh:mm:ss" or "hh:mm:ss.fraction".
    TimeSpan Clock() {
        auto ticks = Number(23) * TimeSpan::TicksPerHour;
        ticks += Expect(':').Number(59) * TimeSpan::TicksPerMinute;
        if (Skip(':')) ticks += Number(59) * TimeSpan::TicksPerSecond;
        if (Skip('.')) {
            for (auto unit = TimeSpan::TicksPerSecond / 10; AtDigit(); unit /= 10) ticks += TakeDigit() * unit;
        }
        return TimeSpan::FromTicks(ticks);
    }

private:
    static void Require(bool condition) {
        if (!condition) throw FormatError("The text is not a valid time");
    }

    bool AtDigit() const { return !_rest.empty() && _rest.front() >= '0' && _rest.front() <= '9'; }

    int TakeDigit() {
        const int digit = _rest.front() - '0';
        _rest.remove_prefix(1);
        return digit;
    }

    std::string_view _rest;
};

}  // namespace

std::string ToJsonText(DateTime time, int fractionDigits) {
    return fmt::format("{:04}-{:02}-{:02}T{:02}:{:02}:{:02}{}", time.Year(), time.Month(), time.Day(), time.Hour(),
                       time.Minute(), time.Second(),
                       FractionText(time.Ticks() % TimeSpan::TicksPerSecond, fractionDigits));
}

std::string ToJsonText(TimeSpan span) {
    const int sign = span.Ticks() < 0 ? -1 : 1;
    const auto days = span.Days() == 0 ? std::string() : fmt::format("{}.", sign * span.Days());
    return fmt::format("{}{}{:02}:{:02}:{:02}{}", sign < 0 ? "-" : "", days, sign * span.Hours(), sign * span.Minutes(),
                       sign * span.Seconds(), FractionText(span.Ticks() % TimeSpan::TicksPerSecond, 7));
}

DateTime DateTimeFromJsonText(std::string_view text) try {
    TimeScanner scanner(text);
    const int year = scanner.Number(9999);
    const int month = scanner.Expect('-').Number(12);
    DateTime time(year, month, scanner.Expect('-').Number(31));
    if (scanner.Skip('T') || scanner.Skip(' ')) time += scanner.Clock();

    if (scanner.Skip('+')) {
        time = time - scanner.Clock();
    } else if (scanner.Skip('-')) {
        time += scanner.Clock();
    } else {
        scanner.Skip('Z');
    }
    scanner.ExpectEnd();
    return time;
} catch (const RangeError&) {
    throw FormatError("The date does not exist");
}

TimeSpan TimeSpanFromJsonText(std::string_view text) try {
    TimeScanner scanner(text);
    const bool isNegative = scanner.Skip('-');
    TimeSpan days;
    if (text.find('.') < text.find(':')) {
        days = TimeSpan::FromTicks(scanner.Number(TimeSpan::MaxValue().Days()) * TimeSpan::TicksPerDay);
        scanner.Expect('.');
    }
    const auto clock = scanner.Clock();
    scanner.ExpectEnd();
    return isNegative ? -days - clock : days + clock;
} catch (const RangeError&) {
    throw FormatError("The time span is too long");
}

}  // namespace engine
