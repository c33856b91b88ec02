#pragma once

#include "engine/core/described.h"
#include "engine/core/list.h"
#include "engine/core/weak.h"
#include "engine/math/vector.h"
#include "race/layer.h"

namespace race {

class BaseCarController;

using CarList = List<Weak<BaseCarController>>;

/// The phase of a race: all against all, small groups that fight among themselves, or a chase of two cars.
enum class RaceBehaviourState { CHAOS, ORDER, BREAKTHROUGH, NONE };
DESCRIBED_ENUM(RaceBehaviourState);

enum class BotGroupStatus { Solo, Grouped };

namespace UtilityAICarSharedAttributes {

// The scale on which actions bid.
constexpr float UTMOST_URGENT_PRIORITY = 100;
constexpr float URGENT_PRIORITY = 50;
constexpr float HIGH_PRIORITY = 30;
constexpr float MID_PRIORITY = 20;
constexpr float LOW_PRIORITY = 10;

/// Sorts in place, leader first, without allocating.
void ReloadCompetitorsRanking(CarList& cars);
/// Metres between two cars' distances on the path.
float PathGap(const BaseCarController& a, const BaseCarController& b);
/// The two ends of the range are included.
float RandomIn(Vector2 range);

}  // namespace UtilityAICarSharedAttributes

/// The phases as bands of the player's progress in percent. A shared end belongs to the band that is listed first.
struct BotBehaviourStates {
    DESCRIBED(BotBehaviourStates);

    /// Outside all bands the state stays.
    void UpdateState(int pathPercents);
    void UpdateState(RaceBehaviourState state) { CurrentBehaviourState = state; }
    /// Updates the state, and says whether it has changed.
    bool CheckUpdateState(int pathPercents);

    RaceBehaviourState CurrentBehaviourState = RaceBehaviourState::CHAOS;
    Vector2 ChaosState{0, 30};
    Vector2 OrderState{30, 70};
    Vector2 BreakthroughState{70, 100};
};

/// Cars that are close together and fight among themselves.
struct AIGroup {
    bool LeaderStillInCharge() const { return Members.Contains(Leader); }
    bool HasRoom() const { return Members.Count() < GroupSize; }
    /// Removes and returns every member that is too far from any other, so both cars of such a pair.
    CarList ValidateMembers();

    Weak<BaseCarController> Leader;
    CarList Members;  ///< Also the target list of the group's bots.
    int GroupSize = 3;
    float DistanceBetweenMember = 35;
};

}  // namespace race
