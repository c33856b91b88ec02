#pragma once

#include "engine/core/global.h"
#include "engine/core/weak.h"
#include "services/layer.h"

namespace data {
struct AccessoryData;
}
namespace menu {
class UpgradeAccessoryItem;
}

namespace services {

/// What the garage tutorial shares with the screens that it leads through.
struct GarageTutorialData {
    static GarageTutorialData& Current() { return Global<GarageTutorialData>(); }

    bool IsInTutorial = false;  ///< A section is running, and the screens restrict themselves.
    Shared<AccessoryData> GarageTutorialAccessoryDataData;          ///< The one that the player is asked to equip.
    Weak<menu::UpgradeAccessoryItem> UpgradeAccessoryItemTutorial;  ///< The cell that shows it.
};

}  // namespace services
