#include "race/items/item_tuning.h"

#include "engine/core/describe.h"
#include "engine/render/material.h"
#include "race/items/field/oil_slick.h"
#include "race/items/field/steal_nitro.h"
#include "race/items/weapons/bazooka.h"
#include "race/items/weapons/rocket_brain.h"

namespace race {

DESCRIBE(BlinkAttributesVS, FIELD(blinkEffect).Optional(), FIELD(material).Optional(), FIELD(timeDelay));
DESCRIBE(ShieldVisualAttributes, FIELD(ShieldEffect).Optional());
DESCRIBE(RocketVisualAttributes, FIELD(ExplosionVFX), FIELD(RocketBrainVFX));
DESCRIBE(BzkRocketVisualAttributes, FIELD(ExplosionVFX), FIELD(BzkRocketVFX));
DESCRIBE(OilAttributesVS, FIELD(OilPuddle));
DESCRIBE(SpikeVisualAttributes, FIELD(ExplosionVFX), FIELD(MaterialVFX));
DESCRIBE(ElectricStormAttributesVS, FIELD(elMaterialParent), FIELD(elMaterialRim), FIELD(enableRim), FIELD(haloColor),
         FIELD(electricSparkMat), FIELD(centerMagnetMat), FIELD(rayCount));
DESCRIBE(MagnetVisualAttributes, FIELD(magnerVisual), FIELD(magnerTargetVisual), FIELD(_magnetVFX));
DESCRIBE(StealNitroAttributesVS, FIELD(StealNitroEffect), FIELD(StealNitroLeak));

}  // namespace race
