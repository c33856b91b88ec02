#pragma once

#include "data/records/social/emote.h"
#include "net/http/api_call.h"

namespace net::DataManagerStatic {

/// Without repeats. A player who has no list gets that of a new account.
List<int> GetOwnedEmotes();
/// In slot order.
List<int> GetEquippedEmotes();
// These do not save.
void SetOwnedEmotes(const List<int>& ownedEmotes);
void SetEquippedEmotes(List<int> equippedEmotes);
/// Drops the id 0, which names no emote.
void LoadOwnedEmoteDataOwned();

// The reply has the whole equipped list, which the caller stores.
ApiCall<List<int>> EquipEmote(int id, int slotIndex);
ApiCall<List<int>> EquipListEmotes(List<int> emoteIDs);

/// The emote is owned once it is paid for, or with the last of its ads.
ApiCall<Shared<BuyEmoteReponseData>> UnlockEmote(Shared<BuyEmoteRequestData> request);
ApiCall<List<int>> UnlockListEmotes(List<int> ids);
ApiCall<Shared<UserEmotesData>> GetUserEmoteData(String userID);

}  // namespace net::DataManagerStatic
