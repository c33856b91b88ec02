/*
 * Answers questions of the screens about the player by reading the store, and in two cases by
 * asking the server through it. Nothing is cached here, so an answer reflects the store at the
 * time of the call. Absence is mostly passed on as null, but a nickname falls back to an empty
 * string and the battle chests to a blank record.
 */
#include "net/store/account/player_lookups.h"

#include "data/device/config_helper.h"
#include "data/records/market/market_messages.h"
#include "data/records/player/profile.h"
#include "net/store/economy/market.h"
#include "net/store/garage/cars.h"
#include "net/store/player.h"
#include "net/store/social/profile.h"

namespace data::QuorUtils {

namespace Store = net::DataManagerStatic;

Shared<PlayerData> GetPlayerData() {
    return Store::PlayerData();
}

String GetPlayerDescription() {
    return Store::ProfileDescription();
}

List<Shared<CarData>> GetCarDataOwnedList() {
    return Store::CarDataOwnerList();
}

List<int> GetCarIntOwnedList() {
    const auto cars = GetCarDataOwnedList();
    // A null list stays null instead of becoming empty, so a caller can tell "not loaded" from
    // "owns no cars".
    return cars.IsNull() ? nullptr : cars.Select(&CarData::Id);
}

PlayerDecorateData GetPlayerProfileDecorateData() {
    return DecorateDataOf(*Store::PlayerData());
}

// Needs a loaded player. The name, id and accessories are read from the player's record, and the
// rest comes from the store's profile functions.
Shared<UserProfileData> GetPlayerProfileData() {
    const auto player = Store::PlayerData();
    return New<UserProfileData>({.AccountId = player->AccountId,
                                 .NickName = player->NickName,
                                 .FavoriteCars = Store::ProfileFavoriteCars(),
                                 .AccessoryDatas = player->AccessoryDatas,
                                 .FirstPlaceCount = Store::ProfileFistPlaceCount(),
                                 .PvPFirstPlaceCount = Store::ProfilePvpFirstPlaceCount(),
                                 .RegisteredDate = Store::RegisteredDate()});
}

Task<String> GetAccountNickName(String accountId) {
    const auto reply = co_await Store::GetOtherProfile(New<GetOtherProfileRequestData>({.AccountId = accountId}));
    // The request can fail in two ways, with no reply at all or with a reply that carries another
    // code. The payload is read only after both are ruled out.
    if (!reply || reply->returnCode != ReturnCode::OK) co_return "";

    co_return ConfigHelper::ProtobufDeserialize<Shared<GetOtherProfileResponseData>>(reply->data)->displayName;
}

Shared<BattleChestInfo> GetPlayerBattleChestInfo() {
    if (const auto player = Store::PlayerData()) return player->BattleChestInfo;

    // The blank is made anew on each call and is not put into the store, so changes to it are
    // lost. Its two collections are created so that a reader can go through them without a null
    // check.
    const auto blank = New<BattleChestInfo>();
    blank->Progress = decltype(blank->Progress)::New();
    blank->ChestItems = decltype(blank->ChestItems)::New();
    return blank;
}

// Unlike the blank record above, this gives null when there is no player or no chest record.
List<Shared<BattleChestItem>> GetAllBattleChestItems() {
    const auto player = Store::PlayerData();
    return player && player->BattleChestInfo ? player->BattleChestInfo->ChestItems : nullptr;
}

// Only a missing list is caught here; the index has to be that of an existing slot.
Shared<BattleChestItem> GetBattleChestItemFromIndex(int index) {
    const auto slots = GetAllBattleChestItems();
    return slots.IsNull() ? nullptr : slots[index];
}

Task<List<Shared<MarketBillData>>> GetMyUnclaimedBills() {
    const auto history = co_await Store::GetMarketSellHistory();
    // Null means that no history came, while an empty list means that all sales in it have been
    // claimed.
    if (!history) co_return nullptr;

    co_return history->MarketBillDatas.Where([](const auto& bill) { return !bill->HasBeenClaimed; });
}

}  // namespace data::QuorUtils
