#pragma once

#include <string>
#include <string_view>

#include "common/layer.h"

namespace common::TorvicExtensions {

/// In lower case, with a capital at the start and after white space or punctuation.
std::string ToUpperAllFirst(std::string_view text);

}  // namespace common::TorvicExtensions
