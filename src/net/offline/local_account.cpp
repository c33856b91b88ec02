#include "net/offline/local_account.h"

#include "data/device/config.h"
#include "data/records/cars/car_data.h"
#include "data/rules/player/new_account.h"
#include "engine/json/json_convert.h"
#include "engine/platform/preferences.h"
#include "net/offline/local_database.h"
#include "net/offline/pending_calls.h"

namespace net::LocalDatabaseManager {
namespace {

constexpr std::string_view CarInsIdNewAccKey = "CarInsIdNewAccKey";

void SetDefaultUserData() {
    Database().Disk->SaveTData(DataFile::User, Cached().GetAccountResponseData = GetNewAccount(),
                               "SetDefaultUserData_error ");
}

}  // namespace

void SaveUserData(const Shared<PlayerData>& playerData) {
    if (!playerData) return;
    if (HasServerAccountId(*playerData)) LearnAccountId(playerData->AccountId);
    Database().Disk->SaveTDataAsync(DataFile::User, Cached().GetAccountResponseData = playerData);
}

void WriteWaitingSaves() {
    Database().Disk->Flush();
}

Shared<PlayerData> StoredUserData() {
    auto& player = Cached().GetAccountResponseData;
    if (!player) player = Database().Disk->LoadTData<Shared<PlayerData>>(DataFile::User);
    return player;
}

Shared<PlayerData> LoadUserData() {
    if (!StoredUserData()) SetDefaultUserData();
    return Cached().GetAccountResponseData;
}

bool HasPlayerOf(const String& accountId) {
    return !!DatabaseOf(accountId).Disk->LoadTData<Shared<PlayerData>>(DataFile::User);
}

void KeepPlayerOf(const String& accountId, const Shared<PlayerData>& player) {
    DatabaseOf(accountId).Disk->SaveTData(DataFile::User, player);
}

bool IsAheadOf(const PlayerData& fromServer) {
    const auto player = StoredUserData();
    const bool isSameAccount = player && (!HasServerAccountId(*player) || player->AccountId == fromServer.AccountId);
    return isSameAccount && IsNeedUpdate();
}

Shared<PlayerData> GetNewAccount() {
    const auto player = Rules::MakeNewAccount(Config::Current().DeviceId, DateTime::UtcNow());
    const auto carIds = player->CarDatas.Select([](const Shared<CarData>& car) { return car->InstanceID; });
    if (!carIds.IsEmpty()) Config::SetString(CarInsIdNewAccKey, ToJson(New<NewDataLocal>({.CarInstanceIds = carIds})));
    return player;
}

bool IsNewAccount() {
    const auto player = StoredUserData();
    return player && player->AccountId.IsNullOrEmpty();
}

bool HasServerAccountId(const PlayerData& player) {
    return !player.AccountId.IsNullOrEmpty() && player.AccountId != UnknownAccountId;
}

Shared<NewDataLocal> GetNewDataLocal() {
    const auto json = Preferences::GetString(CarInsIdNewAccKey);
    if (!IsNewAccount() || json.empty()) return nullptr;
    return New<NewDataLocal>({.CarInstanceIds = FromJson<Shared<NewDataLocal>>(json)->CarInstanceIds.Copy()});
}

void ClearGetNewDataLocal() {
    Preferences::DeleteKey(CarInsIdNewAccKey);
}

void SetAccountId() {
    if (!IsNewAccount()) return;
    const auto player = StoredUserData();
    player->AccountId = UnknownAccountId;
    // At once: after a crash the account would be handed over again, without its cars.
    Database().Disk->SaveTData(DataFile::User, player);
}

}  // namespace net::LocalDatabaseManager
