#include "net/api/emote_calls.h"

#include "net/api/call_sequence.h"

namespace net::ApiManager {

ApiCall<List<int>> EquipEmote(int emoteID, int slotIndex) {
    return CallAndDecode<List<int>>(Post(ApiList::EquipEmote)
                                        .Query("emoteID", std::to_string(emoteID))
                                        .Query("slotIndex", std::to_string(slotIndex))
                                        .OnChoice());
}

ApiCall<List<int>> EquipListEmotes(List<int> emoteIDs) {
    return CallAndDecode<List<int>>(Post(ApiList::EquipListEmotes, emoteIDs).With(Retry::UntilAnswered));
}

ApiCall<Shared<BuyEmoteReponseData>> UnlockEmote(Shared<BuyEmoteRequestData> request) {
    return CallForCode<Shared<BuyEmoteReponseData>>(Post(ApiList::UnlockEmote, request).OnTap());
}

ApiCall<List<int>> UnlockListEmotes(List<int> emoteIDs) {
    return CallAndDecode<List<int>>(Post(ApiList::UnlockListEmotes, emoteIDs).With(Retry::UntilAnswered));
}

ApiCall<Shared<UserEmotesData>> GetUserEmoteData(String userID) {
    return Call<Shared<UserEmotesData>>(Get(ApiList::GetUserEmoteData).Query("userID", userID));
}

}  // namespace net::ApiManager
