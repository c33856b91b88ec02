#pragma once

#include <string>
#include <vector>

#include "services/layer.h"

namespace services {

/// The folders with content beside the game's own. They are mounted before the persistent root is made.
std::vector<std::string>& ContentPacks();

/// Adds one from a layer that not every build of the game links:
/// `const ContentPackRegistration toolPack("tool_content");`
struct ContentPackRegistration {
    explicit ContentPackRegistration(std::string folder) { ContentPacks().push_back(std::move(folder)); }
};

}  // namespace services
