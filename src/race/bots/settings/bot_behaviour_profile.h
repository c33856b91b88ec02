#pragma once

#include "engine/core/asset.h"
#include "engine/math/vector.h"
#include "race/layer.h"

namespace race {

class Attachment;

enum class BotBehaviourMethods { Natural, ChaosOrderBreakthrough };
DESCRIBED_ENUM(BotBehaviourMethods);

/// Chooses how the brains and the director treat the bots.
class BotStatsAndBehaviourMethods : public Asset {
public:
    DESCRIBED(BotStatsAndBehaviourMethods);

    BotBehaviourMethods BotsBehaviourMethod = BotBehaviourMethods::ChaosOrderBreakthrough;
};

/// The first, second and last of the states that a race passes through.
enum class OrderdBehaviourState { FirstState, SecondState, FinalState };
DESCRIBED_ENUM(OrderdBehaviourState);

/// The bands, limits and switches that the director follows.
class BotBehaviourProfile : public Asset {
public:
    DESCRIBED(BotBehaviourProfile);

    // Bands of the player's progress, in percent.
    Vector2 ChaosState{0, 30};
    Vector2 OrderState{30, 70};
    Vector2 BreakthroughState{70, 100};

    // Hits on the player that each state allows.
    int ChaosLimitRocketInteract = 5;
    int ChaosLimitMagnetInteract = 5;
    int OrderLimitRocketInteract = 5;
    int OrderLimitMagnetInteract = 5;
    int BreakthroughLimitRocketInteract = 5;
    int BreakthroughLimitMagnetInteract = 5;

    int MaxGroupSize = 3;
    float MaxDistanceBetweenMember = 35;  ///< Metres along the path.
    int AccelerationPercentageBuff = 10;
    int BottomPositionsHaveAccelBuff = 2;
    bool OnlyGiveItemsToCarsBelowPlayer = true;  ///< Otherwise to all but the first two.

    /// Goes on each bot of an offline race while the player drives. Absent: they race by their own stats.
    Weak<Attachment> Pacer;

    bool AggressiveAgainstPlayer = false;
    OrderdBehaviourState StateTriggerAggressivePlayer = OrderdBehaviourState::FinalState;
    bool AggressiveAgainstTop2 = false;
    OrderdBehaviourState StateTriggerAggressiveTop2 = OrderdBehaviourState::FinalState;
    bool IgnorePlayerStateCHAOS = false;
    bool IgnorePlayerStateORDER = false;
    bool IgnorePlayerStateBREAKTHROUGH = false;
};

}  // namespace race
