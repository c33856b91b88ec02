#pragma once

#include "engine/math/vector.h"
#include "services/events/menu_enums.h"
#include "services/events/slots.h"

namespace menu {
class MailItem;
struct MailItemData;
}  // namespace menu

/// Between the parts of the mail box.
namespace services::EventManager {

inline constexpr Multicast<Weak<menu::MailItem>> OnReadMail;
inline constexpr Multicast<int, Vector2> OnMailToggleChange;
inline constexpr Multicast<Shared<menu::MailItemData>, MailItemState> OnOpenMailItem;

}  // namespace services::EventManager
