#pragma once

#include "engine/animation/tweens.h"
#include "engine/audio/audio_source.h"

namespace engine::Tweens {

inline Tween Volume(Weak<AudioSource> source, float to, float seconds) {
    return To(TweenProperty::Of(source, &AudioSource::Volume, &AudioSource::SetVolume), to, seconds);
}

inline Tween Pitch(Weak<AudioSource> source, float to, float seconds) {
    return To(TweenProperty::Of(source, &AudioSource::Pitch, &AudioSource::SetPitch), to, seconds);
}

}  // namespace engine::Tweens
