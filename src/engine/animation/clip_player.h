#pragma once

#include "engine/animation/pose_mixer.h"
#include "engine/scene/component.h"

namespace engine {

/// What an `Animator` and a `ClipPlayer` share: while enabled, they pose their object between the frame callbacks and
/// the late ones.
class Animating : public Component {
public:
    DESCRIBED(Animating);

    /// At 0 it still poses, wherever it is put.
    float Speed() const { return _speed; }
    void SetSpeed(float speed) { _speed = speed; }
    void SetUnscaled(bool isUnscaled) { _unscaled = isUnscaled; }

protected:
    void WhenEnabled() override;
    virtual void Advance(float seconds) = 0;

    PoseMixer _pose;

private:
    class System;

    float _speed = 1;
    bool _unscaled = false;
    bool _isListed = false;
};

/// Plays one clip at a time. When that ends or is stopped, the values stay where they are.
class ClipPlayer : public Animating {
public:
    DESCRIBED(ClipPlayer);

    /// From the start.
    void Play();
    void PlayClip(Weak<AnimationClip> clip);
    void Stop() { _isPlaying = false; }
    bool IsPlaying() const { return _isPlaying; }
    Weak<AnimationClip> Clip() const { return _clip; }

private:
    void WhenEnabled() override;
    void WhenDisabled() override { Stop(); }
    void Advance(float seconds) override;

    Weak<AnimationClip> _clip;
    bool _playOnEnable = true;
    bool _isPlaying = false;
    double _position = 0;
};

}  // namespace engine
