#pragma once

#include "common/components/game_layers.h"
#include "common/loops/game_loop.h"
#include "engine/audio/audio_source.h"
#include "race/layer.h"

namespace race {

class BaseCarController;

/// The sound of a racing car against a wall: a knock, then scraping for as long as they touch. It goes on the body's
/// object, which hears of the contacts.
class HitBoundaryAudioController : public Component, public INode {
public:
    DESCRIBED(HitBoundaryAudioController);

    void Process(float dt) override;

private:
    void WhenEnabled() override;
    void WhenDisabled() override { GameLoop::Remove(this); }
    void WhenCollisionEntered(const Collision& collision) override { NoteContact(collision, true); }
    void WhileColliding(const Collision& collision) override { NoteContact(collision, true); }
    void WhenCollisionExited(const Collision& collision) override { NoteContact(collision, false); }
    void NoteContact(const Collision& collision, bool isTouching);

    Weak<BaseCarController> _controller;
    Weak<AudioSource> _hitAudioSource;
    Weak<AudioClip> _audio1;
    Weak<AudioClip> _audio2;
    Weak<AudioClip> _audioLoop;
    int wallLayer = GameLayers::Wall;
    bool _isHittingBoundary = false;
    bool _isPlayingLoopAudio = false;
};

}  // namespace race
