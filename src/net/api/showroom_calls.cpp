/*
 * Builds the showroom's requests: each function turns a route, and a body where there is one, into
 * an endpoint with a time limit and options, and passes it to the shared call sequence. Most
 * replies come back as undecoded bytes for the caller to decode; two are decoded here. Most calls
 * that change something are marked `OnTap` or `OnChoice`, which decides how an unanswered one is
 * told from the next. No call here has a twin to answer in the server's place.
 */
#include "net/api/showroom_calls.h"

#include "net/api/call_sequence.h"

namespace net::ApiManager {
namespace {

constexpr int ShowRoomSeconds = 10;
constexpr int SlowShowRoomSeconds = 15;

}  // namespace

BytesCall GetShowRoomData(Shared<GetShowRoomDataRequest> request) {
    // Names its token step itself; the other showroom calls leave that at the default.
    return Call<Shared<Bytes>>(
        Post(ApiList::GetShowRoomData, request).Within(SlowShowRoomSeconds).With(TokenStep::RequireTwice));
}

BytesCall GetShowRoomCharacterData(Shared<GetShowRoomCharacterDataRequest> request) {
    return Call<Shared<Bytes>>(Post(ApiList::GetShowRoomCharacterData, request).Within(ShowRoomSeconds));
}

BytesCall GetShowRoomVisitorDatas() {
    return Call<Shared<Bytes>>(Get(ApiList::GetShowRoomVisitors).Within(ShowRoomSeconds));
}

BytesCall GetShowRoomRanks() {
    return Call<Shared<Bytes>>(Get(ApiList::GetShowRoomRanks).Within(ShowRoomSeconds));
}

BytesCall GetFriendShowRoomData() {
    return Call<Shared<Bytes>>(Get(ApiList::GetFriendShowRoomData).Within(ShowRoomSeconds).With(Retry::OtherVerb));
}

BytesCall SelectShowRoomSex(Shared<SelectShowRoomSexRequest> request) {
    // A choice is kept by its route alone, so another pick made before an answer takes the place
    // of the first.
    return Call<Shared<Bytes>>(Post(ApiList::SelectShowRoomSex, request).Within(ShowRoomSeconds).OnChoice());
}

BytesCall ActiveShowRoomSlot(Shared<ActiveShowRoomSlotRequest> request) {
    // For a tap the body counts too: taps on two different slots are two calls, while the same
    // slot tapped again is the same call.
    return Call<Shared<Bytes>>(Post(ApiList::ActiveShowRoomSlot, request).Within(ShowRoomSeconds).OnTap());
}

BytesCall CancelShowRoomSlot(Shared<CancelShowRoomSlotRequest> request) {
    return Call<Shared<Bytes>>(Post(ApiList::CancelShowRoomSlot, request).Within(ShowRoomSeconds).OnTap());
}

BytesCall UnlockShowRoomSlot(Shared<UnlockSlotRequest> request) {
    return Call<Shared<Bytes>>(Post(ApiList::UnlockShowRoomSlot, request).Within(ShowRoomSeconds).OnTap());
}

ApiCall<Shared<GetShowRoomDataReponse>> SaveShowRoomItemData(Shared<ShowRoomSlot> slot) {
    // The key is the route, whatever slot the body holds, so a second save replaces one that is
    // still unanswered.
    return CallAndDecode<Shared<GetShowRoomDataReponse>>(
        Post(ApiList::SaveShowRoomItemData, slot).Within(ShowRoomSeconds).OnChoice());
}

BytesCall UpgradeShowRoomFloor() {
    // There is no body to tell two taps apart, so a repeat before the answer is the same upgrade
    // and not a second one.
    return Call<Shared<Bytes>>(Get(ApiList::UpgradeShowRoomFloor).Within(ShowRoomSeconds).OnTap());
}

BytesCall UpgradeShowRoomLevel() {
    return Call<Shared<Bytes>>(Get(ApiList::UpgradeShowRoomLevel).Within(ShowRoomSeconds).OnTap());
}

BytesCall ClearShowRoomData() {
    return Call<Shared<Bytes>>(Post(ApiList::ClearShowRoomData).Within(ShowRoomSeconds).With(Retry::OtherVerb));
}

BytesCall GetShowroomIncome() {
    return Call<Shared<Bytes>>(Get(ApiList::GetShowroomIncome).Within(ShowRoomSeconds));
}

BytesCall ClaimShowRoomCoinIncome(Shared<ClaimShowRoomIncomeRequest> request) {
    return Call<Shared<Bytes>>(Post(ApiList::ClaimShowRoomCoinIncome, request).Within(SlowShowRoomSeconds).OnTap());
}

BytesCall ClaimShowRoomGoldIncome(int slotId) {
    // The body is the bare slot id, not a request record.
    return Call<Shared<Bytes>>(Post(ApiList::ClaimShowRoomGoldIncome, slotId).Within(ShowRoomSeconds).OnTap());
}

ApiCall<Shared<GetShowRoomDataReponse>> FastClaimShowRoomIncome() {
    return CallAndDecode<Shared<GetShowRoomDataReponse>>(
        Get(ApiList::FastClaimShowRoomItemData).Within(ShowRoomSeconds).OnTap());
}

BytesCall ReceiveIncomeOtherShowRoom(String otherAccountId) {
    return Call<Shared<Bytes>>(
        Post(ApiList::ReceiveIncomeOtherShowRoom, otherAccountId).Within(ShowRoomSeconds).OnTap());
}

}  // namespace net::ApiManager
