#pragma once

#include <string>
#include <string_view>

#include "engine/core/date_time.h"

// The texts that stand for times in JSON. The parsers throw `FormatError`.

namespace engine {

/// "2024-03-05T07:08:09.5": at most `fractionDigits` after the point, and no trailing zeros.
std::string ToJsonText(DateTime time, int fractionDigits = 7);
/// "-1.02:03:04.5", where the days and the fraction appear only when there are any.
std::string ToJsonText(TimeSpan span);

/// ISO 8601, from a bare date on. A time with an offset is converted to UTC.
DateTime DateTimeFromJsonText(std::string_view text);
TimeSpan TimeSpanFromJsonText(std::string_view text);

}  // namespace engine
