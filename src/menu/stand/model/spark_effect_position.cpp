#include "menu/stand/model/spark_effect_position.h"

#include "engine/core/describe.h"
#include "engine/scene/transform.h"
#include "menu/stand/events.h"

namespace menu {

DESCRIBE(SparkEffectPosition, FIELD(accessoryType));

void SparkEffectPosition::WhenEnabled() {
    EventManager::OnSetupGarageSparkleEffect.Raise(accessoryType, GetTransform());
}

}  // namespace menu
