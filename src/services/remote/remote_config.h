#pragma once

#include "engine/tasks/task.h"
#include "services/remote/ab_test_remote_config.h"
#include "services/remote/remote_records.h"

/// The remote keys. Each also names the preference that remembers its value.
namespace services::RemoteKey {

inline constexpr std::string_view CameraMode = "config_camview";
inline constexpr std::string_view RenderScale = "render_scale";
inline constexpr std::string_view NonLinearOff = "NonLinearoff";
inline constexpr std::string_view RamQuality = "ram_quality";
inline constexpr std::string_view MainmenuFpsPreset = "MainmenuFpsPreset";
inline constexpr std::string_view DimOff = "Dimoff";
inline constexpr std::string_view AutoBreak = "auto_break";  ///< Read as sticky. Not 0: the car brakes by itself.
inline constexpr std::string_view CarMapPower = "car_map_power";
inline constexpr std::string_view EndGameChestProgress = "endgame_chest_progress";  ///< Read as sticky. 1: by map.
inline constexpr std::string_view SmokeEffect = "smoke_effect";                     ///< 1: transparent smoke.
inline constexpr std::string_view EnergyRecoverTime = "EnergyRecoverTime";
inline constexpr std::string_view BannerChestData = "BannerChestData";
inline constexpr std::string_view RevMinigameValueSets = "RevMinigameValueSets";
inline constexpr std::string_view ChangeMatcap = "change_matcap";
inline constexpr std::string_view GameStartType = "game_start_type";
inline constexpr std::string_view StartAdInterLevel = "start_ad_inter_level_android";

}  // namespace services::RemoteKey

/// Remote values are fetched once, at start-up, so a change takes effect at the next start.
namespace services::FirebaseManager {

struct RemoteValues {
    ABTestRemoteConfig UserRemoteConfig;
    MainmenuFpsSetting DeviceMainmenuFpsPreset;
    RevMinigameValues RevMinigameRemoteValues;
    Shared<StartAdInterLevel> StartAdInterLevelRemoteConfig;  ///< Absent: no interstitials.
    Shared<MapPowerData> MapPowerDatas;                       ///< Absent: no overrides.
    std::string appsflyerCampaign;                            ///< Waits here for the start levels, if it comes first.
};
RemoteValues& Remote();

/// Registers the defaults and fetches. Analytics does this once it is available.
Task<> StartRemoteConfig();
/// After a success, puts the values into force and parses the records.
Task<> FetchDataAsync();
bool IsRemoteConfigFetchSuccess();
/// Fills `UserRemoteConfig` with what was fetched, or else with the defaults. For when the account has been loaded.
void FetchRemoteConfigValues();

/// Remembers the value in the preferences; 0 when it cannot be read. With `getFromPlayerPrefIfHad` the key is sticky:
/// the first value that the device has seen stays.
int GetRemoteConfigIntValue(std::string_view key, bool getFromPlayerPrefIfHad = false);

// When this run's fetch has failed, these three answer from the preferences.

int PlayerEnergyRecoverTime();
std::string GetRevMinigameValues();
/// Empty, with an error logged, when the list does not parse.
List<Shared<BannerChestData>> GetBannerChestRemoteData();

}  // namespace services::FirebaseManager
