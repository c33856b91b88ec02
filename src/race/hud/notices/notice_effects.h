#pragma once

#include <vector>

#include "engine/animation/tween.h"
#include "engine/effects/particle_system.h"
#include "engine/gui/canvas.h"
#include "engine/gui/graphics/image.h"
#include "engine/scene/component.h"
#include "race/layer.h"

namespace race {

enum class NotiEffectType { Flare, WhiteParticle, YellowParticle, FireWall, Transition };
DESCRIBED_ENUM(NotiEffectType);

/// A flourish around the kill banner.
class INotiCombatPlayerEffect {
public:
    /// Only the flare calls back.
    virtual void PlayEffect(Action<> onCompleted) = 0;
    virtual void StopEffect() = 0;

    NotiEffectType Type() const { return _type; }

protected:
    ~INotiCombatPlayerEffect() = default;

    NotiEffectType _type{};
};

/// Plays the flourishes that suit the length of a streak.
class PlayerCombatNoti_Effect : public Component {
public:
    DESCRIBED(PlayerCombatNoti_Effect);

    void PlayEffect(int attackCount);
    void PlayNotiEffect(NotiEffectType type) const;
    void StopNotiEffect(NotiEffectType type) const;

private:
    /// The first of that type, if there is one.
    Weak<INotiCombatPlayerEffect> EffectOf(NotiEffectType type) const;

    std::vector<Weak<INotiCombatPlayerEffect>> _effectSources;
};

/// Shows its sprites once, one after another, on an image that is off otherwise.
class SpriteSheetAnimation : public Component {
public:
    DESCRIBED(SpriteSheetAnimation);

    void PlayAnim();
    void StopAnim();

protected:
    float animationTime = 1;  ///< Seconds in which all pictures of the sheet are shown.

private:
    void WhenStarted() override { StopAnim(); }
    void EachFrame() override;

    std::vector<Weak<Sprite>> sprites;
    Weak<Image> spriteRenderer;

    int currentFrame = 0;
    float timer = 0;
    bool isPlaying = false;
};

class FlareEffect : public SpriteSheetAnimation, public INotiCombatPlayerEffect {
public:
    DESCRIBED(FlareEffect);

    void PlayEffect(Action<> onCompleted) override;
    void StopEffect() override { StopAnim(); }

private:
    void WhenDisabled() override { _tweener.Kill(); }

    Weak<CanvasGroup> _glowCVG;

    Tween _tweener;
};

class FireWallEffect : public Component, public INotiCombatPlayerEffect {
public:
    DESCRIBED(FireWallEffect);

    void PlayEffect(Action<> onCompleted) override;
    void StopEffect() override { _fireImage->SetAlpha(0); }

private:
    Weak<Image> _fireImage;
    Weak<CanvasGroup> _canvasGroup;
};

/// Streaks of random length and speed that sweep across to the left.
class TransitionEffect : public Component, public INotiCombatPlayerEffect {
public:
    DESCRIBED(TransitionEffect);

    void PlayEffect(Action<> onCompleted) override;
    /// The streaks end by themselves.
    void StopEffect() override {}

private:
    void WhenDisabled() override { _sequence.Kill(); }

    std::vector<Weak<Image>> _straightSections2;
    float _startXPos = 300;
    Vector2 _randomDuration{0.2f, 0.8f};

    Tween _sequence;
};

/// A burst of particles, of either colour.
class WhiteParticleEffect : public Component, public INotiCombatPlayerEffect {
public:
    DESCRIBED(WhiteParticleEffect);

    void PlayEffect(Action<>) override { _particle->Play(); }
    void StopEffect() override { _particle->Stop(); }

private:
    Weak<ParticleSystem> _particle;
};

/// Keeps its object at one place in the main camera's view, as the banner's particles need.
class InFrontOfCamera : public Component {
public:
    DESCRIBED(InFrontOfCamera);

private:
    void LateInFrame() override;

    Vector3 _offset;
};

}  // namespace race
