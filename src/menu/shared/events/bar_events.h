#pragma once

#include "data/records/enums/economy_enums.h"
#include "services/events/menu_enums.h"
#include "services/events/slots.h"

namespace menu {
class BottomBarReference;
class BottomBarShowRoomRef;
class TopBarShowRoomRef;
class TopBarUiReference;
}  // namespace menu

/// The top and bottom bars, and the values that they show.
namespace services::EventManager {

inline constexpr Multicast<> OnUpLevelComplete;
inline constexpr Provider<Weak<menu::TopBarUiReference>()> GetTopBarUiReference;
inline constexpr Provider<Weak<menu::BottomBarReference>()> GetBottomBarReferece;
inline constexpr Provider<Weak<menu::TopBarShowRoomRef>()> GetTopBarShowRoomRef;
inline constexpr Provider<Weak<menu::BottomBarShowRoomRef>()> GetBottomBarShowRoomRef;
inline constexpr Multicast<bool> OnCheckTopbarLayer;
/// Does what a tap on that button of the top bar does.
inline constexpr Multicast<TopBarButtonType> InvokeButtonActionByType;
/// Opens a tab's screen or, without the second argument, only marks the tab.
inline constexpr Multicast<BottomBarTabType, bool> SetBottomTglOn;
inline constexpr Multicast<float> SetGoldText;
inline constexpr Multicast<float> SetCashText;
/// The next three have a currency's counter catch up, once what has flown to it has arrived.
inline constexpr Multicast<> OnChangeTextCash;
inline constexpr Multicast<> OnChangeTextGold;
inline constexpr Multicast<> OnChangeTextMSR;
/// Of the three, the one for that currency.
constexpr const Multicast<>& OnChangeTextOf(CurrencyId currency) {
    return currency == CurrencyId::Gold   ? OnChangeTextGold
           : currency == CurrencyId::Cash ? OnChangeTextCash
                                          : OnChangeTextMSR;
}

}  // namespace services::EventManager
