#pragma once

#include "menu/layer.h"
#include "services/events/top_bar_events.h"

namespace menu {

/// Marks the tab of a screen that has come into view.
inline Action<> MarkTab(BottomBarTabType tab) {
    return [tab] { EventManager::SetBottomTglOn.Raise(tab, false); };
}

}  // namespace menu
