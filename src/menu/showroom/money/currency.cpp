/*
 * Adds changes of gold and showroom money to the stored player and lets the counters run to the
 * new amounts. While enabled, the component serves UpdateCurrency and listens to
 * UpdateCurrencyText, which starts a money count that was held back for flying icons.
 */
#include "menu/showroom/money/currency.h"

#include <utility>

#include "data/records/player/player_data.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "net/store/player.h"

namespace menu {

DESCRIBE(ShowRoom_Currency, FIELD(_goldTxt), FIELD(_showroomMoneyTxt));

void ShowRoom_Currency::WhenEnabled() {
    ShowRoomEventManager::UpdateCurrency.Set(Bind(this, &ShowRoom_Currency::UpdateShowRoomCurrency));
    ShowRoomEventManager::UpdateCurrencyText += Bind(this, &ShowRoom_Currency::ShowRoomMoneyTextUpdate);
    const auto player = DataManagerStatic::PlayerData();
    if (!player) return;
    _goldTxt->SetText(ToText(player->Gold, "N0"));
    _showroomMoneyTxt->SetText(ToText(player->ShowRoomMoney, "N0"));
}

void ShowRoom_Currency::WhenDisabled() {
    ShowRoomEventManager::UpdateCurrency.Clear();
    ShowRoomEventManager::UpdateCurrencyText -= Bind(this, &ShowRoom_Currency::ShowRoomMoneyTextUpdate);
}

void ShowRoom_Currency::UpdateShowRoomCurrency(int showRoomMoney, int gold, bool isPlayAnim) {
    const auto player = DataManagerStatic::PlayerData();
    // exchange returns the amount before the change: 500 with 200 added leaves _oldValue at 500
    // and _newValue at 700. The store changes at once, even if the count waits.
    _oldValue = std::exchange(player->ShowRoomMoney, player->ShowRoomMoney + showRoomMoney);
    _newValue = player->ShowRoomMoney;
    if (!isPlayAnim) ShowRoomMoneyTextUpdate();

    const auto oldGold = std::exchange(player->Gold, player->Gold + gold);
    Count(_goldTxt, oldGold, player->Gold, _goldCount);
}

void ShowRoom_Currency::ShowRoomMoneyTextUpdate() {
    Count(_showroomMoneyTxt, _oldValue, _newValue, _moneyCount);
}

void ShowRoom_Currency::Count(Weak<Text> counter, std::int64_t from, std::int64_t to, Tween& running) {
    // A change of 0 leaves a count that is already running to finish.
    if (from == to) return;
    // Otherwise two counts would write to the same text.
    running.Kill();
    running =
        Tweens::Count(from, to, 1, Bind(counter, [counter](std::int64_t now) { counter->SetText(ToText(now, "N0")); }));
}

}  // namespace menu
