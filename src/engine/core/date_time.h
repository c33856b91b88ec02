#pragma once

#include <compare>
#include <cstdint>
#include <functional>
#include <limits>

namespace engine {

/// A length of time, counted in ticks of 100 ns. Arithmetic that overflows throws `RangeError`.
class TimeSpan {
public:
    static constexpr std::int64_t TicksPerMillisecond = 10'000;
    static constexpr std::int64_t TicksPerSecond = TicksPerMillisecond * 1000;
    static constexpr std::int64_t TicksPerMinute = TicksPerSecond * 60;
    static constexpr std::int64_t TicksPerHour = TicksPerMinute * 60;
    static constexpr std::int64_t TicksPerDay = TicksPerHour * 24;

    constexpr TimeSpan() = default;

    static constexpr TimeSpan FromTicks(std::int64_t ticks) { return TimeSpan(ticks); }
    static constexpr TimeSpan MinValue() { return TimeSpan(std::numeric_limits<std::int64_t>::min()); }
    static constexpr TimeSpan MaxValue() { return TimeSpan(std::numeric_limits<std::int64_t>::max()); }
    static TimeSpan FromMilliseconds(double count) { return FromUnits(count, TicksPerMillisecond); }
    static TimeSpan FromSeconds(double count) { return FromUnits(count, TicksPerSecond); }
    static TimeSpan FromMinutes(double count) { return FromUnits(count, TicksPerMinute); }
    static TimeSpan FromHours(double count) { return FromUnits(count, TicksPerHour); }
    static TimeSpan FromDays(double count) { return FromUnits(count, TicksPerDay); }

    constexpr std::int64_t Ticks() const { return _ticks; }

    // The parts as a clock shows them; all are negative in a negative span.
    int Days() const { return static_cast<int>(_ticks / TicksPerDay); }
    int Hours() const { return static_cast<int>(_ticks / TicksPerHour % 24); }
    int Minutes() const { return static_cast<int>(_ticks / TicksPerMinute % 60); }
    int Seconds() const { return static_cast<int>(_ticks / TicksPerSecond % 60); }
    int Milliseconds() const { return static_cast<int>(_ticks / TicksPerMillisecond % 1000); }

    double TotalDays() const { return static_cast<double>(_ticks) / TicksPerDay; }
    double TotalHours() const { return static_cast<double>(_ticks) / TicksPerHour; }
    double TotalMinutes() const { return static_cast<double>(_ticks) / TicksPerMinute; }
    double TotalSeconds() const { return static_cast<double>(_ticks) / TicksPerSecond; }
    double TotalMilliseconds() const { return static_cast<double>(_ticks) / TicksPerMillisecond; }

    TimeSpan operator+(TimeSpan other) const;
    TimeSpan operator-(TimeSpan other) const;
    TimeSpan operator-() const { return TimeSpan() - *this; }
    TimeSpan& operator+=(TimeSpan other) { return *this = *this + other; }
    TimeSpan& operator-=(TimeSpan other) { return *this = *this - other; }
    auto operator<=>(const TimeSpan&) const = default;

private:
    explicit constexpr TimeSpan(std::int64_t ticks) : _ticks(ticks) {}
    static TimeSpan FromUnits(double count, std::int64_t ticksPerUnit);

    std::int64_t _ticks = 0;
};

enum class DayOfWeek { Sunday, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday };

/// A clock reading with no time zone, counted in ticks from the start of year 1, which is also its default. A value
/// outside the years 1 to 9999, or a date that does not exist, throws `RangeError`.
class DateTime {
public:
    constexpr DateTime() = default;
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);

    static DateTime FromTicks(std::int64_t ticks);
    static constexpr DateTime MinValue() { return {}; }
    static constexpr DateTime MaxValue() { return DateTime(3'155'378'975'999'999'999); }
    static constexpr DateTime UnixEpoch() { return DateTime(621'355'968'000'000'000); }

    /// The device's clock. Any thread may read it.
    static DateTime UtcNow();
    /// Replaces the clock, for tests and the virtual clock; an empty one restores the system's.
    static void SetUtcClock(std::function<DateTime()> clock);

    constexpr std::int64_t Ticks() const { return _ticks; }
    int Year() const;
    int Month() const;
    int Day() const;
    int DayOfYear() const;
    DayOfWeek Weekday() const { return static_cast<DayOfWeek>((_ticks / TimeSpan::TicksPerDay + 1) % 7); }
    int Hour() const { return TimeOfDay().Hours(); }
    int Minute() const { return TimeOfDay().Minutes(); }
    int Second() const { return TimeOfDay().Seconds(); }
    int Millisecond() const { return TimeOfDay().Milliseconds(); }
    TimeSpan TimeOfDay() const { return TimeSpan::FromTicks(_ticks % TimeSpan::TicksPerDay); }
    /// The midnight that began this day.
    DateTime Date() const { return *this - TimeOfDay(); }

    DateTime AddMilliseconds(double count) const { return *this + TimeSpan::FromMilliseconds(count); }
    DateTime AddSeconds(double count) const { return *this + TimeSpan::FromSeconds(count); }
    DateTime AddMinutes(double count) const { return *this + TimeSpan::FromMinutes(count); }
    DateTime AddHours(double count) const { return *this + TimeSpan::FromHours(count); }
    DateTime AddDays(double count) const { return *this + TimeSpan::FromDays(count); }
    /// A day that the new month lacks becomes that month's last.
    DateTime AddMonths(int count) const;

    DateTime operator+(TimeSpan span) const { return FromTicks((TimeSpan::FromTicks(_ticks) + span).Ticks()); }
    DateTime operator-(TimeSpan span) const { return FromTicks((TimeSpan::FromTicks(_ticks) - span).Ticks()); }
    TimeSpan operator-(DateTime other) const { return TimeSpan::FromTicks(_ticks - other._ticks); }
    DateTime& operator+=(TimeSpan span) { return *this = *this + span; }
    auto operator<=>(const DateTime&) const = default;

private:
    explicit constexpr DateTime(std::int64_t ticks) : _ticks(ticks) {}

    std::int64_t _ticks = 0;
};

}  // namespace engine

template <>
struct std::hash<engine::DateTime> {
    std::size_t operator()(engine::DateTime time) const noexcept {
        // Whole days and seconds have many zero low bits, which a table of 2^n buckets would pile up.
        return static_cast<std::size_t>(static_cast<std::uint64_t>(time.Ticks()) % 4'294'967'291U);
    }
};
