#pragma once

#include "data/records/values/reward_item.h"
#include "menu/layer.h"
#include "net/store/economy/won_chests.h"

namespace menu {

/// The chests among some rewards. They are opened on the spot, so that the player keeps what was in them also when the
/// game ends before it has been seen.
class WonChests {
public:
    explicit WonChests(const List<Shared<RewardItem>>& rewards);
    /// Those of earlier wins, which nobody could open then.
    static WonChests Owed();

    bool HasAny() const { return !_chestId.IsNullOrEmpty(); }
    /// Shows the chest screen. False when there are no chests, or when the server has not opened them.
    Task<bool> Show() const { return ShowWhenOpened(_chestId, _opening, false); }
    /// The same, with the offer to download first whatever they may hold.
    Task<bool> OfferDownloadAndShow() const { return ShowWhenOpened(_chestId, _opening, true); }

private:
    static Task<bool> ShowWhenOpened(String chestId, DataManagerStatic::ChestCall opening, bool offersDownload);

    String _chestId;  ///< The first.
    DataManagerStatic::ChestCall _opening;
};

}  // namespace menu
