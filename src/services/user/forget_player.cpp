#include "services/user/forget_player.h"

#include <optional>
#include <string>
#include <vector>

#include "data/device/preference_keys.h"
#include "engine/platform/preferences.h"
#include "services/user/user_data.h"

namespace services::UserData {
namespace {

constexpr std::string_view Numbers[]{RamQualityValueKey,           PreferenceKeys::SkipCutScenes,
                                     PreferenceKeys::WifiDownload, PreferenceKeys::CellularDownload,
                                     PreferenceKeys::Microphone,   PreferenceKeys::Speaker,
                                     PreferenceKeys::RatingAsked};

}  // namespace

void ForgetPlayer() {
    std::vector<std::pair<std::string_view, int>> numbers;
    for (const auto key : Numbers)
        if (Preferences::HasKey(key)) numbers.emplace_back(key, Preferences::GetInt(key));
    std::vector<std::pair<std::string, std::string>> texts;
    for (const std::string& key :
         {std::string(PreferenceKeys::Language), std::string(PreferenceKeys::SettingsOwner), SettingPath()})
        if (Preferences::HasKey(key)) texts.emplace_back(key, Preferences::GetString(key));

    Preferences::DeleteAll();
    for (const auto& [key, number] : numbers) Preferences::SetInt(key, number);
    for (const auto& [key, text] : texts) Preferences::SetString(key, text);
}

}  // namespace services::UserData
