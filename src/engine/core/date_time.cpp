/*
 * Converts between calendar dates and tick counts, and guards the ranges of both types. Calendar
 * work goes through std::chrono as whole days since the first day of year 1, with the time of day
 * as the remainder. Spans check for overflow themselves, while a date moved by a span is checked
 * in FromTicks. The replaceable clock is shared by all threads behind one mutex.
 */
#include "engine/core/date_time.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <mutex>

#include "engine/core/errors.h"

namespace engine {
namespace {

using TickDuration = std::chrono::duration<std::int64_t, std::ratio<1, TimeSpan::TicksPerSecond>>;

constexpr std::chrono::sys_days FirstDay = std::chrono::year(1) / 1 / 1;

std::mutex utcClockMutex;
std::function<DateTime()> utcClock;

std::chrono::year_month_day CalendarDate(DateTime time) {
    // Division drops the time of day: 621'355'968'000'000'000 ticks give 719'162 days, which is 1
    // January 1970.
    return FirstDay + std::chrono::days(time.Ticks() / TimeSpan::TicksPerDay);
}

[[noreturn]] void ThrowSpanOverflow() {
    throw RangeError("The time span is too long");
}

}  // namespace

TimeSpan TimeSpan::FromUnits(double count, std::int64_t ticksPerUnit) {
    const double ticks = std::round(count * static_cast<double>(ticksPerUnit));
    // Written as a negated comparison so that NaN throws too. The bound keeps the cast below
    // within 64 bits.
    if (!(std::abs(ticks) < 0x1p63)) ThrowSpanOverflow();
    return TimeSpan(static_cast<std::int64_t>(ticks));
}

TimeSpan TimeSpan::operator+(TimeSpan other) const {
    TimeSpan sum;
    if (__builtin_add_overflow(_ticks, other._ticks, &sum._ticks)) ThrowSpanOverflow();
    return sum;
}

TimeSpan TimeSpan::operator-(TimeSpan other) const {
    TimeSpan difference;
    // Unary minus subtracts from zero, so negating MinValue overflows and throws here.
    if (__builtin_sub_overflow(_ticks, other._ticks, &difference._ticks)) ThrowSpanOverflow();
    return difference;
}

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second) {
    const auto within = [](int value, int low, int high) { return value >= low && value <= high; };
    const auto date = std::chrono::year(year) / month / day;
    // The plain ranges are needed besides ok(), because chrono stores these parts in narrow types
    // where a large number could wrap into a valid one. ok() then catches days such as 30
    // February.
    if (!within(year, 1, 9999) || !within(month, 1, 12) || !within(day, 1, 31) || !date.ok() || !within(hour, 0, 23) ||
        !within(minute, 0, 59) || !within(second, 0, 59)) {
        throw RangeError("There is no such date or time");
    }
    _ticks = (std::chrono::sys_days(date) - FirstDay).count() * TimeSpan::TicksPerDay + hour * TimeSpan::TicksPerHour +
             minute * TimeSpan::TicksPerMinute + second * TimeSpan::TicksPerSecond;
}

DateTime DateTime::FromTicks(std::int64_t ticks) {
    if (ticks < 0 || ticks > MaxValue().Ticks()) throw RangeError("The date lies outside the years 1 to 9999");
    return DateTime(ticks);
}

DateTime DateTime::UtcNow() {
    const std::scoped_lock lock(utcClockMutex);
    // The lock is held while the replacement runs, so that function must not call UtcNow or
    // SetUtcClock itself.
    if (utcClock) return utcClock();

    const auto sinceEpoch = std::chrono::system_clock::now().time_since_epoch();
    return UnixEpoch() + TimeSpan::FromTicks(std::chrono::duration_cast<TickDuration>(sinceEpoch).count());
}

void DateTime::SetUtcClock(std::function<DateTime()> clock) {
    const std::scoped_lock lock(utcClockMutex);
    utcClock = std::move(clock);
}

int DateTime::Year() const {
    return static_cast<int>(CalendarDate(*this).year());
}

int DateTime::Month() const {
    return static_cast<int>(static_cast<unsigned>(CalendarDate(*this).month()));
}

int DateTime::Day() const {
    return static_cast<int>(static_cast<unsigned>(CalendarDate(*this).day()));
}

int DateTime::DayOfYear() const {
    return (*this - DateTime(Year(), 1, 1)).Days() + 1;
}

DateTime DateTime::AddMonths(int count) const {
    // Counts months from year 0, in 64 bits so that a large `count` cannot overflow. 31 January
    // 2023 plus 1 gives 24'277, hence year 2023 and month 2; the day is then cut to 28. A year out
    // of range throws in the constructor.
    const std::int64_t months = std::int64_t{Year()} * 12 + Month() - 1 + count;
    const DateTime first(static_cast<int>(months / 12), static_cast<int>(months % 12) + 1, 1);
    const auto lastDay = (std::chrono::year(first.Year()) / first.Month() / std::chrono::last).day();
    return first.AddDays(std::min(Day(), static_cast<int>(static_cast<unsigned>(lastDay))) - 1) + TimeOfDay();
}

}  // namespace engine
