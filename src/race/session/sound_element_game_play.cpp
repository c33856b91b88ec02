#include "engine/audio/audio_source.h"
#include "engine/core/describe.h"
#include "race/layer.h"

namespace race {

/// Plays a sound when an event of the scene calls for it.
class SoundElementGamePlay : public Component {
public:
    DESCRIBED(SoundElementGamePlay);

    void PlaySound() {
        if (audioSource) audioSource->Play();
    }

private:
    Weak<AudioSource> audioSource;
};

DESCRIBE(SoundElementGamePlay, FIELD(audioSource), METHOD(PlaySound));

}  // namespace race
