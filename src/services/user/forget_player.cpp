#include "services/user/forget_player.h"

#include <algorithm>

#include "data/device/preference_keys.h"
#include "engine/platform/preferences.h"
#include "services/user/user_data.h"

namespace services::UserData {
namespace {

constexpr std::string_view KeysOfDevice[]{RamQualityValueKey,
                                          PreferenceKeys::Language,
                                          PreferenceKeys::SettingsOwner,
                                          PreferenceKeys::SkipCutScenes,
                                          PreferenceKeys::WifiDownload,
                                          PreferenceKeys::CellularDownload,
                                          PreferenceKeys::Microphone,
                                          PreferenceKeys::Speaker,
                                          PreferenceKeys::RatingAsked};

}  // namespace

void ForgetPlayer() {
    const auto& settings = SettingPath();
    Preferences::DeleteAll([&](std::string_view key) {
        return std::ranges::count(KeysOfDevice, key) > 0 || key == settings ||
               key.starts_with(PreferenceKeys::ReadChats);
    });
}

}  // namespace services::UserData
