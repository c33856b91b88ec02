/*
 * Registers the names of the start-up, settings, notification and upload enums.
 */
#include "data/records/enums/app_enums.h"

#include "engine/core/describe.h"

namespace data {

DESCRIBE_ENUM(LoadingStep, StartAfterLogo, ShowVersionLocal, GetServerVersion, CheckFileConfig, InitAPI, GetAccounts,
              GetAccount, GetOtherPlayerData, InitDownloadManager, StartChatServer, LoadCameraModeDataConfig, Final);
DESCRIBE_ENUM(SettingQuality, Low, Medium, High);
DESCRIBE_ENUM(SettingButtonLayout, Left, Right);
// Daily takes 0, so Sun is 1, one more than in the C library's tm_wday.
DESCRIBE_ENUM(DayOfWeekType, Daily, Sun, Mon, Tue, Wed, Thu, Fri, Sat);
DESCRIBE_ENUM(UploadFileType, ShareData, BattleData, MetaData, SchedulerData);

}  // namespace data
