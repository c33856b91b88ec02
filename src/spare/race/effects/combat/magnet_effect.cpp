/*
 * Stretches two lines between the same two points each frame, and turns two models towards each
 * other.
 */
#include "spare/race/effects/combat/magnet_effect.h"

#include "common/math/math_kit.h"
#include "engine/core/describe.h"
#include "engine/math/rotation.h"

namespace race {

DESCRIBE(MagnetEffect, FIELD(_magnet), FIELD(_rock), FIELD(_magnetModel1), FIELD(_magnetModel2), FIELD(_magnetPoint1),
         FIELD(_magnetPoint2));

void MagnetEffect::EachFrame() {
    for (const auto& line : {_magnet, _rock}) line->Points = {_magnetPoint1->Position(), _magnetPoint2->Position()};
    // Dropping the height difference keeps the models upright when one stands higher. The second
    // gets the opposite direction, so they face each other.
    const Vector3 across = MathKit::WithY(_magnetModel2->Position() - _magnetModel1->Position(), 0);
    _magnetModel1->SetRotation(LookRotation(across));
    _magnetModel2->SetRotation(LookRotation(-across));
}

}  // namespace race
