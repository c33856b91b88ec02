#pragma once

#include "engine/math/vector.h"
#include "services/events/menu_enums.h"
#include "services/events/slots.h"

namespace data {
struct ChestItem;
}

namespace menu {
class MailItem;
struct MailItemData;
}  // namespace menu

/// Mail and daily gift.
namespace services::EventManager {

inline constexpr Multicast<Weak<menu::MailItem>> OnReadMail;
inline constexpr Multicast<int, Vector2> OnMailToggleChange;
inline constexpr Multicast<Shared<menu::MailItemData>, MailItemState> OnOpenMailItem;
inline constexpr Multicast<Shared<ChestItem>> OnClaimChestDailyGift;

}  // namespace services::EventManager
