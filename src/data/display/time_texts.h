#pragma once

#include "data/config/rank_queries.h"
#include "engine/core/date_time.h"
#include "engine/text/format.h"

// Times and numbers as the menus write and read them.
namespace data::TUtilitis {

/// A day, two hours, three minutes and four seconds in each. Leading parts that are zero are left out, unless noted.
enum class TimeDisplayFormat {
    Standard,       ///< 1d:02h:03m:04s
    Compact,        ///< 1:02:03:04; always with the minutes.
    LessStandard,   ///< 1d:02h:03:04; with the days and hours from a minute up.
    DayHourMinute,  ///< 1d:02h:03m; always whole.
};

std::string FormatTime(TimeSpan span, TimeDisplayFormat format);
/// "1D:02:03:04"
std::string ConvertDoubleToTime(double seconds);

/// "32/2025", by the device's clock: the mark that something has been done today.
std::string DateNow();

using ConfigData::ConvertStringToDateTime;
inline DateTime ToDateTimeSeason(const String& text) {
    return ConvertStringToDateTime(text, "yyyy-MM-dd HH:mm:ss");
}

}  // namespace data::TUtilitis

namespace data::QuorUtils {

/// The hours are not limited to a day.
struct ClockParts {
    bool operator==(const ClockParts&) const = default;

    int Hours = 0;
    int Minutes = 0;
    int Seconds = 0;
};

inline ClockParts ConvertTimespan(TimeSpan time) {
    return {static_cast<int>(time.TotalHours()), time.Minutes(), time.Seconds()};
}
inline ClockParts ConvertTime(double totalSeconds) {
    return ConvertTimespan(TimeSpan::FromSeconds(totalSeconds));
}

/// "1,234"
inline std::string FormatStringDecimal(std::int64_t number) {
    return ToText(number, "N0");
}

}  // namespace data::QuorUtils
