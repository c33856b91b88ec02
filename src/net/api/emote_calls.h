#pragma once

#include "data/records/social/emote.h"
#include "net/http/api_call.h"

/// Emotes.
namespace net::ApiManager {

ApiCall<List<int>> EquipEmote(int emoteID, int slotIndex);
ApiCall<List<int>> EquipListEmotes(List<int> emoteIDs);
ApiCall<Shared<BuyEmoteReponseData>> UnlockEmote(Shared<BuyEmoteRequestData> request);
ApiCall<List<int>> UnlockListEmotes(List<int> emoteIDs);
ApiCall<Shared<UserEmotesData>> GetUserEmoteData(String userID);

}  // namespace net::ApiManager
