#pragma once

#include <string_view>

#include "engine/gui/graphics/image.h"
#include "engine/render/sprite.h"

namespace common::LoadingHelper {

/// Whether the image shows what the key gives. A list that is filled again would blink if it went off while that is
/// loaded once more.
inline bool IsShown(const Image& image, std::string_view key) {
    const auto bracket = key.find('[');
    const auto name = bracket == key.npos ? key : key.substr(bracket + 1, key.size() - bracket - 2);
    return image.IsEnabled() && image.GetSprite() && image.GetSprite()->Name() == name;
}

}  // namespace common::LoadingHelper
