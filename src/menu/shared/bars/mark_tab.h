#pragma once

#include "menu/layer.h"
#include "services/events/screen_events.h"

namespace menu {

/// Marks the tab of a screen that has come into view.
inline Action<> MarkTab(BottomBarTabType tab) {
    return [tab] { EventManager::SetBottomTglOn.Raise(tab, false); };
}

}  // namespace menu
