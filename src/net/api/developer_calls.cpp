#include "net/api/developer_calls.h"

#include "data/records/cars/car_messages.h"
#include "net/api/call_sequence.h"

namespace net::ApiManager {
namespace {

/// Sent once, and only with a token that is already held; without one the code is 404.
template <class T>
ApiCall<T> GuardedGrant(Endpoint endpoint) {
    const auto outcome = co_await Exchange<T>(endpoint.With(TokenStep::RequireHeld).With(Retry::Never));
    if (outcome.Stage == Reached::NoToken) co_return New<HttpResponse<T>>(ReturnCode::NotFound, nullptr, T{});
    co_return outcome.Reply;
}

}  // namespace

Task<std::pair<Shared<Bytes>, int>> UploadFileData(Shared<UploadRequestData> request) {
    const auto endpoint = PostFullJson(ApiList::UploadFileData, request).Within(30).RetryWithin(8);
    const auto outcome = co_await ExchangeFile(endpoint.EvenOffline().With(TokenStep::Skip).With(Retry::Plain));
    co_return {outcome.Reply ? outcome.Reply->data : nullptr, outcome.Status};
}

BytesCall GetFileConfigData(Shared<GetFileRequestData> request) {
    return Call<Shared<Bytes>>(Post(ApiList::GetFileConfigData, request));
}

BytesCall GetLogBMData(Shared<GetFileRequestData> request) {
    return Call<Shared<Bytes>>(Post(ApiList::GetLogBMData, request));
}

BytesCall UnlockAllCar() {
    return Call<Shared<Bytes>>(Post(ApiList::UnlockAllCar));
}

BytesCall GetAllCar() {
    return Call<Shared<Bytes>>(Post(ApiList::GetAllCar));
}

BytesCall GetAllCarLocalConfig() {
    return Call<Shared<Bytes>>(PostProtobuf(ApiList::GetAllCarLocalConfig, New<GetCarByLocalDataRequest>()));
}

ApiCall<> UpMaxLevelAllCar() {
    return Call(Post(ApiList::UpMaxLevelAllCar));
}

ApiCall<> GetCarBodySurfaceAll() {
    return Call(Post(ApiList::GetCarBodySurfaceAll).With(Retry::Never));
}

ApiCall<> GetDecalAll() {
    return Call(Post(ApiList::GetDecalAll).With(Retry::Never));
}

ApiCall<List<Shared<AccessoryData>>> AddCarAccessories(int carId) {
    return GuardedGrant<List<Shared<AccessoryData>>>(Post(ApiList::AddCarAccessoryAll, carId));
}

ApiCall<List<Shared<AccessoryData>>> AddAccessoryAll() {
    return GuardedGrant<List<Shared<AccessoryData>>>(Post(ApiList::AddAccessoryAll));
}

ApiCall<> AddBodyKitAll() {
    return GuardedGrant<Json>(Post(ApiList::BuyBodyKitAll));
}

BytesCall GetCashAndGold() {
    return Call<Shared<Bytes>>(Post(ApiList::GetCashAndGold));
}

BytesCall UnlockAllMap() {
    return Call<Shared<Bytes>>(Post(ApiList::UnlockAllMap));
}

BytesCall UnlockMapSelected(Shared<UnlockSelectedMapRequest> request) {
    return Call<Shared<Bytes>>(PostProtobuf(ApiList::UnlockSelectedMap, request).EvenOffline());
}

BytesCall SetDayPlay(int day) {
    return Call<Shared<Bytes>>(Post(ApiList::SetDayPlay, day));
}

BytesCall SetAccountLevel(int level) {
    return Call<Shared<Bytes>>(Post(ApiList::SetAccountLevel, level));
}

BytesCall UnlockAccessToMarket() {
    return Call<Shared<Bytes>>(Post(ApiList::UnlockAccessToMarket));
}

BytesCall SetAutoFriend(FriendStatus friendStatus, int value) {
    return Call<Shared<Bytes>>(
        Get(ApiList::SetFriend).Query("friendStatus", EnumName(friendStatus)).Query("value", std::to_string(value)));
}

ApiCall<> FinishAllQuest(int questType) {
    return Call(Post(ApiList::FinishAllQuest, questType));
}

ApiCall<> UpdatePVPLeaderBoardScore(int score) {
    return Call(Post(ApiList::UpdatePVPLeaderBoardScore, score));
}

ApiCall<> RestartAllPVPSeason() {
    return Call(Post(ApiList::RestartAllPVPSeason));
}

BytesCall OnSpawnFullLockedBattleChests() {
    return Call<Shared<Bytes>>(Post(ApiList::SpawnFullLockedBattleChests));
}

}  // namespace net::ApiManager
