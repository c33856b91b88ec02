/*
 * Describes the settings that choose how bots are run, and the bands, hit limits and switches for
 * the three states of a race; it holds no logic.
 */
#include "race/bots/settings/bot_behaviour_profile.h"

#include "engine/core/describe.h"
#include "race/vehicle/attachments/attachment.h"

namespace race {

DESCRIBE_ENUM(BotBehaviourMethods, Natural, ChaosOrderBreakthrough);
DESCRIBE(BotStatsAndBehaviourMethods, FIELD(BotsBehaviourMethod));
DESCRIBE_ENUM(OrderdBehaviourState, FirstState, SecondState, FinalState);
// Default values stay in the class, and a new field needs an entry here to be described. `Pacer`
// alone is marked optional, since a profile without one is a valid choice.
DESCRIBE(BotBehaviourProfile, FIELD(ChaosState), FIELD(OrderState), FIELD(BreakthroughState),
         FIELD(ChaosLimitRocketInteract), FIELD(ChaosLimitMagnetInteract), FIELD(OrderLimitRocketInteract),
         FIELD(OrderLimitMagnetInteract), FIELD(BreakthroughLimitRocketInteract),
         FIELD(BreakthroughLimitMagnetInteract), FIELD(MaxGroupSize), FIELD(MaxDistanceBetweenMember),
         FIELD(AccelerationPercentageBuff), FIELD(BottomPositionsHaveAccelBuff), FIELD(OnlyGiveItemsToCarsBelowPlayer),
         FIELD(Pacer).Optional(), FIELD(AggressiveAgainstPlayer), FIELD(StateTriggerAggressivePlayer),
         FIELD(AggressiveAgainstTop2), FIELD(StateTriggerAggressiveTop2), FIELD(IgnorePlayerStateCHAOS),
         FIELD(IgnorePlayerStateORDER), FIELD(IgnorePlayerStateBREAKTHROUGH));

}  // namespace race
