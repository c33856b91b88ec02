#pragma once

#include "data/records/chests/battle_chest.h"
#include "engine/gui/controls/button.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"

namespace menu {

/// One slot for a battle chest: it follows the countdown, and opens the chest. Its looks are a `BattleChestItemVisual`.
class BattleChestItemController : public Component {
public:
    DESCRIBED(BattleChestItemController);

    /// Begins to follow the player's slot of that number.
    void SetIndexExternal(int index);
    /// Absent until then.
    Shared<BattleChestItem> GetBattleChestItem() const;

    /// Opens the chest, or shows what it takes.
    void OnClickGeneralBtn();
    /// Opens it, free or for the gold that is left to pay. `whenPaid` comes before the server's answer, and not at all
    /// when the player lacks the gold.
    Task<> BuyChest(Action<> whenPaid = {});
    /// In gold, by now.
    int OpenNowPrice() const;
    /// Shows the chest's arrival, unless that has been shown.
    bool PlayDropAnim();
    /// Tells the server of it.
    Task<> ReportDropAnim();

    Event<> OnInit;  ///< The slot has changed.
    Event<std::string> OnCountDownDuration;
    Event<std::string> OnOpenNowPriceChange;
    Event<> OnEndCountDown;
    Event<> OnPlayDropAnim;

private:
    void WhenCreated() override;
    void EachFrame() override;
    Task<> FinishCountDown();

    int _index = -1;
    bool hasEndedCountDownBefore = false;  ///< The server has just been told.
    Weak<Button> generalBtn;
};

}  // namespace menu
