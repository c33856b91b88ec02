#include "engine/audio/audio_source.h"
#include "engine/core/describe.h"
#include "race/layer.h"

namespace race {

/// Has the sound beside it come from its place, and start only when it is played.
class QuorSound3DConfig : public Component {
public:
    DESCRIBED(QuorSound3DConfig);

private:
    void WhenCreated() override { SetUp(); }
    void SetUp() {
        audio->SetSpatialBlend(1);
        audio->SetPlayOnEnable(false);
        audio->SetPriority(static_cast<int>(priority));
    }

    Weak<AudioSource> audio;
    float priority = 128;
};

DESCRIBE(QuorSound3DConfig, FIELD(audio), FIELD(priority));

}  // namespace race
