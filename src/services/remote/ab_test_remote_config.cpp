/*
 * Moves one set of A/B values between memory, the device's preferences and the log. The integers
 * travel through a shared table of keys and members, while the two JSON texts have setters that
 * keep the text and also refresh the parsed record in the global remote values. Saving and loading
 * the preferences treats the texts only as texts, so a load does not touch the parsed records.
 */
#include "services/remote/ab_test_remote_config.h"

#include "engine/core/log.h"
#include "engine/json/json_convert.h"
#include "engine/platform/preferences.h"
#include "engine/text/format.h"
#include "services/remote/remote_config.h"

namespace services {
namespace {

// Saving and loading both walk this table, so a row added here is enough to make another integer
// persist. An integer member without a row is neither written nor read back by that pair.
constexpr std::pair<std::string_view, int ABTestRemoteConfig::*> CopiedIntegers[] = {
    {RemoteKey::CameraMode, &ABTestRemoteConfig::PlayerCameraMode},
    {RemoteKey::RenderScale, &ABTestRemoteConfig::RenderScaleOnOff},
    {RemoteKey::RamQuality, &ABTestRemoteConfig::RamQuality},
    {RemoteKey::NonLinearOff, &ABTestRemoteConfig::NonLinearCampaignOff},
    {RemoteKey::DimOff, &ABTestRemoteConfig::Lv2DimOff},
    {RemoteKey::AutoBreak, &ABTestRemoteConfig::AutoBreak},
    {RemoteKey::EndGameChestProgress, &ABTestRemoteConfig::EndGameChestProgress},
    {RemoteKey::EnergyRecoverTime, &ABTestRemoteConfig::EnergyRecoverTime},
    {RemoteKey::GameStartType, &ABTestRemoteConfig::GameStartType},
};

}  // namespace

void ABTestRemoteConfig::SetDefaultValue() {
    *this = {.RamTier = SettingQuality::High};
    // The assignment has reset the text but not the parsed record, so the setter parses it again.
    // It takes its argument by value, so passing the member itself hands over a copy.
    SetMainmenuFpsPreset(MainMenuFpsPreset);
}

void ABTestRemoteConfig::SetMainmenuFpsPreset(std::string fpsPresetJson) {
    MainMenuFpsPreset = std::move(fpsPresetJson);
    auto& preset = FirebaseManager::Remote().DeviceMainmenuFpsPreset;
    try {
        preset = FromJson<FirebaseManager::MainmenuFpsSetting>(MainMenuFpsPreset);
    } catch (const Error&) {
        preset = {};
        Log::Info("Can't get mainmenu fps remote config!");
    }
}

void ABTestRemoteConfig::SetRevMinigameSet(std::string revValuesJson) {
    RevMinigameValueSets = std::move(revValuesJson);
    try {
        // The record is assigned only after the parse has returned, so a throw leaves the old one
        // in place, although the text member already holds the new text.
        FirebaseManager::Remote().RevMinigameRemoteValues =
            FromJson<FirebaseManager::RevMinigameValues>(RevMinigameValueSets);
    } catch (const Error&) {
        Log::Info("Some thing wrong with revminigame values set json, check the remote config!");
    }
}

void ABTestRemoteConfig::SaveValuesToPlayerPref() const {
    for (const auto& [key, member] : CopiedIntegers) Preferences::SetInt(key, this->*member);
    Preferences::SetString(RemoteKey::MainmenuFpsPreset, MainMenuFpsPreset);
    Preferences::SetString(RemoteKey::RevMinigameValueSets, RevMinigameValueSets);
}

void ABTestRemoteConfig::LoadValuesFromPlayerPref() {
    const ABTestRemoteConfig defaults;
    // A key that was never stored falls back to the member's own initializer, for example 1 for
    // RenderScaleOnOff and 2 for RamQuality.
    for (const auto& [key, member] : CopiedIntegers) this->*member = Preferences::GetInt(key, defaults.*member);
    MainMenuFpsPreset = Preferences::GetString(RemoteKey::MainmenuFpsPreset, DefaultFpsPreset);
    RevMinigameValueSets = LoadRevMinigameValuesFromPlayerPref();
}

void ABTestRemoteConfig::SaveEnergyRecoverTimeToPlayerPref(int time) {
    Preferences::SetInt(RemoteKey::EnergyRecoverTime, time);
}

int ABTestRemoteConfig::LoadEnergyRecoverTimeFromPlayerPref() {
    return Preferences::GetInt(RemoteKey::EnergyRecoverTime);
}

std::string ABTestRemoteConfig::LoadRevMinigameValuesFromPlayerPref() {
    return Preferences::GetString(RemoteKey::RevMinigameValueSets, DefaultRevMinigameSet);
}

void ABTestRemoteConfig::LogConfigRemoteData() const {
    Log::Info("REMOTE CONFIG FETCH FROM FIREBASE {}", FetchedSuccess ? "SUCCEED!!!" : "FAILED!");
    const auto line = [](std::string_view name, const FormatArgument& value) {
        Log::Info("REMOTE CONFIG: {}: {}", name, ToText(value));
    };
    line("PlayerCameraMode", PlayerCameraMode);
    line("RenderScaleOnOff", RenderScaleOnOff);
    line("RamQuality", RamQuality);
    line("RamTier", RamTier);
    line("NonLinearCampaignOff", NonLinearCampaignOff);
    line("Lv2DimOff", Lv2DimOff);
    line("MainMenuFpsPreset", MainMenuFpsPreset);
    line("AutoBreak", AutoBreak);
    line("EnergyRecoverTime", EnergyRecoverTime);
    line("GameStartType", GameStartType);
    line("RevMinigameValueSets", RevMinigameValueSets);
}

}  // namespace services
