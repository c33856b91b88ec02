#pragma once

#include "engine/core/global.h"
#include "services/layer.h"

namespace services {

/// What the workshop tutorial shares with the screens that it leads through.
struct WSTutorialData {
    static WSTutorialData& Current() { return Global<WSTutorialData>(); }

    bool IsInTutorial = false;
};

}  // namespace services
