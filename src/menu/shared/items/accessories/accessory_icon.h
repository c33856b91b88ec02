#pragma once

#include "data/records/accessories/accessory.h"
#include "engine/gui/graphics/image.h"
#include "engine/tasks/cancellation.h"
#include "menu/layer.h"

namespace menu {

/// Shows an accessory's picture in a cell that is filled again and again. While the bundles of that car model are
/// missing, a placeholder stands in for it.
void ShowAccessoryIcon(Weak<Image> image, const Accessory& accessory, const String& carModel,
                       CancellationSource& latestLoad);

}  // namespace menu
