#pragma once

#include "engine/effects/particle_system.h"
#include "engine/gui/graphics/graphic.h"
#include "engine/tasks/task.h"
#include "ui/layer.h"

namespace ui {

/// Lets a shine sweep across a picture. The graphic on its object should have the material "ui_shine", of which it gets
/// a copy.
class ShineEffect : public Component, public IMeshEffect {
public:
    DESCRIBED(ShineEffect);

    void Shine(float duration) { ShineTask(duration); }
    Task<> ShineTask(float duration);

    /// Tells the shader where in the picture each vertex lies, which an atlas's coordinates cannot.
    void ModifyMesh(GuiMesh& mesh) override;

protected:
    void WhenCreated() override;
    void WhenDestroyed() override { Destroy(_material); }
    Task<> Sweep(PropertyId property, float from, float to, float seconds);

    Weak<Material> _material;

private:
    Weak<Graphic> _renderer;
};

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
