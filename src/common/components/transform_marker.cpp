#include "common/components/transform_marker.h"

#include "engine/core/describe.h"

namespace common {

DESCRIBE_ENUM(TransformLabel, NitroBackLightLeft, NitroBackLightRight, BoostEffectLeft, BoostEffectRight, JetEngineLeft,
              JetEngineRight, CollideLeft, CollideRight, QuickCollisionLeft, QuickCollisionRight, NitroEffectParent,
              BackLightTrailParent, JetEngineParent, ItemHolderParent, MineHolderPos, MineTransPos, StormHolderPos,
              OilHolderPos, ShockwaveHolderPos, ShockwaveLeftPos, ShockwaveRightPos, ItemIconStartPos, ItemIconEndPos,
              RocketHolderPos, RocketTargetLeft, RocketTargetMiddle, RocketTargetRight, BzkHolderPos, VacuumPos,
              MeteorPos, RadarPos, LeftEndCam, RightEndCam, MagnetPos, ObstacleCollider);
DESCRIBE(TransformMarker, FIELD(Label));

}  // namespace common
