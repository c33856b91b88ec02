#pragma once

#include "engine/math/color.h"
#include "engine/scene/component.h"
#include "race/basics/ability.h"

namespace engine {
class Material;
}  // namespace engine

namespace race {

class BzkRocket;
class OilPuddle;
class RocketBrain;
class StealNitroController;

// What an item's visual writes to the blackboard of the car that holds it: the numbers of its level, which come from
// the design configuration, and its looks, which come from the visual's template. Times are seconds.

struct ItemAttributes {
    int Usage = 0;
    float Cooldown = 0;
};

/// Of an item that brakes the car it hits.
struct HitAttributes : ItemAttributes {
    float SlowSpeedPercent = 0;
    float TimeSpeedChange = 0;  ///< How long the hit lasts.
};

struct BlinkAttributes : ItemAttributes {
    float BlinkDistance = 0;
};

struct ShieldAttributes : ItemAttributes {
    float TimeActive = 0;
};

struct RocketAttributes : HitAttributes {
    float RocketSpeed = 1;  ///< A factor.
};

struct BazookaAttributes : HitAttributes {
    float RadiusActive = 0;  ///< The shell's range.
    float MoveSpeed = 0;     ///< A bonus in percent.
};

struct ShockwaveAttributes : HitAttributes {
    float RadiusActive = 0;
    int Level = 0;
};

// The radius of these three is a factor of the template's size.
struct OilAttributes : HitAttributes {
    float RadiusActive = 0;
    float TimeActive = 0;
};

struct SpikeAttributes : HitAttributes {
    float RadiusActive = 0;
};

struct ElectricStormAttributes : HitAttributes {
    float RadiusActive = 0;
    float TimeActive = 0;
    int level = 0;
};

struct MagnetAttributes : ItemAttributes {
    float TimeImpact = 0;
    float IncreaseSpeed = 0;  ///< Percent, as is the next.
    float DecreaseSpeed = 0;
};

struct VacuumAttributes : ItemAttributes {
    float TimeActive = 0;
    float RadiusActive = 0;  ///< The diagonal of the suction box.
    Weak<Transform> SuckingPoint;
    int Level = 0;
};

struct RadarAbilityAttributes : ItemAttributes {
    float TimeImpact = 0;
    int TargetAmount = 0;
};

struct StealNitroAttributes : ItemAttributes {
    float NitroAmountAdd = 0;
    float NitroAmountSteal = 0;
    float TimeActive = 0;
    float RadiusActive = 0;
};

struct BlinkAttributesVS {
    DESCRIBED(BlinkAttributesVS);

    Weak<SceneObject> blinkEffect;
    Weak<Material> material;
    float timeDelay = 0.3f;  ///< The wait before the jump, and again after it.
};

struct ShieldVisualAttributes {
    DESCRIBED(ShieldVisualAttributes);

    Weak<SceneObject> ShieldEffect;
};

struct RocketVisualAttributes {
    DESCRIBED(RocketVisualAttributes);

    Weak<SceneObject> ExplosionVFX;
    Weak<RocketBrain> RocketBrainVFX;
};

struct BzkRocketVisualAttributes {
    DESCRIBED(BzkRocketVisualAttributes);

    Weak<SceneObject> ExplosionVFX;
    Weak<BzkRocket> BzkRocketVFX;
};

struct OilAttributesVS {
    DESCRIBED(OilAttributesVS);

    Weak<race::OilPuddle> OilPuddle;
};

struct SpikeVisualAttributes {
    DESCRIBED(SpikeVisualAttributes);

    Weak<SceneObject> ExplosionVFX;
    Weak<Material> MaterialVFX;
};

struct ElectricStormAttributesVS {
    DESCRIBED(ElectricStormAttributesVS);

    Weak<Material> elMaterialParent;
    Weak<Material> elMaterialRim;
    bool enableRim = false;
    Color haloColor = Colors::White;
    Weak<Material> electricSparkMat;
    Weak<Material> centerMagnetMat;
    int rayCount = 0;  ///< The sparks of all its systems together.
};

struct MagnetVisualAttributes {
    DESCRIBED(MagnetVisualAttributes);

    Weak<SceneObject> magnerVisual;        ///< On the user.
    Weak<SceneObject> magnerTargetVisual;  ///< On the car that it holds.
    Weak<Material> _magnetVFX;             ///< Of the line between them.
};

struct StealNitroAttributesVS {
    DESCRIBED(StealNitroAttributesVS);

    Weak<StealNitroController> StealNitroEffect;
    Weak<SceneObject> StealNitroLeak;
};

}  // namespace race
