#pragma once

#include <vector>

#include "engine/effects/particle_system.h"
#include "engine/render/renderer.h"
#include "engine/render/shader_property.h"
#include "engine/scene/component.h"
#include "engine/scene/transform.h"
#include "engine/tasks/routine.h"
#include "race/effects/base_car_effect.h"
#include "race/layer.h"
#include "race/vehicle/car_events.h"

namespace race {

class MeteorSkill;

/// The meteor's dome, aura and glow. They fade in when its object is switched on, and out as the skill nears its end.
class MeteorEffect : public Component {
public:
    DESCRIBED(MeteorEffect);

    /// A value of a renderer's shader.
    struct MatFloat {
        DESCRIBED(MatFloat);

        void SetValueAtRatio(PropertyId id, float ratio) const { Renderer->Overrides().SetFloat(id, MaxValue * ratio); }

        Weak<engine::Renderer> Renderer;
        float MaxValue = 1;
    };

    void FadeIn() { Fade(0, 1, _fadeInDuration); }
    void FadeOut() { Fade(1, 0, _fadeOutDuration); }

private:
    void WhenCreated() override;
    void WhenEnabled() override { FadeIn(); }
    void Fade(float from, float to, float seconds);

    Weak<MeteorSkill> _meteorSkill;
    MatFloat Dome, FrontAura;  ///< Their `_Dissolve`.
    MatFloat Glow;             ///< Its `_Alpha`.
    float _fadeInDuration = 0.3f;
    float _fadeOutDuration = 0.5f;
};

/// The parts that a car unfolds while it flies.
class FictionEffect : public BaseCarEffect {
public:
    DESCRIBED(FictionEffect);

    void SetEffect(bool isActive);
    void SetEffectActive(bool isActive);

private:
    void WhenCreated() override;
    void Listen(CarEvents& car) override;
    void PlayWheelParticles();
    Routine SetWheelAction(bool isAction);
    void Unfold(float share);

    std::vector<Weak<ParticleSystem>> _particles;
    std::vector<Weak<Renderer>> _meshRenderers;
    std::vector<Weak<Renderer>> _fictionLineRenderers;  ///< Their `_Slider` draws them out.
    std::vector<Weak<ParticleSystem>> _wheelParticles;  ///< Played at the end of the rev.
    std::vector<Weak<Transform>> _wheelRoots;
    float _angleRotation = 25;
    float _timer = 0.5f;
    float _unfolded = 0;
};

}  // namespace race
