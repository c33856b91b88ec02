#pragma once

#include <string>

#include "data/records/values/reward_item.h"
#include "engine/core/weak.h"
#include "engine/scene/scene_object.h"
#include "services/layer.h"

namespace services {

class FirebaseEventBuilder;

/// What one scene leaves for the next. It lasts for the run, and nothing of it is saved.
class GameCache {
public:
    static GameCache& Current();

    bool IsOpenTutPvP() const { return _isOpenTutPvP; }
    /// Raises the broker's `OnOpenTutPvP` first, even when nothing changes, so a listener still reads the old value.
    void SetIsOpenTutPvP(bool isOpen);

    // The rewards of the last race, which the currency counters hold back until the menu has played their effect.

    void AddRewardEndGame(const Shared<RewardItem>& reward) { _rewardEndGame.Add(reward); }
    void AddRewardEndGame(const List<Shared<RewardItem>>& rewards) { _rewardEndGame.AddRange(rewards); }
    void ClearCacheRewardEndGame() { _rewardEndGame.Clear(); }
    bool HaveRewardEndGame() const { return !_rewardEndGame.IsEmpty(); }
    /// One new line for each kind and item, in order of first occurrence, with only the quantities summed.
    List<Shared<RewardItem>> GetCacheRewardEndGame() const;
    /// `id` is the number of a `CurrencyId`.
    int GetCurrencyEndGame(int id) const;

    bool IsReturningFromGame = false;             ///< From sending a race's result until its reward effect has started.
    bool IsReturningFromFirstTutorial = false;    ///< From launching the tutorial race until its car reward is shown.
    bool IsChainTrackingGamePlayTutStep = false;  ///< The steps after the race tutorial log their funnel steps.
    bool IsSkipTutorial = false;
    bool IsLoadingBTutorial = false;     ///< The first level is loading behind the start-up screen.
    bool DeactiveOnAndroidBack = false;  ///< The back key does nothing.
    bool IsInMainMenuTutorial = false;
    bool IsNotLoadingTutGara = false;  ///< The garage tutorial is not going to run.
    bool IsReturnToGara = false;
    bool IsGotoMyShowRoom = false;
    std::string CurrentShowRoomId;
    Weak<SceneObject>
        RootDowloadDataLayerObj;  ///< The start-up screen, which the first race destroys once it is ready.
    Shared<FirebaseEventBuilder>
        FireBaseEventStartGamePvP;  ///< Matchmaking prepares it; the race completes and logs it.

private:
    List<Shared<RewardItem>> _rewardEndGame;
    bool _isOpenTutPvP = false;
};

/// Lets the rank menu count up from the score before the last ranked race.
struct PvPRankData {
    static PvPRankData& Current();

    int OldPoint = -1;  ///< Negative when there is nothing to count up from.
};

}  // namespace services
