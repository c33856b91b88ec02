#pragma once

#include "engine/core/global.h"
#include "engine/core/weak.h"
#include "services/layer.h"

namespace menu {
class UpgradeAccessoryItem;
}

namespace services {

/// What the workshop tutorial shares with the screens that it leads through.
struct WSTutorialData {
    static WSTutorialData& Current() { return Global<WSTutorialData>(); }

    bool IsShowMainMenu = true;  ///< It begins in the main menu, not on the car screen.
    bool IsInTutorial = false;
    Weak<menu::UpgradeAccessoryItem> FirstAccessoryItem;  ///< The cell that it explains.
};

}  // namespace services
