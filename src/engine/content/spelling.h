#pragma once

#include <span>
#include <string>
#include <string_view>

namespace engine {

/// The end of an error message about an unknown name: "; did you mean 'X'?" for a near miss, otherwise the choices if
/// they are few, otherwise nothing.
std::string SpellingHint(std::string_view unknown, std::span<const std::string_view> known);

}  // namespace engine
