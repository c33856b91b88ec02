#pragma once

#include "engine/animation/tween.h"
#include "engine/gui/text/text.h"
#include "menu/layer.h"
#include "services/events/slots.h"

namespace services::ShowRoomEventManager {

inline constexpr Provider<void(int showRoomMoney, int gold, bool animate)> UpdateCurrency;
/// The first icon of showroom money has landed.
inline constexpr Multicast<> UpdateCurrencyText;

}  // namespace services::ShowRoomEventManager

namespace menu {

/// The player's gold and showroom money, for whoever changes them through the showroom's hub. The counters' own
/// `UpdateTextCurrency` follows the store.
class ShowRoom_Currency : public Component {
public:
    DESCRIBED(ShowRoom_Currency);

    /// Takes two changes. With `isPlayAnim` the money's counter waits for the first icon to land.
    void UpdateShowRoomCurrency(int showRoomMoney, int gold, bool isPlayAnim);
    void ShowRoomMoneyTextUpdate();

private:
    void WhenEnabled() override;
    void WhenDisabled() override;

    static void Count(Weak<Text> counter, std::int64_t from, std::int64_t to, Tween& running);

    Weak<Text> _goldTxt;
    Weak<Text> _showroomMoneyTxt;
    std::int64_t _oldValue = 0;  ///< Of the showroom money, for the count that waits.
    std::int64_t _newValue = 0;
    Tween _goldCount;
    Tween _moneyCount;
};

}  // namespace menu
