#include "spare/race/hud/elements/enemy_skill_ui.h"

#include "engine/core/describe.h"

namespace race {

DESCRIBE(EnemySkillUI, FIELD(_skillPanel), METHOD(HandleOnClick));

}  // namespace race
