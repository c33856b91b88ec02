#pragma once

#include "engine/audio/audio_clip.h"
#include "engine/scene/component.h"
#include "menu/layer.h"

namespace menu {

/// Sounds for an animation or a control to play.
class SoundElement : public Component {
public:
    DESCRIBED(SoundElement);

    void PlayOneShot(int i);
    void StopSound();

private:
    std::vector<Weak<AudioClip>> clip;
    bool isSpecial = false;  ///< As a jingle, before which the music falls silent.
};

}  // namespace menu
