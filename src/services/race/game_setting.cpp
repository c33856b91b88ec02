/*
 * Lists the setting's fields by name; the matchmaker fields stay out, as SetSetting fills them.
 */
#include "services/race/game_setting.h"

#include "engine/core/describe.h"

namespace services {

DESCRIBE_ENUM(MultiplayerServer, None, US, DE, SG);
DESCRIBE(GameSetting, FIELD(Network), FIELD(Mode), FIELD(MapName), FIELD(Layout), FIELD(PlayerVehicleId),
         FIELD(LapCount), FIELD(BrainSet), FIELD(BotBehaviourProfile), FIELD(PriorityServer));

}  // namespace services
