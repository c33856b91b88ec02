/*
 * Describes the manager's one field, the table of combat item icons.
 */
#include "ui/icons/game_config_manager.h"

#include "engine/core/describe.h"

namespace ui {

DESCRIBE(GameConfigManager, FIELD(combatItemIconSO));

}  // namespace ui
