/*
 * Fetches the tuning values, puts them in force and hands them to the game. StartRemoteConfig
 * registers the defaults and then runs FetchDataAsync, which activates a successful fetch before
 * it parses the JSON records. FetchRemoteConfigValues copies the values in force into the shared
 * UserRemoteConfig or resets it, and its FetchedSuccess flag then decides whether the energy and
 * rev getters answer from memory or from the preferences. Reading an integer from the service also
 * stores it, which gives later runs something to fall back on.
 */
#include "services/remote/remote_config.h"

#include "engine/core/global.h"
#include "engine/json/json_convert.h"
#include "engine/platform/preferences.h"
#include "engine/text/parse.h"
#include "services/analytics/analytics.h"
#include "services/remote/remote_config_service.h"

namespace services::FirebaseManager {
namespace {

/// The default of its key, which stands for no value.
constexpr std::string_view NoBannerChests = "BannerChestData";
constexpr std::string_view BuiltInBannerChests =
    R"([{"ChestId":"4004","Start":"2025-03-01T00:00:00Z","End":"2025-04-10T23:59:59Z"}])";

// A key without a row, such as game_start_type, reads as empty text when nothing was fetched for
// it, and GetRemoteConfigIntValue turns that into 0.
constexpr std::pair<std::string_view, std::string_view> RemoteDefaults[] = {
    {RemoteKey::CameraMode, "0"},
    {RemoteKey::RenderScale, "1"},
    {RemoteKey::NonLinearOff, "0"},
    {RemoteKey::RamQuality, "2"},
    {"map1laps", "2"},
    {RemoteKey::MainmenuFpsPreset, ABTestRemoteConfig::DefaultFpsPreset},
    {RemoteKey::DimOff, "0"},
    {RemoteKey::AutoBreak, "0"},
    {RemoteKey::CarMapPower, ""},
    {RemoteKey::EndGameChestProgress, "0"},
    {RemoteKey::SmokeEffect, "1"},
    {RemoteKey::EnergyRecoverTime, "0"},
    {RemoteKey::BannerChestData, NoBannerChests},
    {RemoteKey::RevMinigameValueSets, ABTestRemoteConfig::DefaultRevMinigameSet},
};

// Throws while the service is unavailable instead of returning empty text, which is why
// GetRemoteConfigIntValue asks FirebaseAvaiable() first.
std::string RemoteText(std::string_view key) {
    if (!FirebaseAvaiable()) throw InvalidOperationError("The remote configuration is not available");
    return IRemoteConfigService::Current()->GetValue(std::string(key));
}

// Empty text, the default of car_map_power, means no record and gives null; malformed text throws
// from the parser.
template <class T>
Shared<T> RemoteRecord(std::string_view key) {
    const auto text = RemoteText(key);
    return text.empty() ? nullptr : FromJson<Shared<T>>(text);
}

// Each record is handled apart, so one that fails to parse does not keep the next from being read.
// It must run after Activate, because it reads the values in force.
void ParseActivatedRecords() {
    auto& remote = Remote();
    try {
        remote.MapPowerDatas = RemoteRecord<MapPowerData>(RemoteKey::CarMapPower);
    } catch (const Error& error) {
        Log::Warning("GetMapPowerValue from firebase fail!!!{}", error.what());
    }

    remote.UserRemoteConfig.SetMainmenuFpsPreset(remote.UserRemoteConfig.MainMenuFpsPreset);

    try {
        remote.StartAdInterLevelRemoteConfig = RemoteRecord<StartAdInterLevel>(RemoteKey::StartAdInterLevel);
        // The campaign may have arrived before this record did. While it is still empty no word
        // matches and the organic level is chosen, until AppsFlyerManager calls SetGameConfig
        // again with the name.
        remote.StartAdInterLevelRemoteConfig->SetGameConfig(remote.appsflyerCampaign);
    } catch (const Error&) {
        remote.StartAdInterLevelRemoteConfig = nullptr;
    }
}

void CopyFetchedValues(ABTestRemoteConfig& config) {
    config.FetchedSuccess = true;
    config.PlayerCameraMode = GetRemoteConfigIntValue(RemoteKey::CameraMode);
    config.RenderScaleOnOff = GetRemoteConfigIntValue(RemoteKey::RenderScale);
    config.ChangeMatcap = GetRemoteConfigIntValue(RemoteKey::ChangeMatcap);
    config.RamQuality = GetRemoteConfigIntValue(RemoteKey::RamQuality);
    config.NonLinearCampaignOff = GetRemoteConfigIntValue(RemoteKey::NonLinearOff);
    config.Lv2DimOff = GetRemoteConfigIntValue(RemoteKey::DimOff);
    config.SetMainmenuFpsPreset(RemoteText(RemoteKey::MainmenuFpsPreset));
    config.SetRevMinigameSet(RemoteText(RemoteKey::RevMinigameValueSets));
    config.EnergyRecoverTime = GetRemoteConfigIntValue(RemoteKey::EnergyRecoverTime);
    config.GameStartType = GetRemoteConfigIntValue(RemoteKey::GameStartType);
}

}  // namespace

RemoteValues& Remote() {
    return Global<RemoteValues>();
}

Task<> StartRemoteConfig() {
    IRemoteConfigService::Values defaults;
    for (const auto& [key, value] : RemoteDefaults) defaults.Set(std::string(key), std::string(value));
    co_await IRemoteConfigService::Current()->SetDefaults(defaults);
    co_await FetchDataAsync();
}

Task<> FetchDataAsync() {
    const auto service = IRemoteConfigService::Current();
    co_await service->Fetch();
    // Leaving before Activate keeps the values in force and the parsed records as they were.
    if (!service->HasLastFetchSucceeded()) co_return;

    co_await service->Activate();
    ParseActivatedRecords();
}

bool IsRemoteConfigFetchSuccess() {
    return IRemoteConfigService::Current()->HasLastFetchSucceeded();
}

void FetchRemoteConfigValues() {
    auto& config = Remote().UserRemoteConfig;
    if (IsRemoteConfigFetchSuccess()) {
        CopyFetchedValues(config);
    } else {
        config.SetDefaultValue();
    }
    config.LogConfigRemoteData();
}

int GetRemoteConfigIntValue(std::string_view key, bool getFromPlayerPrefIfHad) {
    // A sticky key that is already stored does not reach the service: if the first read stored 1
    // and the remote value later becomes 0, the answer stays 1. Without the flag the remote value
    // overwrites the stored one.
    if (getFromPlayerPrefIfHad && Preferences::HasKey(key)) return Preferences::GetInt(key);

    const int value = FirebaseAvaiable() ? ParseNumber<int>(RemoteText(key)).value_or(0) : 0;
    Preferences::SetInt(key, value);
    return value;
}

int PlayerEnergyRecoverTime() {
    const auto& config = Remote().UserRemoteConfig;
    return config.FetchedSuccess ? config.EnergyRecoverTime : ABTestRemoteConfig::LoadEnergyRecoverTimeFromPlayerPref();
}

std::string GetRevMinigameValues() {
    const auto& config = Remote().UserRemoteConfig;
    return config.FetchedSuccess ? config.RevMinigameValueSets
                                 : ABTestRemoteConfig::LoadRevMinigameValuesFromPlayerPref();
}

List<Shared<BannerChestData>> GetBannerChestRemoteData() {
    using Chests = List<Shared<BannerChestData>>;
    try {
        const auto fetched = RemoteText(RemoteKey::BannerChestData);
        // Text equal to the key's own name is the registered default, so nothing was set remotely
        // and the list remembered from an earlier run is used instead.
        const auto text = fetched == NoBannerChests ? Preferences::GetString(RemoteKey::BannerChestData) : fetched;
        if (text.empty()) {
            Log::Warning("BannerChestData is empty or null.");
            return FromJson<Chests>(BuiltInBannerChests);
        }

        const auto chests = FromJson<Chests>(text);
        // Stored only after the parse, so text that fails to parse does not replace the last list
        // that worked.
        Preferences::SetString(RemoteKey::BannerChestData, text);
        return chests.Copy();
    } catch (const Error& error) {
        Log::Error("Failed to load BannerChestData from remote config: {}", error.what());
        return Chests::New();
    }
}

}  // namespace services::FirebaseManager
