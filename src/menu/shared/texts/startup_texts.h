#pragma once

#include <string>
#include <string_view>

#include "menu/layer.h"

namespace menu {

/// "Version 1.2 (34)", with `label` as its first word.
std::string VersionLine(const std::string& label);

/// A term for the start-up screens: in English for a language whose fonts have yet to be loaded.
std::string StartupText(std::string_view term);

}  // namespace menu
