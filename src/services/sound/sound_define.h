#pragma once

#include "engine/audio/audio_clip.h"
#include "engine/core/list.h"
#include "engine/core/weak.h"
#include "services/layer.h"

namespace services {

/// When a `SoundUIElement` plays: `Effect` as it appears, `Hide` as it goes, and the first three on a tap.
enum class SoundType { None, Button, Toggle, MouseSystem, BackgroundMusic, Effect, Slider, Hide };
DESCRIBED_ENUM(SoundType);

/// A sound as a widget holds it.
struct SoundDefine {
    DESCRIBED(SoundDefine);

    SoundType soundType{};
    bool Loop{};
    Weak<AudioClip> Clip{};
    List<Weak<AudioClip>> ClipList{};  ///< A playlist of background music.
};

}  // namespace services
