/*
 * Describes the machine from what the system offers: `uname`, `sysconf`, a file under /sys, the
 * locale variables and the time zone. Those are asked anew on each call, while the device id and
 * the state of the network stay in one global `DeviceState`. The id is loaded or made on the first
 * call of `Id`. Reachability joins two facts, the reported network and whether requests are
 * answered.
 */
#include "engine/platform/device.h"

#include <cstdlib>
#include <ctime>

#include <sys/utsname.h>
#include <unistd.h>

#include "engine/core/global.h"
#include "engine/core/log.h"
#include "engine/core/log_file.h"
#include "engine/platform/files.h"
#include "engine/platform/platform.h"
#include "engine/platform/preferences.h"
#include "engine/platform/uuid.h"
#include "engine/text/regex.h"
#include "engine/text/strings.h"

namespace engine::Device {

namespace {

struct DeviceState {
    // Empty until `Id` is first called.
    std::string Id;
    Reachability Network = Reachability::Lan;
    bool AreRequestsAnswered = true;
};

/// The id stands in a file and among the preferences, which notice damage: with another id, the player would be
/// someone else.
std::string LoadOrCreateId() {
    constexpr std::string_view Key = "engine.device-id";
    const auto path = Platform::PersistentFolder() / "device-id";
    const auto stored = Files::Exists(path) ? Strings::Trim(Files::ReadText(path)) : "";
    const auto isId = [](const std::string& text) { return Regex("^[0-9a-f]{32}$").IsMatch(text); };

    auto id = Preferences::GetString(Key);
    // The preferences win over the file, and a new id is made only when neither holds a valid one.
    // A UUID's usual text has 36 characters, which leaves 32 without its 4 hyphens.
    if (!isId(id)) id = isId(stored) ? stored : Strings::Replace(Uuid::New(), "-", "");
    // This mends a file that is missing, damaged or different from the preferences.
    if (stored != id) Guarded("Saving the device id", [&] { Files::Write(path, id); });
    Preferences::SetString(Key, id);
    return id;
}

utsname SystemNames() {
    // Zeroed, so that the names are empty texts if `uname` fails.
    utsname names{};
    uname(&names);
    return names;
}

/// Group 1 is the language and group 2 the region of a locale such as "vi_VN.UTF-8".
std::optional<Regex::Groups> UserLocale() {
    for (const char* const variable : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
        const char* const locale = std::getenv(variable);
        // The first variable that is not empty decides, even when it names no language: with
        // LC_ALL set to "C", LANG is not looked at.
        if (locale && *locale) return Regex("^([a-z]{2,3})(?:_([A-Z]{2}))?(?:[.@]|$)").Match(locale);
    }
    return std::nullopt;
}

}  // namespace

std::string Id() {
    auto& id = Global<DeviceState>().Id;
    if (id.empty()) {
        id = LoadOrCreateId();
        Log::Hide(id);  // Whoever knows it can play the account, and the ids of the player's cars begin with it.
    }
    return id;
}

std::string Model() {
    const Files::Path product = "/sys/devices/virtual/dmi/id/product_name";
    // `ReadText` throws for a file that it cannot open, so access is checked first.
    const auto model = access(product.c_str(), R_OK) == 0 ? Strings::Trim(Files::ReadText(product)) : "";
    return model.empty() ? SystemNames().machine : model;
}

std::string Name() {
    return SystemNames().nodename;
}

std::string OperatingSystem() {
    const auto names = SystemNames();
    return fmt::format("{} {}", names.sysname, names.release);
}

int MemoryMegabytes() {
    // The product is taken in 64 bits before the shift: 4194304 pages of 4096 bytes are
    // 17179869184 bytes, or 16384 megabytes.
    return static_cast<int>(std::int64_t{sysconf(_SC_PHYS_PAGES)} * sysconf(_SC_PAGESIZE) >> 20);
}

Reachability NetworkReachability() {
    return AreRequestsAnswered() ? Global<DeviceState>().Network : Reachability::None;
}

void SetNetworkReachability(Reachability reachability) {
    Global<DeviceState>().Network = reachability;
    SetRequestsAnswered(true);
}

void SetRequestsAnswered(bool areAnswered) {
    Global<DeviceState>().AreRequestsAnswered = areAnswered;
}

bool AreRequestsAnswered() {
    return Global<DeviceState>().AreRequestsAnswered;
}

std::string Language() {
    const auto locale = UserLocale();
    return locale ? locale->at(1) : "en";
}

std::string Region() {
    const auto locale = UserLocale();
    return locale ? locale->at(2) : "";
}

TimeSpan UtcOffset(DateTime utc) {
    const std::time_t seconds = (utc - DateTime::UnixEpoch()).Ticks() / TimeSpan::TicksPerSecond;
    std::tm local{};
    tzset();  // The player may have changed the zone.
    // `tm_gmtoff` counts seconds east of UTC with daylight saving included, such as 25200 for
    // UTC+7. A time that cannot be converted gives no offset.
    return localtime_r(&seconds, &local) ? TimeSpan::FromSeconds(static_cast<double>(local.tm_gmtoff)) : TimeSpan();
}

}  // namespace engine::Device
