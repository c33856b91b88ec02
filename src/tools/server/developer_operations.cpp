#include "tools/server/developer_operations.h"

#include "data/records/player/player_data.h"
#include "engine/core/log.h"
#include "net/api/call_sequence.h"
#include "net/api/developer_calls.h"
#include "net/api/tutorial_calls.h"
#include "net/store/garage/accessories.h"
#include "net/store/player.h"
#include "net/store/progress/tutorials.h"

namespace net::DataManagerStatic {
namespace {

BytesCall ThenUpdateUnlockTabs(BytesCall unlocking) {
    const auto reply = co_await unlocking;
    co_await UpdateUnlockTabs();
    co_return reply;
}

Task<ReturnCode> Adopt(ApiCall<List<Shared<AccessoryData>>> granting) {
    const auto reply = co_await granting;
    if (!reply) co_return ReturnCode::NotFound;
    if (IsSuccess(reply)) AddAccessoryData(reply->data);
    co_return reply->returnCode;
}

}  // namespace

ApiReply<Shared<DesignConfigInfo>> GetConfigInfo(const String&) {
    return nullptr;
}

Task<std::pair<Shared<Bytes>, int>> UploadFileData(Shared<UploadRequestData> data) {
    return ApiManager::UploadFileData(std::move(data));
}

BytesCall GetFileConfigData(Shared<GetFileRequestData> requestData) {
    return ApiManager::GetFileConfigData(std::move(requestData));
}

BytesCall GetLogBMData(Shared<GetFileRequestData> requestData) {
    return ApiManager::GetLogBMData(std::move(requestData));
}

BytesCall GetCashAndGold() {
    return ApiManager::GetCashAndGold();
}

BytesCall UnlockAllMap() {
    return ThenUpdateUnlockTabs(ApiManager::UnlockAllMap());
}

BytesCall UnlockMapSelected(Shared<UnlockSelectedMapRequest> request) {
    return ThenUpdateUnlockTabs(ApiManager::UnlockMapSelected(std::move(request)));
}

BytesCall UnlockAllCar() {
    return ApiManager::UnlockAllCar();
}

BytesCall GetAllCar() {
    return ApiManager::GetAllCar();
}

BytesCall GetAllCarLocalConfig() {
    return ApiManager::GetAllCarLocalConfig();
}

ApiCall<> UpMaxLevelAllCar() {
    return ApiManager::UpMaxLevelAllCar();
}

ApiCall<> IgnoreMainMenuTutorial() {
    return ApiManager::IgnoreMenuTutorial();
}

BytesCall SetDayPlay(int day) {
    return ApiManager::SetDayPlay(day);
}

BytesCall SetAccountLevel(int level) {
    return ApiManager::SetAccountLevel(level);
}

BytesCall SetAutoFriend(FriendStatus friendStatus, int value) {
    return ApiManager::SetAutoFriend(friendStatus, value);
}

Task<> UpsertEventByTool(Shared<UpsertEventRequestData> requestData) {
    const auto reply = co_await ApiManager::Call(ApiManager::Post(ApiList::UpsertEvent, requestData));
    const bool isDone = reply && reply->returnCode == ReturnCode::OK;
    isDone ? Log::Info("Add Event Done") : Log::Error("Add Event Fail");
}

Task<ReturnCode> AddAccessoryAll() {
    return Adopt(ApiManager::AddAccessoryAll());
}

Task<ReturnCode> AddAccessoryCar(int carId) {
    return Adopt(ApiManager::AddCarAccessories(carId));
}

}  // namespace net::DataManagerStatic
