#include "spare/common/variables/audio_clip_variable.h"

#include "engine/core/describe.h"
#include "engine/math/random.h"

namespace common {

DESCRIBE(AudioClipVariable, FIELD(DeveloperDescription), FIELD(_value).Optional(), FIELD(_audioClips));

Weak<AudioClip> AudioClipVariable::Value() const {
    return _audioClips.IsEmpty() ? _value : _audioClips[Random::Range(0, _audioClips.Count())];
}

}  // namespace common
