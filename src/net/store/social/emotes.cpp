#include "net/store/social/emotes.h"

#include "data/config/car_queries.h"
#include "data/records/api/api_list.h"
#include "data/records/player/other_config.h"
#include "data/records/quest/collection.h"
#include "data/rules/player/profile.h"
#include "net/api/emote_calls.h"
#include "net/store/operation.h"
#include "net/store/player.h"

namespace net::DataManagerStatic {

List<int> GetOwnedEmotes() {
    const auto player = PlayerData();
    if (!player || player->OwnedEmoteIDs.IsNull()) return ConfigData::GetNewAccountData()->OwnedEmoteIDs.Copy();
    SetOwnedEmotes(player->OwnedEmoteIDs);
    return player->OwnedEmoteIDs;
}

List<int> GetEquippedEmotes() {
    const bool hasList = PlayerData() && !PlayerData()->EquipedEmoteIDs.IsNull();
    return hasList ? PlayerData()->EquipedEmoteIDs : List<int>::New();
}

void SetOwnedEmotes(const List<int>& ownedEmotes) {
    if (PlayerData()) PlayerData()->OwnedEmoteIDs = WithoutRepeats(ownedEmotes);
}

void SetEquippedEmotes(List<int> equippedEmotes) {
    if (!PlayerData()) return;
    PlayerData()->EquipedEmoteIDs = std::move(equippedEmotes);
    UpdateLocalUserData();
}

void LoadOwnedEmoteDataOwned() {
    if (PlayerData()) PlayerData()->OwnedEmoteIDs.Remove(0);
}

ApiCall<List<int>> EquipEmote(int id, int slotIndex) {
    return ApiManager::EquipEmote(id, slotIndex);
}

ApiCall<List<int>> EquipListEmotes(List<int> emoteIDs) {
    return ApiManager::EquipListEmotes(std::move(emoteIDs));
}

ApiCall<Shared<BuyEmoteReponseData>> UnlockEmote(Shared<BuyEmoteRequestData> request) {
    return Write(ApiManager::UnlockEmote(request), ApiList::UnlockEmote, Rules::UnlockEmote, request);
}

ApiCall<List<int>> UnlockListEmotes(List<int> ids) {
    return ApiManager::UnlockListEmotes(std::move(ids));
}

ApiCall<Shared<UserEmotesData>> GetUserEmoteData(String userID) {
    return ApiManager::GetUserEmoteData(std::move(userID));
}

}  // namespace net::DataManagerStatic
