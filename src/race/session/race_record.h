#pragma once

#include <optional>

#include "common/variables/variable_object.h"
#include "data/records/enums/progression_enums.h"
#include "engine/core/dictionary.h"
#include "engine/core/list.h"
#include "race/layer.h"

namespace race {

class BaseCarController;
class LeaderBoardController;

/// How one car's race ended or, while the car is on its way, how it stands. Times are seconds.
struct ParticipantAftermathStats {
    int FinalPosition = 0;  ///< From 1.
    float FinishTime = 0;   ///< Made up for a car that is still racing.
    float CurrentTime = 0;  ///< For how long it has raced.
    List<int> CheckPointIndexsPassed{};
    bool Eliminated = false;
    bool FinishedCurrentRace = false;  ///< Or has been knocked out.
    bool Qualified = false;
};

/// The one record of a race. It alone knows by what each mode orders the cars and what wins it; whoever shows, pays or
/// reports a place, a time or the verdict reads it here.
class RaceRecord : public Tracked {
public:
    using CarHandle = Weak<BaseCarController>;
    using Entries = Dictionary<CarHandle, ParticipantAftermathStats>;

    /// What the modes with a goal of their own count. The HUD shows the same variables.
    struct Counters {
        Weak<FloatVariable> Timer;
        Weak<IntegerVariable> Gates;
        Weak<IntegerVariable> GatesToPass;
        Weak<IntegerVariable> RocketHits;
    };

    RaceRecord(Weak<LeaderBoardController> order, Counters counters);

    /// Whether the first car stands behind the other.
    static bool IsBehind(const BaseCarController& car, const BaseCarController& other);
    static int RocketHitsToWin();

    /// Whether the car has won, as things stand. Where the player has a goal, the best of the others win together with
    /// them.
    bool IsQualified(CarHandle car) const;
    /// The cars on the leaderboard, best first.
    Entries AllCars() const;

private:
    /// Nothing in a mode that goes by the places.
    std::optional<bool> IsGoalReached(ModePlay mode) const;

    Weak<LeaderBoardController> _order;
    Counters _counters;
};

}  // namespace race
