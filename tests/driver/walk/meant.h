#pragma once

#include <string_view>

namespace driver {

/// Why a walk may find this on a screen. Empty when it may not.
std::string_view ReasonFor(std::string_view screen, std::string_view what);

/// The same for a control that does nothing.
std::string_view ReasonForIdle(std::string_view screen, std::string_view control);

}  // namespace driver
