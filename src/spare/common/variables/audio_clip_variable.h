#pragma once

#include "common/variables/variable_object.h"
#include "engine/audio/audio_clip.h"
#include "engine/core/list.h"

namespace common {

/// Each reading gives one of its clips at random, or the stored clip when it has none.
class AudioClipVariable : public VariableObject<Weak<AudioClip>> {
public:
    DESCRIBED(AudioClipVariable);

    Weak<AudioClip> Value() const override;

private:
    List<Weak<AudioClip>> _audioClips;
};

}  // namespace common
