/*
 * Writes times as JSON text through format patterns and reads them back, turning a failed parse
 * into a `FormatError`.
 */
#include "engine/json/json_time.h"

#include "engine/core/errors.h"
#include "engine/text/format.h"
#include "engine/text/parse.h"

namespace engine {

std::string ToJsonText(DateTime time, int fractionDigits) {
    // 3 digits give the pattern `yyyy-MM-ddTHH:mm:ss.FFF`; 0 leaves out the point as well.
    return ToText(time, "yyyy-MM-ddTHH:mm:ss" + (fractionDigits > 0 ? "." + std::string(fractionDigits, 'F') : ""));
}

std::string ToJsonText(TimeSpan span) {
    // The patterns hold no sign, so a negative span gets its minus here.
    return (span < TimeSpan() ? "-" : "") + ToText(span, span.Days() != 0 ? "d.hh:mm:ss.FFFFFFF" : "hh:mm:ss.FFFFFFF");
}

DateTime DateTimeFromJsonText(std::string_view text) {
    if (const auto time = ParseDateTime(text)) return *time;
    throw FormatError("The text is not a valid date and time");
}

TimeSpan TimeSpanFromJsonText(std::string_view text) {
    if (const auto span = ParseTimeSpan(text)) return *span;
    throw FormatError("The text is not a valid time span");
}

}  // namespace engine
