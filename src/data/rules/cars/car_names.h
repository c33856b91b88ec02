#pragma once

#include <string>
#include <string_view>

#include "data/layer.h"

namespace data::Rules {

/// In characters, each of which is one byte.
inline constexpr int LongestCarName = 20;

/// What is left of a text when all that a car's own name may not have is taken out. It has letters and digits, and
/// after the first of them also dots, underscores and hyphens.
std::string AllowedCarName(std::string_view text);

}  // namespace data::Rules
