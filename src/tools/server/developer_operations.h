#pragma once

#include <utility>

#include "data/records/account/upload.h"
#include "data/records/account/version.h"
#include "data/records/campaign/campaign_progress.h"
#include "data/records/enums/return_code.h"
#include "data/records/enums/social_enums.h"
#include "data/records/event/event_messages.h"
#include "net/http/api_call.h"
#include "tools/layer.h"

// What testers have the server do to their account. Only a server for developers agrees to it. Except where one says
// otherwise, nothing changes on the device until the player is loaded again.
namespace net::DataManagerStatic {

/// There is no such call any more: the reply is always absent.
ApiReply<Shared<DesignConfigInfo>> GetConfigInfo(const String& serverUrl);
/// The reply's bytes and the HTTP status.
Task<std::pair<Shared<Bytes>, int>> UploadFileData(Shared<UploadRequestData> data);
BytesCall GetFileConfigData(Shared<GetFileRequestData> requestData);
BytesCall GetLogBMData(Shared<GetFileRequestData> requestData);

BytesCall GetCashAndGold();
/// These two also fetch which features are open, whatever the server has said.
BytesCall UnlockAllMap();
BytesCall UnlockMapSelected(Shared<UnlockSelectedMapRequest> request);
BytesCall UnlockAllCar();
BytesCall GetAllCar();
BytesCall GetAllCarLocalConfig();
ApiCall<> UpMaxLevelAllCar();
ApiCall<> IgnoreMainMenuTutorial();
BytesCall SetDayPlay(int day);
BytesCall SetAccountLevel(int level);
BytesCall SetAutoFriend(FriendStatus friendStatus, int value);
/// The log says how it went.
Task<> UpsertEventByTool(Shared<UpsertEventRequestData> requestData);

/// These two add what the server has given. Without a reply the code is 404.
Task<ReturnCode> AddAccessoryAll();
Task<ReturnCode> AddAccessoryCar(int carId);

// Scripts that do what a player would do many times over. They go on after a refusal, and return it only if nothing at
// all has worked.

/// Reports so many races with a fixed result, first the wins.
Task<ReturnCode> SetProfilePvPStat(int matchsPlayed, int wins);
Task<ReturnCode> SetProfilePvEStat(int matchsPlayed, int wins);
/// Buys an avatar, a border and a flag at random.
Task<ReturnCode> SetAvatarFrameRegion();
/// To level 5. The player's cars change only on the server.
Task<ReturnCode> UpgradeAllLegendaryCars();

}  // namespace net::DataManagerStatic
