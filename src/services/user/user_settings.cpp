#include <algorithm>
#include <array>
#include <cmath>

#include "data/config/config_store.h"
#include "data/config/profile_queries.h"
#include "data/device/preference_keys.h"
#include "engine/content/terms.h"
#include "engine/core/describe.h"
#include "engine/core/global.h"
#include "engine/json/json_convert.h"
#include "engine/platform/preferences.h"
#include "engine/tasks/wait.h"
#include "services/user/language_fonts.h"
#include "services/user/user_data.h"

namespace services::UserData {
namespace {

constexpr std::string_view ACCOUNT_ID_DEFAULT = "idDeffault";
constexpr std::array ValidLanguageIndices{16, 17, 18};
constexpr float SmallestChange = 0.001f;

std::string WorkOutSettingPath() {
    try {
        const auto accountId = Current().GetAccountId();
        if (!accountId.IsNullOrEmpty()) Preferences::SetString(PreferenceKeys::SettingsOwner, accountId);
        return "account_" + Preferences::GetString(PreferenceKeys::SettingsOwner, ACCOUNT_ID_DEFAULT) + "_setting";
    } catch (...) {
        Log::Exception("Working out the key of the settings");
        return "account__Setting";
    }
}

struct StoredSettings {
    StoredSettings() {
        if (!Preferences::HasKey(Path)) return;
        Guarded("Reading the settings", [&] { Data = FromJson<Shared<SettingConfig>>(Preferences::GetString(Path)); });
    }

    std::string Path = WorkOutSettingPath();
    Shared<SettingConfig> Data;
};

/// Within a second, once for all that changes until then: a volume is dragged.
Task<> SaveSoon() {
    struct Plan {
        bool IsMade = false;
    };
    if (std::exchange(Global<Plan>().IsMade, true)) co_return;

    co_await WaitRealSeconds(1);
    Global<Plan>().IsMade = false;
    Preferences::Save();
}

template <class T>
bool Change(T SettingConfig::* member, T value) {
    auto& stored = (*SettingData()).*member;
    if constexpr (std::is_floating_point_v<T>) {
        if (std::abs(stored - value) < SmallestChange) return false;
    }
    if (stored == value) return false;

    stored = value;
    SaveSettingToBytes();
    return true;
}

}  // namespace

Shared<SettingConfig> SettingData() {
    auto& settings = Global<StoredSettings>().Data;
    if (!settings) settings = New<SettingConfig>(*ConfigData::GetDefaultSettingConfig());
    return settings;
}

bool HasSettingData() {
    return Global<StoredSettings>().Data || ConfigData::GetConfigData();
}

const std::string& SettingPath() {
    return Global<StoredSettings>().Path;
}

void SaveSettingToBytes() {
    const auto settings = SettingData();
    const Json stored = Json::Members{
        {"Quality", static_cast<int>(settings->Quality)},
        {"Sensitivity", settings->Sensitivity},
        {"SoundFx", settings->SoundFx},
        {"Sound", settings->Sound},
        {"VoiceChatVolume", settings->VoiceChatVolume},
        {"ButtonLayout", static_cast<int>(settings->ButtonLayout)},
        {"LanguageIndex", settings->LanguageIndex},
        {"CameraMode", settings->CameraMode},
    };
    Preferences::SetString(SettingPath(), stored.ToString());
    SaveSoon();
}

void SetQuality(SettingQuality quality) {
    if (Change(&SettingConfig::Quality, quality)) Preferences::SetInt(RamQualityValueKey, static_cast<int>(quality));
}

void SetButtonLayout(SettingButtonLayout buttonLayout) {
    Change(&SettingConfig::ButtonLayout, buttonLayout);
}

void SetLanguageIndex(int languageIndex) {
    if (Change(&SettingConfig::LanguageIndex, languageIndex))
        Terms::SetLanguage(ConfigData::GetLanguageDescription(languageIndex));
}

void SetCameraMode(int index) {
    Change(&SettingConfig::CameraMode, index);
}

void SetSensitivity(float sensitivity) {
    Change(&SettingConfig::Sensitivity, sensitivity);
}

void SetSoundFx(float volume) {
    Change(&SettingConfig::SoundFx, volume);
}

void SetSound(float volume) {
    Change(&SettingConfig::Sound, volume);
}

void SetVoiceChatVolume(float volume) {
    Change(&SettingConfig::VoiceChatVolume, volume);
}

bool SkipCutScene() {
    return Preferences::GetInt(PreferenceKeys::SkipCutScenes, 0) == 1;
}

void SetSkipCutScene(bool skips) {
    Preferences::SetInt(PreferenceKeys::SkipCutScenes, skips ? 1 : 0);
    SaveSoon();
}

bool IsDefaultSetting() {
    const auto compared = [](const Shared<SettingConfig>& settings) {
        return std::tuple(settings->ButtonLayout, settings->SoundFx, settings->Sound, settings->VoiceChatVolume,
                          settings->Sensitivity);
    };
    return compared(SettingData()) == compared(ConfigData::GetDefaultSettingConfig());
}

int GetSettingQuality() {
    switch (SettingData()->Quality) {
        case SettingQuality::Low: return 1;
        case SettingQuality::Medium: return 2;
        default: return 4;
    }
}

bool IsLanguageLoadInBundle() {
    return HasSettingData() && IsLanguageLoadInBundle(SettingData()->LanguageIndex);
}

bool IsLanguageLoadInBundle(int languageIndex) {
    return std::ranges::count(ValidLanguageIndices, languageIndex) > 0;
}

}  // namespace services::UserData
