#pragma once

#include "data/records/enums/economy_enums.h"
#include "data/records/race/achievement.h"
#include "engine/core/dictionary.h"
#include "engine/core/weak.h"
#include "race/basics/ability.h"
#include "race/session/race_record.h"

namespace engine {
class Sprite;
}

// What carries a finished race to the results screen.
namespace race {

/// One car's result.
struct PersonalResult {
    String Name{};
    int AvatarId = 0;
    int RegionId = 0;
    int BorderId = 0;
    int RankId = 0;          ///< Online only.
    float Time = 0;          ///< To the finish, or in an elimination race how long the car lasted.
    int FinishPosition = 0;  ///< From 1.
    bool IsPlayer = false;
    bool Qualified = false;
    List<Shared<AchivementResult>> AchivementResults{};
    Dictionary<Ability::Identity, int> UseItemSuccessCount{};
    ParticipantAftermathStats ResultStats{};
};

/// One row of the standings.
class RaceStandingItemData {
public:
    int RankNumber() const { return _rankNumber; }
    /// A place below 1 is logged, and becomes 1.
    void SetRankNumber(int rankNumber);

    String Name;
    float Time = 0;
    int Score = 0;
    String AvatarPath;
    String RegionPath;
    String BorderPath;
    bool IsPlayer = false;
    bool Qualified = false;
    bool Eliminated = false;
    bool FinishedCurrentRace = false;
    int FakeRankNumber = 0;  ///< Where the row stands before the player's has climbed.
    int RankId = 0;

private:
    int _rankNumber = 1;
};

/// One line of the achievement board.
struct AchivementData {
    String Id{};  ///< Also the term of its name.
    float Unit = 0;
    int Point = 0;
    MeasuringUnits UnitType{};
};

/// One reward, as the screen shows it.
struct RewardItemEndGameData {
    Weak<Sprite> Icon{};
    int Quantity = 0;
    RewardType Type{};
    int ItemID = 0;
    bool IsRewardBonusByExcessPoint = false;
};

/// Which chest step follows the standings.
enum class EndGameUiType { Nomarl, ChestProgress, PvPChestProgress };

/// All that the results screen shows. Its lists are shared with the `EndGameManager`.
struct EndGameUiData {
    /// That of the last race to have ended.
    static EndGameUiData& Current();

    List<AchivementData> AchivementDatas = List<AchivementData>::New();
    List<RaceStandingItemData> RaceStandingItemDatas = List<RaceStandingItemData>::New();
    List<RewardItemEndGameData> RewardItemEndGameDatas = List<RewardItemEndGameData>::New();
    List<int> ListPointStar = List<int>::New();  ///< The score that each star takes; null online.
    race::EndGameUiType EndGameUiType = race::EndGameUiType::Nomarl;
};

}  // namespace race
