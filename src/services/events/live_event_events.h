#pragma once

#include "services/events/slots.h"

namespace menu {
class MM_EventElement;
class PopupDescription;
}  // namespace menu

/// Live events and car packs.
namespace services::EventManager {

inline constexpr Multicast<> UpdateLocalDataDone;
inline constexpr Multicast<> OnGetEventDataDone;
inline constexpr Multicast<Weak<menu::MM_EventElement>> OnReloadMMEvent;
inline constexpr Provider<Weak<menu::PopupDescription>()> GetPopupDescriptionPackPanel;

}  // namespace services::EventManager
