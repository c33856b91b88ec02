/*
 * Describes the sound types and the fields of a sound, of which only `Clip` is marked optional.
 */
#include "services/sound/sound_define.h"

#include "engine/core/describe.h"

namespace services {

DESCRIBE_ENUM(SoundType, None, Button, Toggle, MouseSystem, BackgroundMusic, Effect, Slider, Hide);
DESCRIBE(SoundDefine, FIELD(soundType), FIELD(Loop), FIELD(Clip).Optional(), FIELD(ClipList));

}  // namespace services
