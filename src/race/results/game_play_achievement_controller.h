#pragma once

#include "engine/scene/component.h"
#include "engine/tasks/task.h"
#include "race/results/result_records.h"

namespace race {

class BaseCarController;

/// Gives the cars their places when the race is over, and makes a `PersonalResult` of each.
class GamePlayAchievementController : public Component {
public:
    DESCRIBED(GamePlayAchievementController);

    using CarHandle = Weak<BaseCarController>;
    using FinalStats = Dictionary<CarHandle, ParticipantAftermathStats>;

    void Init(List<CarHandle> cars) { _cars = std::move(cars); }

    // Both wait a few frames first, and keep the order of the cars.
    /// The bots get made-up profiles.
    Task<List<Shared<PersonalResult>>> GetAllParticipantResults();
    Task<List<Shared<PersonalResult>>> GetAllParticipantResultsPvP();

private:
    /// In the leaderboard's order.
    static FinalStats GenerateParticipantsFinalStats();
    void AddAchievementPlace(const FinalStats& stats);
    void AwardPlaces(const List<CarHandle>& bestFirst);
    bool GetQualifiedByVehicle(CarHandle car) const;
    /// With what a local and an online result have in common.
    Shared<PersonalResult> BeginResult(CarHandle car) const;
    static void NotFoundPlayerExceptionHandler(List<Shared<PersonalResult>> results);

    List<CarHandle> _cars;
    Dictionary<CarHandle, int> _places;  ///< From 1.
};

}  // namespace race
