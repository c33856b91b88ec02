#pragma once

#include <string>

#include "engine/core/list.h"
#include "engine/tasks/task.h"
#include "race/session/preparation/game_play_preprocessing.h"

namespace race {

class DirectorData;
class VehicleBrainCollection;

struct DifficultySetting {
    DESCRIBED(DifficultySetting);

    int DifficultThresholds = 0;  ///< It applies when the player's power exceeds what the race asks by more than this.
    float DifficultyFactor = 0;
};

/// Works out a campaign race's difficulty from the player's power, and chooses the director's brains and profile.
class DirectorPreprocessing : public Component, public IProcess {
public:
    DESCRIBED(DirectorPreprocessing);

    struct LevelDifficultyBasedOnCar {
        DESCRIBED(LevelDifficultyBasedOnCar);

        int CarID = 0;
        List<DifficultySetting> Difficulties;
    };

    bool IsComplete() const override { return _isComplete; }

    float CurrentDifficultyFactor = 1;  ///< Settled on creation.

private:
    void WhenCreated() override { Prepare(); }

    Task<> Prepare();
    /// Gives the preset's index, or -1 when none applies.
    int ChooseDifficulty();
    Task<> LoadData(std::string brainSetKey, std::string profileKey, int difficulty);

    // Presets are ordered by rising threshold.
    List<LevelDifficultyBasedOnCar> _difficultyThresholdPresets;
    List<DifficultySetting> _defaultDifficultyThresholdPresets;
    Weak<DirectorData> _data;
    bool _isComplete = false;
};

}  // namespace race
