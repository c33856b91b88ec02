#pragma once

#include <optional>
#include <string_view>

#include "engine/core/date_time.h"

// These read the whole text, but for white space around it, and give nothing when it is malformed or out of range.

namespace engine {

/// Decimal, with an optional sign and "." as the point. For 32- and 64-bit integers, float and double; never infinite
/// or NaN.
template <class Number>
std::optional<Number> ParseNumber(std::string_view text);

/// `ParseNumber`, throwing `FormatError` in place of giving nothing.
template <class Number>
Number ToNumber(std::string_view text);

/// "true" or "false", in any case.
std::optional<bool> ParseBool(std::string_view text);

/// ISO 8601: "2024-03-09", then optionally "T" or a space and "14:05[:09[.123]]", then optionally "Z" or an offset,
/// which is taken off to give UTC. The date may also be "2024/03/09" or, as `ToText` writes it, "03/09/2024".
std::optional<DateTime> ParseDateTime(std::string_view text);
/// By a pattern of yyyy, MM, dd, HH, mm and ss, in which any other character stands for itself.
std::optional<DateTime> ParseDateTime(std::string_view text, std::string_view pattern);

/// "[-][d.]hh:mm[:ss[.fffffff]]"
std::optional<TimeSpan> ParseTimeSpan(std::string_view text);

}  // namespace engine
