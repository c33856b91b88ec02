#pragma once

#include <string>
#include <string_view>

#include "engine/core/dictionary.h"
#include "services/layer.h"

namespace services {

/// The members of a JSON object in the data folder; one that is not text is given as its JSON. Null when there is no
/// such file, and, with an error logged, when it cannot be read.
Dictionary<std::string, std::string> ReadSettingsFile(std::string_view fileName);

}  // namespace services
