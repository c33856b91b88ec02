#pragma once

#include <utility>

#include "data/records/accessories/accessory_data.h"
#include "data/records/account/upload.h"
#include "data/records/campaign/campaign_progress.h"
#include "data/records/enums/social_enums.h"
#include "net/http/api_call.h"

/// Grants and uploads for developers and testers. The server decides what a grant changes; none is queued.
namespace net::ApiManager {

/// The reply's bytes, and the HTTP status of the last attempt.
Task<std::pair<Shared<Bytes>, int>> UploadFileData(Shared<UploadRequestData> request);
BytesCall GetFileConfigData(Shared<GetFileRequestData> request);
BytesCall GetLogBMData(Shared<GetFileRequestData> request);

BytesCall UnlockAllCar();
BytesCall GetAllCar();
BytesCall GetAllCarLocalConfig();
ApiCall<> UpMaxLevelAllCar();
ApiCall<> GetCarBodySurfaceAll();
ApiCall<> GetDecalAll();

// These three fetch no token, and answer 404 without one.

ApiCall<List<Shared<AccessoryData>>> AddCarAccessories(int carId);
ApiCall<List<Shared<AccessoryData>>> AddAccessoryAll();
ApiCall<> AddBodyKitAll();

BytesCall GetCashAndGold();
BytesCall UnlockAllMap();
BytesCall UnlockMapSelected(Shared<UnlockSelectedMapRequest> request);
BytesCall SetDayPlay(int day);
BytesCall SetAccountLevel(int level);
BytesCall UnlockAccessToMarket();
BytesCall SetAutoFriend(FriendStatus friendStatus, int value);
ApiCall<> FinishAllQuest(int questType);
ApiCall<> UpdatePVPLeaderBoardScore(int score);
ApiCall<> RestartAllPVPSeason();
BytesCall OnSpawnFullLockedBattleChests();

}  // namespace net::ApiManager
