#pragma once

#include "common/variables/variable_object.h"
#include "race/vehicle/player.h"

namespace race {

class RaceManager;

/// Copies the player's place, time and distance into shared variables.
class RaceObserver : public CarDependant {
public:
    DESCRIBED(RaceObserver);

    void Init(Weak<BaseCarController> player) override { _playerCar = player; }
    /// Writes the place counted from 0, where each frame writes it counted from 1.
    void RecordPlayerResult();

private:
    void EachFrame() override;

    Weak<RaceManager> _raceManager;
    Weak<FloatVariable> _clock;
    Weak<IntegerVariable> _playerRank;
    Weak<FloatVariable> _playerRaceTime;
    Weak<FloatVariable> _playerRaceDistance;
    Weak<BaseCarController> _playerCar;
};

}  // namespace race
