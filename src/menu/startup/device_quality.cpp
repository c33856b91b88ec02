#include "menu/startup/device_quality.h"

#include <cmath>
#include <fstream>

#include "engine/core/log.h"
#include "engine/platform/device.h"
#include "engine/platform/files.h"
#include "engine/platform/preferences.h"
#include "engine/render/graphics.h"
#include "engine/text/parse.h"
#include "engine/text/strings.h"
#include "services/remote/remote_config.h"
#include "services/user/user_data.h"

namespace menu {
namespace {

void SetMainmenuFpsBasedOnPlayerRam(SettingQuality tier) {
    UserData::SetUserDeviceRamQuality(tier);
    UserData::Current().OnReceiveUserDeviceRaminfo.Raise(tier);
    FirebaseManager::Remote().UserRemoteConfig.RamTier = tier;
}

}  // namespace

void LoadGraphicSetting() {
    const auto tier = GetQualityByDevice();
    SetMainmenuFpsBasedOnPlayerRam(tier);

    if (!Preferences::HasKey(UserData::RamQualityValueKey)) UserData::SetQuality(tier);
    Graphics::SetQualityLevel(Preferences::GetInt(UserData::RamQualityValueKey, static_cast<int>(tier)) - 1);
}

SettingQuality GetQualityByDevice() {
    const int ramQuality = FirebaseManager::Remote().UserRemoteConfig.RamQuality;
    const auto quality = QualityForMemory(GetTotalPhysicalMemory(), ramQuality);
    Log::Info("aRam: {}, Quality: {}", ramQuality, EnumName(quality));
    return quality;
}

SettingQuality QualityForMemory(std::int64_t megabytes, int ramQuality) {
    constexpr int leastForMedium = 4;
    const int mostForMedium = ramQuality == 1 ? 5 : 7;

    const int gigabytes = static_cast<int>(std::ceil(static_cast<float>(megabytes) / 1024));
    if (gigabytes < leastForMedium) return SettingQuality::Low;
    return gigabytes <= mostForMedium ? SettingQuality::Medium : SettingQuality::High;
}

std::int64_t GetTotalPhysicalMemory() {
    constexpr const char* memoryTable = "/proc/meminfo";
    try {
        if (Files::Exists(memoryTable)) return GetMemoryFromProc(memoryTable);
        Log::Warning("Unable to find /proc/meminfo");
    } catch (const std::exception& error) {
        Log::Warning("Error reading memory info: {}", error.what());
    }
    return Device::MemoryMegabytes();
}

std::int64_t GetMemoryFromProc(const std::string& memInfoPath) {
    std::ifstream table(memInfoPath);
    if (!table) throw IoError("Cannot read " + memInfoPath);

    for (std::string line; std::getline(table, line);) {
        if (!line.starts_with("MemTotal")) continue;
        const auto parts = Strings::Split(Strings::Replace(line, "\t", " "), " ", Strings::EmptyPieces::Drop);
        if (parts.size() < 2) continue;
        if (const auto kilobytes = ParseNumber<std::int64_t>(parts[1])) return *kilobytes / 1024;
    }
    return 0;
}

}  // namespace menu
