/*
 * Writes time spans and today's date as short texts. `FormatTime` first decides which units to
 * show and then joins them with colons, while the other two use a fixed layout.
 */
#include "data/display/time_texts.h"

#include "engine/text/strings.h"

namespace data::TUtilitis {

std::string FormatTime(TimeSpan span, TimeDisplayFormat format) {
    using enum TimeDisplayFormat;
    // Each flag includes the larger units, so zeros in the middle stay: a day and five seconds in
    // `Standard` is "1d:00h:00m:05s".
    const bool hasDays = span.Days() >= 1;
    const bool hasHours = hasDays || span.Hours() >= 1;
    const bool hasMinutes = hasHours || span.Minutes() >= 1;
    const bool hasSeconds = format != DayHourMinute && (hasMinutes || span.Seconds() >= 1);
    // Under a minute, five seconds are "05s" in `Standard` and "00:05" in the formats without a
    // letter for seconds.
    if (hasSeconds && !hasMinutes) return Format(format == Standard ? "{0:D2}s" : "00:{0:D2}", span.Seconds());

    const bool startsAtDays = format == LessStandard || format == DayHourMinute;
    std::vector<std::string> parts;
    if (startsAtDays || hasDays) parts.push_back(Format(format == Compact ? "{0}" : "{0}d", span.Days()));
    if (startsAtDays || hasHours) parts.push_back(Format(format == Compact ? "{0:D2}" : "{0:D2}h", span.Hours()));
    if (format == Compact || format == DayHourMinute || hasMinutes)
        parts.push_back(Format(format == Standard || format == DayHourMinute ? "{0:D2}m" : "{0:D2}", span.Minutes()));
    if (hasSeconds) parts.push_back(Format(format == Standard ? "{0:D2}s" : "{0:D2}", span.Seconds()));
    // A span of zero leaves `Standard` with no parts and so an empty text, while `Compact` still
    // gives "00".
    return Strings::Join(":", parts);
}

std::string ConvertDoubleToTime(double seconds) {
    const auto span = TimeSpan::FromSeconds(seconds);
    return Format("{0}D:{1:D2}:{2:D2}:{3:D2}", span.Days(), span.Hours(), span.Minutes(), span.Seconds());
}

// The day is that of UTC, so the mark changes at midnight UTC and not at local midnight.
std::string DateNow() {
    const auto now = DateTime::UtcNow();
    return Format("{0}/{1}", now.DayOfYear(), now.Year());
}

}  // namespace data::TUtilitis
