/*
 * Gives access to the account's player record: reads it with defaults for when none is loaded,
 * replaces it and saves it. Replacing goes through SetPlayerData, which also drops the views
 * derived from the old record, and the resets call it with null before they clear anything else.
 */
#include "net/store/player.h"

#include <algorithm>
#include <limits>

#include "data/device/config.h"
#include "data/records/quest/collection.h"
#include "engine/platform/screen.h"
#include "net/offline/local_account.h"
#include "net/store/state.h"
#include "services/user/forget_player.h"

namespace net::DataManagerStatic {
namespace {

/// More than an `int` holds counts as the most that it holds.
int ToAmount(std::int64_t owned) {
    // The limit is applied before the cast: 3,000,000,000 gives 2,147,483,647, where a bare cast
    // would give a negative number.
    return static_cast<int>(std::min<std::int64_t>(owned, std::numeric_limits<int>::max()));
}

}  // namespace

Shared<data::PlayerData> PlayerData() {
    return Account()._playerData;
}

void SetPlayerData(Shared<data::PlayerData> player) {
    auto& views = Account().Views;
    // Emptied, so that a screen which still holds one does not show the old accessories.
    views._accessoryDataOwnedByType.Clear();
    views._accessoryDataNewByType.Clear();
    views._accessoryDataByCarId.Clear();
    views._accessoryDatasNewByCar.Clear();
    views = {};
    Account()._playerData = std::move(player);
    UpdateLocalUserData();  // From now on the twins must change this record, and not an older one.
}

void UpdateLocalUserData() {
    LocalDatabaseManager::SaveUserData(PlayerData());
}

int CurrentGold() {
    return PlayerData() ? ToAmount(PlayerData()->Gold) : 0;
}

int CurrentCash() {
    return PlayerData() ? ToAmount(PlayerData()->Cash) : 0;
}

int CurrentLevel() {
    return PlayerData() ? PlayerData()->Level : 1;
}

int CurrentExp() {
    return PlayerData() ? PlayerData()->Exp : 0;
}

String AccountID() {
    return PlayerData() && !PlayerData()->AccountId.IsNull() ? PlayerData()->AccountId : "Default Account";
}

String NickName() {
    return PlayerData() && !PlayerData()->NickName.IsNull() ? PlayerData()->NickName : "PLAYER";
}

int PlayerRegionId() {
    return PlayerData() ? PlayerData()->RegionID : 0;
}

int AvatarId() {
    return PlayerData() ? PlayerData()->AvatarId : 0;
}

int FrameBorderID() {
    return PlayerData() ? PlayerData()->BorderId : 0;
}

void ManualReload() {
    SetPlayerData(nullptr);
}

void ResetStaticData() {
    SetPlayerData(nullptr);
    Account().ShowRoomData = nullptr;
}

void ResetPlayerData() {
    // Has to come before the account is replaced, because it reaches the old view collections
    // through the account in order to empty them.
    SetPlayerData(nullptr);
    Account()._mailDatas.Clear();
    Account() = {};
    Config::Current().IsPlayed = false;
    UserData::ForgetPlayer();
}

void ResetValue() {
    ThisRun().isUpdateTimeLogin = true;
}

float ScreenWidth() {
    // The width follows the screen's proportions at the fixed height: 1080 by 2400 pixels give
    // 1920 / 2400 * 1080 = 864.
    return ScreenHeight() / static_cast<float>(Screen::Height()) * static_cast<float>(Screen::Width());
}

}  // namespace net::DataManagerStatic
