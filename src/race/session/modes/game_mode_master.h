#pragma once

#include "common/variables/variable_object.h"
#include "data/records/enums/progression_enums.h"
#include "engine/scene/component.h"
#include "race/layer.h"

namespace data {
struct EliminationRoundConfig;
struct RaceLevel;
}  // namespace data

namespace race {

class Attachment;
class RaceManager;

/// Runs the game mode's timer and rounds, in shared variables that the HUD shows, and ends the race by its rule.
class GameModeMaster : public Component {
public:
    DESCRIBED(GameModeMaster);

    bool IsInLastRound() const { return _currentRound->Value() == _numberOfRounds->Value(); }
    bool EliminationModeEnded() const { return _currentRound->Value() > _numberOfRounds->Value(); }
    /// Whether the mode's rule has ended the player's race.
    bool HasEnded() const { return raceEnded; }
    // In seconds.
    int GetStartRoundTimerForEliminationMode() const;
    int GetRoundTimerForEliminationMode(int numberOfCarLeft) const;

    void StopAllCars();
    /// One round's worth, but never a car in a winning place.
    void EliminatedLastPlayers();
    void ForceStopPlayer();

    int CurrentCheckPointIndex = 0;

private:
    void WhenCreated() override;
    void EachFrame() override;

    void SetUpGameMode(const RaceLevel& level);
    void SetUpElimination(const RaceLevel& level);
    void SetUpCheckPoint(const RaceLevel& level);
    void OnRaceStart() { _hasStarted = true; }

    void CountDown();
    void TickElimination();
    void EndRound();
    void EliminatePlayer();
    void TickCheckPoint();
    void OnPlayerPassesCheckpoint();
    void OnPlayergetTimeBonusItem();

    Weak<RaceManager> raceManager;
    Weak<FloatVariable> _timer;
    Weak<FloatVariable> _clock;
    Weak<IntegerVariable> _carAliveLeft;
    Weak<IntegerVariable> _currentRound;  ///< Or the number of time gates that have been passed.
    Weak<IntegerVariable> _numberOfRounds;
    Weak<IntegerVariable> _winningPositions;
    Weak<Attachment> stopCarAttackments;  ///< Stops a car for good.

    ModePlay _cachedModePlay = ModePlay::Standard;
    Shared<EliminationRoundConfig> eliminationRoundConfig;
    bool _hasStarted = false;
    bool raceEnded = false;
};

}  // namespace race
