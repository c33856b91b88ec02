#pragma once

#include "data/records/values/reward_item.h"
#include "menu/layer.h"
#include "net/store/economy/chests.h"

namespace menu {

/// The chests among some rewards. They are opened on the spot, so that the player keeps what was in them also when the
/// game ends before it has been seen.
class WonChests {
public:
    explicit WonChests(const List<Shared<RewardItem>>& rewards);

    /// Shows the chest screen, after the download that it may need. Nothing when there are no chests, or when the
    /// server has not opened them.
    Task<> Show() const { return ShowWhenOpened(_chestId, _opening); }

private:
    static Task<> ShowWhenOpened(String chestId, DataManagerStatic::ChestCall opening);

    String _chestId;  ///< The first.
    DataManagerStatic::ChestCall _opening;
};

}  // namespace menu
