#pragma once

#include "engine/animation/tweens.h"
#include "engine/render/material.h"

// A shared material changes for all that use it; tween a renderer's own copy to change only that one.

namespace engine::Tweens {

/// A colour or vector of a material.
TweenProperty PropertyOf(Weak<Material> material, PropertyId id);

/// A number of a material.
Tween Property(Weak<Material> material, PropertyId id, float to, float seconds);
Tween Tint(Weak<Material> material, Color to, float seconds, PropertyId id = Properties::Tint);
Tween Fade(Weak<Material> material, float alpha, float seconds, PropertyId id = Properties::Tint);

}  // namespace engine::Tweens
