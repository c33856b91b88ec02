#include "net/api/chest_calls.h"

#include "net/api/call_sequence.h"
#include "net/offline/shop_twins.h"

namespace net::ApiManager {

ApiCall<Shared<OpenChestResponseData>> OpenChest(Shared<OpenChestRequestData> request) {
    return CallAndDecode<Shared<OpenChestResponseData>>(
        PostProtobuf(ApiList::OpenChest, request).Within(5).RetryUnless({ReturnCode::OK}),
        Twin(LocalDatabaseManager::OpenChest, request));
}

ApiCall<Shared<OpenChestResponseData>> OpenMultipleChests(Shared<OpenMultipleChestRequestData> request) {
    return Call<Shared<OpenChestResponseData>>(Post(ApiList::OpenMultipleChests, request));
}

ApiCall<> ResetChestSilver() {
    return Call(Post(ApiList::ResetChestSilve));
}

ApiCall<Shared<GetChestResponseData>> GetChestDatas() {
    return CallAndDecode<Shared<GetChestResponseData>>(Get(ApiList::GetChestDatas));
}

ApiCall<Shared<OpenChestResponseData>> OpenShowroomChest(Shared<OpenChestRequestData> request) {
    return CallAndDecode<Shared<OpenChestResponseData>>(Post(ApiList::OpenShowroomChest, request));
}

BytesCall UpdateBattleChestProgress(Shared<UpdateBattleChestProgressRequestData> request) {
    return Call<Shared<Bytes>>(Post(ApiList::UpdateBattleChestProgress, request).With(TokenStep::Skip));
}

BytesCall UpdateBattleChestStatus(int slotIndex, BattleChestState updateState, bool hasPlayedAnim) {
    const auto request = New<UpdateBattleChestRequestData>(
        {.SlotIndex = slotIndex, .UpdateState = updateState, .HasPlayedAnim = hasPlayedAnim});
    return Call<Shared<Bytes>>(Post(ApiList::UpdateBattleChestStatus, request).With(TokenStep::Skip));
}

BytesCall OpenBattleChest(int slotIndex) {
    const auto request = New<OpenBattleChestRequestData>({.SlotIndex = slotIndex});
    return Call<Shared<Bytes>>(Post(ApiList::OpenNowBattleChest, request).With(TokenStep::Require));
}

}  // namespace net::ApiManager
