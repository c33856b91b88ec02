#include "net/api/chest_calls.h"

#include "data/config/chest_queries.h"
#include "net/api/call_sequence.h"
#include "net/api/tapped_calls.h"
#include "net/offline/shop_twins.h"

namespace net::ApiManager {
namespace {

Endpoint ChestOpening(const Shared<OpenChestRequestData>& request) {
    return PostProtobuf(ApiList::OpenChest, request).Within(5).RetryUnless({ReturnCode::OK}).OnTap();
}

}  // namespace

ApiCall<Shared<OpenChestResponseData>> OpenChest(Shared<OpenChestRequestData> request) {
    if (!ConfigData::IsFreeChest(request->ChestId)) return OpenChestOnServer(request);
    return CallAndDecode<Shared<OpenChestResponseData>>(ChestOpening(request).With(TwinAnswers::IfNotDone),
                                                        Twin(LocalDatabaseManager::OpenChest, request));
}

ApiCall<Shared<OpenChestResponseData>> OpenChestOnServer(Shared<OpenChestRequestData> request) {
    return CallAndDecode<Shared<OpenChestResponseData>>(ChestOpening(request));
}

ApiCall<Shared<OpenChestResponseData>> OpenMultipleChests(Shared<OpenMultipleChestRequestData> request) {
    return Call<Shared<OpenChestResponseData>>(Post(ApiList::OpenMultipleChests, request).With(Retry::UntilAnswered));
}

ApiCall<> ResetChestSilver() {
    return Call(Post(ApiList::ResetChestSilve));
}

ApiCall<Shared<GetChestResponseData>> GetChestDatas() {
    return CallAndDecode<Shared<GetChestResponseData>>(Get(ApiList::GetChestDatas));
}

ApiCall<Shared<OpenChestResponseData>> OpenShowroomChest(Shared<OpenChestRequestData> request) {
    return CallAndDecode<Shared<OpenChestResponseData>>(Post(ApiList::OpenShowroomChest, request).OnTap());
}

BytesCall UpdateBattleChestProgress(Shared<UpdateBattleChestProgressRequestData> request) {
    return Call<Shared<Bytes>>(
        Post(ApiList::UpdateBattleChestProgress, request).With(TokenStep::Skip).With(Retry::UntilAnswered));
}

BytesCall UpdateBattleChestStatus(int slotIndex, BattleChestState updateState, bool hasPlayedAnim) {
    const auto request = New<UpdateBattleChestRequestData>(
        {.SlotIndex = slotIndex, .UpdateState = updateState, .HasPlayedAnim = hasPlayedAnim});
    const auto endpoint = Post(ApiList::UpdateBattleChestStatus, request).With(TokenStep::Skip);
    // Only the start of a countdown is the player's wish. The rest the game reports by itself.
    const bool isWish = updateState == BattleChestState::InProgress && !hasPlayedAnim;
    if (isWish) return TellIfRefused(Call<Shared<Bytes>>(endpoint.OnTap()));
    return Call<Shared<Bytes>>(endpoint.With(Retry::UntilAnswered));
}

BytesCall OpenBattleChest(int slotIndex) {
    const auto request = New<OpenBattleChestRequestData>({.SlotIndex = slotIndex});
    return Call<Shared<Bytes>>(Post(ApiList::OpenNowBattleChest, request).With(TokenStep::Require).OnTap());
}

}  // namespace net::ApiManager
