#pragma once

#include "engine/effects/particle_system.h"
#include "engine/tasks/task.h"
#include "ui/effects/shine_image_effect.h"
#include "ui/layer.h"

namespace ui {

/// The flourish of a rare item's picture: sparks, a glow that swells and fades, and the shine.
class ShineImageEffect : public ShineEffect {
public:
    DESCRIBED(ShineImageEffect);

    void PlayEpicEffect();
    void PlayLegendaryEffect() { LegendaryEffect(); }
    void PlayFlareEffect(Color color);
    Task<> GlowAndShine(Color color);
    Task<> LegendaryEffect();

private:
    Weak<ParticleSystem> _implosionParticle;
    Weak<ParticleSystem> _flareParticle;
    Color _legendaryShineColor = Colors::White;
    Color _legendaryFlareColor = Colors::White;
    Color _epicShineColor = Colors::White;
    Color _epicFlareColor = Colors::White;
    float _shineDuration = 0.5f;
    float _glowDuration = 0.5f;  ///< Each way.
    float _implosionDuration = 0.5f;
};

}  // namespace ui
