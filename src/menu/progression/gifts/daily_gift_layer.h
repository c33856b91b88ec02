#pragma once

#include "data/records/player/player_data.h"
#include "data/records/quest/daily_gift.h"
#include "menu/progression/gifts/daily_gift_button.h"
#include "ui/layers/layer_base.h"

namespace menu {

/// A week of the player's calendar of gifts, of which one can be claimed each day.
class DailyGiftLayer : public LayerBase {
public:
    DESCRIBED(DailyGiftLayer);

    /// The week that the player is in. One that was completed today stays until tomorrow.
    static std::vector<DailyGiftDay> WeekOf(const PlayerData& player, const GetDailyGiftResponseData& state);

private:
    void WhenCreated() override;
    void ShowLayer() override;
    /// Goes on to the next day at midnight.
    void EachFrame() override;
    Task<> InitButton();
    void OnHideDailyGift();

    std::vector<Weak<DailyGiftButton>> _dailyGiftButtons;  ///< Seven.
    int _shownDay = 0;
};

}  // namespace menu
