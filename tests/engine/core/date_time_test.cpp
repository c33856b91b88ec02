/*
 * Checks the calendar arithmetic of DateTime and TimeSpan, and that dates or spans out of range
 * throw instead of wrapping.
 */
#include "engine/core/date_time.h"

#include <gtest/gtest.h>

#include "engine/core/errors.h"

namespace engine {
namespace {

TEST(DateTime, CountsTicksFromYearOneAndKnowsTheCalendar) {
    EXPECT_EQ(DateTime(1970, 1, 1), DateTime::UnixEpoch());
    EXPECT_EQ(DateTime::MaxValue().Year(), 9999);
    EXPECT_EQ(DateTime(2024, 2, 29).Weekday(), DayOfWeek::Thursday);
    // January has 31 days and February 29 in this leap year, so 1 March is day 61.
    EXPECT_EQ(DateTime(2024, 3, 1).DayOfYear(), 61);
    // February has no 31st, so the day is cut to the last one, the 29th, and the hour stays.
    EXPECT_EQ(DateTime(2023, 12, 31, 8).AddMonths(2), DateTime(2024, 2, 29, 8));
    EXPECT_EQ((DateTime(2024, 1, 2, 1, 30) - DateTime(2024, 1, 1)).TotalHours(), 25.5);
}

TEST(DateTime, RefusesWhatDoesNotExist) {
    EXPECT_THROW(DateTime(2023, 2, 29), RangeError);
    // A default DateTime is the first moment there is, so a day earlier doesn't exist.
    EXPECT_THROW(DateTime().AddDays(-1), RangeError);
    EXPECT_THROW(DateTime::MaxValue() + TimeSpan::MaxValue(), RangeError);
    EXPECT_THROW(TimeSpan::FromDays(1e300), RangeError);
}

}  // namespace
}  // namespace engine
