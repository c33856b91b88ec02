/*
 * Maps the player's settings to wire fields 1 to 8, in the order of their declaration.
 */
#include "data/records/player/setting_config.h"

#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(SettingConfig, WIRE(1, Quality), WIRE(2, Sensitivity), WIRE(3, SoundFx), WIRE(4, Sound), WIRE(5, ButtonLayout),
         WIRE(6, LanguageIndex), WIRE(7, CameraMode), WIRE(8, VoiceChatVolume));

}  // namespace data
