#include "data/config/game_flags.h"

#include <algorithm>

#include "engine/core/global.h"
#include "engine/text/strings.h"

namespace data::ConfigData {

GameFlags& Flags() {
    return Global<GameFlags>();
}

String GetValidDevName(const String& newName, int maxChar) {
    const auto& prefix = Flags().DevPrefixName;
    const std::string name = newName.Str().starts_with(prefix.Str()) ? newName.Str() : prefix + newName;
    return Strings::Substring(name, 0, std::max(maxChar, 0));
}

}  // namespace data::ConfigData
