/*
 * Sends the requests about friends, other players and chat through the shared call sequence. Only
 * `GetFriend` has a twin, a function on the device that can answer in the server's place. Other
 * players' data comes back as undecoded bytes, while friends and search results arrive as records.
 */
#include "net/api/social_calls.h"

#include "net/api/call_sequence.h"
#include "net/offline/fetch_twins.h"

namespace net::ApiManager {

ApiCall<Shared<GetFriendResponseData>> GetFriend() {
    return Call<Shared<GetFriendResponseData>>(Get(ApiList::GetFriend).With(TokenStep::RequireTwice),
                                               Twin(LocalDatabaseManager::GetFriend));
}

ApiCall<Shared<UpdateFriendStateResponseData>> UpdateFriendState(Shared<UpdateFriendStateRequestData> request) {
    // Kept by route alone, so a newer friend state replaces one that is still unanswered.
    return Call<Shared<UpdateFriendStateResponseData>>(Post(ApiList::UpdateFriendState, request).OnChoice());
}

ApiCall<List<Shared<PlayerInfoLeaderboard>>> SearchAccount(String inputSearch) {
    return Call<List<Shared<PlayerInfoLeaderboard>>>(Get(ApiList::SearchAccount).Query("inputSearch", inputSearch));
}

BytesCall GetPlayerDataByAccountId(Shared<GetPlayerDataRequestDatas> request) {
    return Call<Shared<Bytes>>(Post(ApiList::GetPlayerDataByAccountId, request).Within(15));
}

BytesCall GetOtherProfile(Shared<GetOtherProfileRequestData> request) {
    return Call<Shared<Bytes>>(Post(ApiList::GetOtherProfile, request));
}

BytesCall GetCarDataOtherPlayer(Shared<GetCarDatasRequest> request) {
    return Call<Shared<Bytes>>(Post(ApiList::GetCarDataOtherPlayer, request));
}

ApiCall<> SendMessageChatLayer() {
    // Without a body, the server learns that a message was sent but not its text.
    return Call(Post(ApiList::SendMessageChat).With(Retry::UntilAnswered));
}

}  // namespace net::ApiManager
