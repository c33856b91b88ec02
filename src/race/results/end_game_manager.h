#pragma once

#include "common/variables/variable_object.h"
#include "engine/scene/component.h"
#include "engine/tasks/task.h"
#include "race/results/result_records.h"

namespace race {

class GamePlayAchievementController;
class RaceResultReport;
class RewardEndGameStategy;

/// Turns the end of a race into results and rewards, publishes them as `EndGameUiData::Current`, has them reported,
/// and takes the player back to the menu. The screens reach it only through the broker.
class EndGameManager : public Component {
public:
    DESCRIBED(EndGameManager);

private:
    void WhenCreated() override;

    /// Keeps a ranked race, whose end waits for the others.
    Task<> KeepRankedRace();
    /// Once a race, however often its end is announced.
    Task<> FinishRace();
    Task<> TakeResults();
    Task<> WorkOutRewards();
    /// Cancelled when the player leaves.
    Task<> PublishResults();
    static Shared<RewardEndGameStategy> GetRewardEndGameStrategy(const RaceStandingItemData& player);
    /// Writes the outcome of a local race to the player's history. False when that has been done, or the race is
    /// online.
    bool RecordOutcomeOnce(bool win);
    void UpdateEndGameUiData() const;

    bool HasChest() const;
    bool UpRank() const;
    // With nothing to show, these two call back at once.
    /// Waits for the chest's contents.
    Task<> OpenChestInGame(Action<> callBack);
    void OpenUpRankLayer(Action<> callBack) const;

    void AdsAddListener();
    void WatchAdsEndGame(Action<float> onWatchAdsSuccess);
    void OnVideoRewarded();

    void ReturnMainMenu();

    Weak<GamePlayAchievementController> _achievementController;
    Weak<FloatVariable> _raceDistance;  ///< Metres that the player has driven.
    Event<> _onCompleteInitData;

    Action<float> _onWatchAdsSuccess;
    Shared<PersonalResult> _playerResult;
    List<RaceStandingItemData> _raceStandingDatas;
    List<AchivementData> _achivementDatas;
    Shared<RewardEndGameStategy> _rewardEndGameStategy;  ///< Absent until it has done its work.
    Shared<RaceResultReport> _report;
    int _playerStar = 0;
    bool _finishedTheRace = false;
    bool gameEndEventLogged = false;
};

}  // namespace race
