#pragma once

#include <array>
#include <string>
#include <string_view>

#include "data/layer.h"
#include "engine/core/list.h"

/// The build's constants and the device's preferences. Main thread only.
namespace data::Config {

/// Version data from the server counts only when it names exactly this version.
inline constexpr std::string_view GameVersion = "0.0.3.4";
inline constexpr int VCode = 123;
/// The folder in every address of downloadable content.
inline constexpr std::string_view platformType = "android";

inline constexpr std::string_view NameFileSharedData = "shared_data.bytes";
inline constexpr std::string_view NameFileBattleData = "battle_data.bytes";
inline constexpr std::string_view NameFileMetaData = "meta_collection.bytes";

/// A preference that keeps the log from being printed. Errors are counted either way.
inline constexpr std::string_view SilenceLogKey = "silence_log";

/// What lasts for one run. Writing a member here stores nothing; the setters below do.
struct State {
    int StartAdInterLevel = 4;  ///< Interstitial ads start at this level.

    // The versions that the three configuration files should have.
    std::string MetaVersion;
    std::string DataVersion;
    std::string BattleVersion;

    std::string DeviceId;
    std::string DeviceIdCurrent;  ///< The one stored at the previous start.
    std::string AccountID;
    int SessionCount = 0;

    std::string GoogleId;
    std::string GoogleEmail;
    int LinkedGG = 0;
    std::string GameCenterId;
    std::string GameCenterEmail;
    int LinkedGC = 0;

    int FreeAdRemain = 0;   ///< While there are any, a rewarded ad pays without being shown.
    bool IsPlayed = false;  ///< The player has left the main menu in this run, so it skips the start-up sequence.
};
State& Current();

/// The address template of the content table on that server.
std::array<std::string, 1> UrlAsset(std::string_view contentServer);

/// Loads the device, account and Google values, keeps the screen awake, and applies the log setting.
void InitAllSetting();
void InitDeviceID();
/// An account id that was stored under another device id is not taken into use at this start.
void InitAccountID();
void InitGoogleID();
void InitGameCenterID();
void ManualReloadDomain();

// Each getter reads the stored value into `Current()` again. E-mail addresses are never stored.

std::string GetDeviceID();
std::string GetAccountID();
void SetAccountID(std::string_view id);
std::string GetGoogleID();
void SetGoogleID(std::string_view id, std::string_view email);
std::string GetGameCenterID();
void SetGameCenterID(std::string_view id, std::string_view email);
int GetLinkedGG();
void SetLinkedGG(int linked);
int GetLinkedGC();
void SetLinkedGC(int linked);

bool GetWifiDownload();
void SetWifiDownload(bool isOn);
bool GetCellularDownload();
void SetCellularDownload(bool isOn);

/// Adds one to the account's stored count. An empty id stands for the account that was counted last.
void CountSession(std::string_view accountId);

// For any key. A getter stores its default when the key is absent, and whatever is stored is saved at once.

std::string TryGetString(std::string_view key, std::string_view defaultValue);
int TryGetInt(std::string_view key, int defaultValue);
float TryGetFloat(std::string_view key, float defaultValue);
bool GetBool(std::string_view key, bool defaultValue);
/// Throws `FormatError` when the stored text is not a list of integers.
List<int> TryGetList(std::string_view key, const List<int>& defaultValue);
void SetString(std::string_view key, std::string_view value);
void SetInt(std::string_view key, int value);
void SetBool(std::string_view key, bool value);
void SetList(std::string_view key, const List<int>& list);

}  // namespace data::Config
