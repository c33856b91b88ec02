/*
 * Keeps the run's settings in one global State and mirrors the lasting ones in the device's
 * preferences. InitAllSetting fills the State at start-up, and the getters for ids and links
 * refresh it from storage. The generic helpers at the end write a default on first read and save
 * at once. The Google, Game Center and session setters write to Preferences directly and do not
 * call Save themselves.
 */
#include "data/device/config.h"

#include <fmt/core.h>

#include "data/device/preference_keys.h"
#include "engine/core/global.h"
#include "engine/core/log.h"
#include "engine/json/json_convert.h"
#include "engine/platform/desktop.h"
#include "engine/platform/device.h"
#include "engine/platform/preferences.h"

namespace data::Config {
namespace {

constexpr std::string_view DeviceIdKey = "device_id";
constexpr std::string_view AccountIdKey = "account_id";
constexpr std::string_view GoogleIdKey = "google_id";
constexpr std::string_view LinkedGoogleKey = "linkedGG";
constexpr std::string_view GameCenterIdKey = "gamecenter_id";
constexpr std::string_view LinkedGameCenterKey = "linkedGC";
constexpr std::string_view LastCountedAccountKey = "account_id_last_login";

}  // namespace

State& Current() {
    return Global<State>();
}

std::array<std::string, 1> UrlAsset(std::string_view contentServer) {
    // The doubled braces leave a literal {platformType} in the result, a placeholder to be filled
    // in later, while the server, version and file name are filled in here.
    return {fmt::format("{}/dlc/playground/{}/{{platformType}}/{}", contentServer, GameVersion, NameFileMetaData)};
}

void InitAllSetting() {
    // The device id must be set before InitAccountID, which compares it with the stored one. Game
    // Center values are not loaded here; InitGameCenterID does that separately.
    InitDeviceID();
    InitAccountID();
    InitGoogleID();
    Desktop::KeepScreenAwake(true);
    if (Preferences::GetInt(SilenceLogKey) == 1) Log::SetLevel(LogLevel::Silent);
}

void InitDeviceID() {
    Current().DeviceId = Device::Id();
}

void InitAccountID() {
    auto& state = Current();
    // On a first run nothing is stored, so the present id is written and returned, and the
    // comparison below matches.
    state.DeviceIdCurrent = TryGetString(DeviceIdKey, state.DeviceId);
    // With "A" stored and "B" as the present id, the account stays empty for now. The stored
    // account id itself is not erased.
    state.AccountID = state.DeviceIdCurrent == state.DeviceId ? TryGetString(AccountIdKey, "") : "";
    // This has to follow the comparison; written earlier, the new id would always match itself.
    Preferences::SetString(DeviceIdKey, state.DeviceId);
}

void InitGoogleID() {
    GetGoogleID();
    GetLinkedGG();
}

void InitGameCenterID() {
    GetGameCenterID();
    GetLinkedGC();
}

void ManualReloadDomain() {
    // Resets just this flag; ids, versions and counters in the State keep their values.
    Current().IsPlayed = false;
}

std::string GetDeviceID() {
    // Asks the device again rather than the preferences, unlike the getters for the other ids.
    InitDeviceID();
    return Current().DeviceId;
}

std::string GetAccountID() {
    return Current().AccountID = TryGetString(AccountIdKey, "");
}

void SetAccountID(std::string_view id) {
    Current().AccountID = id;
    // Saved at once: after a crash the player would otherwise be someone else.
    SetString(AccountIdKey, Current().AccountID);
}

std::string GetGoogleID() {
    return Current().GoogleId = TryGetString(GoogleIdKey, "");
}

void SetGoogleID(std::string_view id, std::string_view email) {
    Preferences::SetString(GoogleIdKey, id);
    Current().GoogleId = id;
    // The address lives in the State alone, so it is empty again after a restart until this is
    // called.
    Current().GoogleEmail = email;
}

std::string GetGameCenterID() {
    return Current().GameCenterId = TryGetString(GameCenterIdKey, "");
}

void SetGameCenterID(std::string_view id, std::string_view email) {
    Preferences::SetString(GameCenterIdKey, id);
    Current().GameCenterId = id;
    Current().GameCenterEmail = email;
}

int GetLinkedGG() {
    return Current().LinkedGG = TryGetInt(LinkedGoogleKey, 0);
}

void SetLinkedGG(int linked) {
    Preferences::SetInt(LinkedGoogleKey, linked);
    Current().LinkedGG = linked;
}

int GetLinkedGC() {
    return Current().LinkedGC = TryGetInt(LinkedGameCenterKey, 0);
}

void SetLinkedGC(int linked) {
    Preferences::SetInt(LinkedGameCenterKey, linked);
    Current().LinkedGC = linked;
}

bool GetWifiDownload() {
    return GetBool(PreferenceKeys::WifiDownload, true);
}

void SetWifiDownload(bool isOn) {
    SetBool(PreferenceKeys::WifiDownload, isOn);
}

bool GetCellularDownload() {
    return GetBool(PreferenceKeys::CellularDownload, true);
}

void SetCellularDownload(bool isOn) {
    SetBool(PreferenceKeys::CellularDownload, isOn);
}

void CountSession(std::string_view accountId) {
    // The id is stored first because the next line reads it back to build the key. If 42 was
    // counted last, an empty id adds to session_count_42; if no account was ever counted, it adds
    // to session_count_new.
    if (!accountId.empty()) Preferences::SetString(LastCountedAccountKey, accountId);
    const auto key = "session_count_" + Preferences::GetString(LastCountedAccountKey, "new");
    Current().SessionCount = Preferences::GetInt(key) + 1;
    Preferences::SetInt(key, Current().SessionCount);
}

std::string TryGetString(std::string_view key, std::string_view defaultValue) {
    // The first read fixes the default on the device, so changing a default in code later does not
    // affect devices that already hold the key.
    if (!Preferences::HasKey(key)) SetString(key, defaultValue);
    return Preferences::GetString(key);
}

int TryGetInt(std::string_view key, int defaultValue) {
    if (!Preferences::HasKey(key)) SetInt(key, defaultValue);
    return Preferences::GetInt(key);
}

float TryGetFloat(std::string_view key, float defaultValue) {
    if (!Preferences::HasKey(key)) {
        // There is no float setter among these helpers, so the write and the save are spelled out
        // here.
        Preferences::SetFloat(key, defaultValue);
        Preferences::Save();
    }
    return Preferences::GetFloat(key);
}

bool GetBool(std::string_view key, bool defaultValue) {
    // Exactly 1 means true; any other stored number reads as false.
    return TryGetInt(key, defaultValue ? 1 : 0) == 1;
}

List<int> TryGetList(std::string_view key, const List<int>& defaultValue) {
    // The text must be the JSON that SetList writes. With no key, the caller's default is stored
    // and returned without being parsed back.
    if (Preferences::HasKey(key)) return FromJson<List<int>>(Preferences::GetString(key));
    SetList(key, defaultValue);
    return defaultValue;
}

void SetString(std::string_view key, std::string_view value) {
    Preferences::SetString(key, value);
    Preferences::Save();
}

void SetInt(std::string_view key, int value) {
    Preferences::SetInt(key, value);
    Preferences::Save();
}

void SetBool(std::string_view key, bool value) {
    SetInt(key, value ? 1 : 0);
}

void SetList(std::string_view key, const List<int>& list) {
    SetString(key, ToJson(list.Items()));
}

}  // namespace data::Config
