/*
 * Builds tweens that read and write a material's property as a vector, whether it stands for a
 * colour, a vector or a number.
 */
#include "engine/animation/material_tweens.h"

namespace engine {

TweenProperty Tweens::PropertyOf(Weak<Material> material, PropertyId id) {
    return TweenProperty::Of(
        material, [id](Material& each) { return each.GetVector(id); },
        [id](Material& each, Vector4 value) { each.SetVector(id, value); });
}

// A number is driven as the X of the vector.
Tween Tweens::Property(Weak<Material> material, PropertyId id, float to, float seconds) {
    return To(PropertyOf(material, id).Only(Along::X), to, seconds);
}

Tween Tweens::Tint(Weak<Material> material, Color to, float seconds, PropertyId id) {
    return To(PropertyOf(material, id), to, seconds);
}

// Narrowed to the alpha, whereas `Tint` drives the whole colour.
Tween Tweens::Fade(Weak<Material> material, float alpha, float seconds, PropertyId id) {
    return To(PropertyOf(material, id).Alpha(), alpha, seconds);
}

}  // namespace engine
