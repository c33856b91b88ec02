#pragma once

#include "data/records/enums/app_enums.h"
#include "data/records/record.h"

namespace data {

/// The player's settings.
struct SettingConfig {
    DESCRIBED(SettingConfig);

    SettingQuality Quality{};
    float Sensitivity{};  ///< Of steering.
    float SoundFx{};      ///< Volume of the effects.
    float Sound{};        ///< Volume of the music.
    SettingButtonLayout ButtonLayout{};
    int LanguageIndex{};  ///< Into the supported languages.
    int CameraMode{};
    float VoiceChatVolume{};
};

}  // namespace data
