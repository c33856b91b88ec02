#pragma once

#include "common/layer.h"
#include "engine/scene/component.h"

namespace common {

/// The marked points and parents of a car model.
enum class TransformLabel {
    NitroBackLightLeft,
    NitroBackLightRight,
    BoostEffectLeft,
    BoostEffectRight,
    JetEngineLeft,
    JetEngineRight,
    CollideLeft,
    CollideRight,
    QuickCollisionLeft,
    QuickCollisionRight,
    NitroEffectParent,
    BackLightTrailParent,
    JetEngineParent,
    ItemHolderParent,
    MineHolderPos,
    MineTransPos,
    StormHolderPos,
    OilHolderPos,
    ShockwaveHolderPos,
    ShockwaveLeftPos,
    ShockwaveRightPos,
    ItemIconStartPos,
    ItemIconEndPos,
    RocketHolderPos,
    RocketTargetLeft,
    RocketTargetMiddle,
    RocketTargetRight,
    BzkHolderPos,
    VacuumPos,
    MeteorPos,
    RadarPos,
    LeftEndCam,
    RightEndCam,
    MagnetPos,
    ObstacleCollider,
};
DESCRIBED_ENUM(TransformLabel);

/// Marks the place on a car model where an accessory fits or an effect goes.
class TransformMarker : public Component {
public:
    DESCRIBED(TransformMarker);

    TransformLabel Label{};
};

}  // namespace common
