#pragma once

#include "engine/scene/component.h"
#include "engine/tasks/task.h"
#include "race/results/result_records.h"

namespace race {

class BaseCarController;

/// Makes a `PersonalResult` of each car when the race is over.
class GamePlayAchievementController : public Component {
public:
    DESCRIBED(GamePlayAchievementController);

    using CarHandle = Weak<BaseCarController>;

    void Init(List<CarHandle> cars) { _cars = std::move(cars); }

    // Both wait for the end of the frame, by when the finish has reached every car's tracker, and keep the order of the
    // cars.
    /// The bots get made-up profiles.
    Task<List<Shared<PersonalResult>>> GetAllParticipantResults();
    Task<List<Shared<PersonalResult>>> GetAllParticipantResultsPvP();

private:
    /// Also adds the achievements for the places.
    static RaceRecord::Entries GenerateParticipantsFinalStats();
    /// With what a local and an online result have in common.
    static Shared<PersonalResult> BeginResult(CarHandle car, const ParticipantAftermathStats& stats);
    static void NotFoundPlayerExceptionHandler(List<Shared<PersonalResult>> results);

    List<CarHandle> _cars;
};

}  // namespace race
