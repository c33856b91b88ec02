#pragma once

#include <cstdint>

#include "engine/core/described.h"

namespace data {

/// The steps of start-up, as reported to the server's loading log.
enum class LoadingStep : std::int32_t {
    StartAfterLogo = 1,
    ShowVersionLocal = 2,
    GetServerVersion = 3,
    CheckFileConfig = 4,
    InitAPI = 5,
    GetAccounts = 6,
    GetAccount = 7,
    GetOtherPlayerData = 8,
    InitDownloadManager = 9,
    StartChatServer = 10,
    LoadCameraModeDataConfig = 11,
    Final = 12,
};
DESCRIBED_ENUM(LoadingStep);

/// The graphics setting, and the memory tier of a device.
enum class SettingQuality : std::int32_t { Low = 1, Medium = 2, High = 3 };
DESCRIBED_ENUM(SettingQuality);

/// The side on which the race controls sit.
enum class SettingButtonLayout : std::int32_t { Left = 1, Right = 2 };
DESCRIBED_ENUM(SettingButtonLayout);

/// The day of a local notification.
enum class DayOfWeekType : std::int32_t { Daily = 0, Sun = 1, Mon = 2, Tue = 3, Wed = 4, Thu = 5, Fri = 6, Sat = 7 };
DESCRIBED_ENUM(DayOfWeekType);

/// The configuration file that a developer tool uploads or downloads.
enum class UploadFileType : std::int32_t { ShareData = 1, BattleData = 2, MetaData = 3, SchedulerData = 4 };
DESCRIBED_ENUM(UploadFileType);

}  // namespace data
