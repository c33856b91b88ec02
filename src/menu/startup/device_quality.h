#pragma once

#include <cstdint>
#include <string>

#include "data/records/enums/app_enums.h"
#include "menu/layer.h"

namespace menu {

/// Publishes the device's tier, and draws at the quality that was chosen before, or else at that tier.
void LoadGraphicSetting();

/// The tier that the device's memory allows.
SettingQuality GetQualityByDevice();
/// `ramQuality` is the remote choice of thresholds: 1 is the more generous.
SettingQuality QualityForMemory(std::int64_t megabytes, int ramQuality);

// In megabytes.
std::int64_t GetTotalPhysicalMemory();
/// From a kernel's memory table; 0 when that gives no total.
std::int64_t GetMemoryFromProc(const std::string& memInfoPath);

}  // namespace menu
