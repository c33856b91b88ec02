#pragma once

#include "data/records/record.h"

namespace data {

struct CheckPoint;
struct CombatItemInfo;
struct EliminationRound;
struct RocketTimeBonus;

/// The rules of an elimination race.
struct EliminationRoundConfig {
    DESCRIBED(EliminationRoundConfig);

    int WinningPositions{};  ///< How many places count as a win.
    int CarsEliminatedPerRound{};
    int DefaultEliminateTimer{};  ///< Seconds of a round that has no entry.
    List<Shared<EliminationRound>> EliminationRounds{};
};

/// The length of one round of an elimination race.
struct EliminationRound {
    DESCRIBED(EliminationRound);

    int CarsLeftTrigger{};  ///< Cars still racing when the round starts.
    int EliminateTimer{};   ///< Seconds.
};

/// The rules of a check-point race.
struct CheckPointLapConfig {
    DESCRIBED(CheckPointLapConfig);

    bool SoloRace{};  ///< Run without bots.
    int NumberOfCheckPoints{};
    int DefaultTimer{};  ///< Seconds at the start, and the bonus of a check point that has no entry.
    List<Shared<CheckPoint>> CheckPoints{};
    int ClockItemBonusTime{};  ///< Seconds that a clock item adds.
};

/// The seconds that passing one check point adds.
struct CheckPoint {
    DESCRIBED(CheckPoint);

    int CheckPointIndex{};
    int CheckPointBonusTime{};
};

/// The rules of a rocket race.
struct RocketModeConfig {
    DESCRIBED(RocketModeConfig);

    int RocketHitRequired{};  ///< A car qualifies with more hits than this.
    List<Shared<data::RocketTimeBonus>> RocketTimeBonus{};
    List<Shared<CombatItemInfo>> CombatItemOverride{};  ///< Replace the usual settings of these items.
    int BotSpawnWhen3Star{};  ///< How many bots come at a time, once the race has given three stars.
};

/// The seconds that taking one item adds in a rocket race.
struct RocketTimeBonus {
    DESCRIBED(RocketTimeBonus);

    int ItemId{};
    int Bonus{};
};

}  // namespace data
