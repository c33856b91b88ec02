#pragma once

#include "common/loops/game_loop.h"
#include "engine/audio/audio_source.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/renderer.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/transform.h"
#include "engine/tasks/routine.h"
#include "race/effects/base_car_effect.h"
#include "race/layer.h"
#include "race/vehicle/car_events.h"

namespace race {

/// The shield's pooled bubble, with its sound. It closes over the car, and once it has opened again it goes back to the
/// pool by itself.
class CarShieldEffect : public Component, public INode {
public:
    DESCRIBED(CarShieldEffect);

    /// Where it sits on the car's body.
    static constexpr Vector3 Centre{0, 0.5f, -0.3f};

    /// Takes a bubble from the pool and starts it on a car's body. An absent template gives nothing.
    static Weak<CarShieldEffect> Raise(Weak<SceneObject> bubble, Weak<Transform> body);

    void SetupScaleEffect(Vector3 scaleValue) { GetTransform()->SetLocalScale(scaleValue * _defaultScale); }
    void ActiveShield();
    void DeactiveShield();
    void Process(float dt) override;

    float SpeedChangValue = 4;  ///< Of the shader's `_Display`, a second.

private:
    void WhenCreated() override { _defaultScale = GetTransform()->LocalScale(); }
    void WhenEnabled() override { GameLoop::Add(this); }
    void WhenDisabled() override;

    Weak<MeshRenderer> _renderer;
    Weak<AudioSource> _audio;
    Vector3 _defaultScale;
    float _displayValue = 0;
    bool _isActived = false;
};

/// A flash and then a see-through shell, for as long as the invisibility item lasts.
class InvisibleShieldEffect : public BaseCarEffect {
public:
    DESCRIBED(InvisibleShieldEffect);

private:
    void WhenStarted() override;
    void Listen(CarEvents& car) override { On(car.OnPlayCarBecomeInvisible, &InvisibleShieldEffect::Show); }
    void Show(bool isInvisible);
    Routine Appear();
    Routine Disappear();
    Routine SetAlpha(Weak<Renderer> renderer, float duration, float startAlpha, float endAlpha);

    Weak<MeshRenderer> _invisibleShieldEffect;
    Weak<MeshRenderer> _invisibleShieldAppearEffect;
    float _glowDuration = 0.2f;
    float _appearDuration = 0.2f;
    float _disappearDuration = 0.2f;
    // Faintest, then strongest.
    Vector2 _glowAlpha{0, 1};
    Vector2 _appearAlpha{0, 1};
};

}  // namespace race
