#pragma once

#include <vector>

#include "engine/content/asset_reference.h"
#include "engine/gui/text/font.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"

namespace menu {

/// Gives these fonts the fall-backs that the font bundle has, for a language that needs them. The player's language
/// becomes the first when the bundle is not on the device, or the fonts take more than 30 seconds.
Task<> LoadBundleFonts(std::vector<Weak<Font>> fonts, std::vector<AssetReference> fontReferences);

}  // namespace menu
