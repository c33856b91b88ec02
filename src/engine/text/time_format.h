#pragma once

#include <string>
#include <string_view>

#include "engine/core/date_time.h"

// What `ToText` does with times.

namespace engine::detail {

std::string FormatTime(DateTime time, std::string_view format);
std::string FormatTime(TimeSpan span, std::string_view format);

}  // namespace engine::detail
