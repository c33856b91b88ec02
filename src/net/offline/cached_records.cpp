#include "net/offline/cached_records.h"

#include "net/offline/local_database.h"

namespace net::LocalDatabaseManager {
namespace {

template <class T>
void LoadCached(DataFile file, T& cached) {
    if (const auto record = Database().Disk->LoadTData<T>(file); record != nullptr) cached = record;
}

void LoadCached(DataFile file, List<Shared<MailData>>& cached) {
    if (const auto mails = Database().Disk->LoadTData<List<Shared<MailData>>>(file); !mails.IsNull()) cached = mails;
}

}  // namespace

CachedRecords& Cached() {
    return Database().Records;
}

void LoadVersionData() {
    LoadCached(DataFile::Version, Cached().GetVersionResponseData);
}

void LoadMailData() {
    LoadCached(DataFile::Mail, Cached().GetMailResponseData);
}

void LoadFriendData() {
    LoadCached(DataFile::Friend, Cached().GetFriendResponseData);
}

void LoadProfileData() {
    LoadCached(DataFile::Profile, Cached().GetProfileResponseData);
}

void LoadDailyGiftData() {
    LoadCached(DataFile::DailyGift, Cached().GetDailyGiftResponseData);
}

void LoadBattleChestData() {
    LoadCached(DataFile::BattleChest, Cached().GetChestResponseData);
}

void LoadLeaderBoardData() {
    LoadCached(DataFile::Leaderboard, Cached().GetLeaderboardResponseData);
}

void LoadOldLeaderBoardData() {
    LoadCached(DataFile::OldLeaderBoard, Cached().GetOldLeaderboardResponseData);
}

void LoadQuestData() {
    LoadCached(DataFile::Quest, Cached().GetQuestsResponseData);
}

void SaveVersionData(const Shared<GetVersionResponseData>& record) {
    Database().Disk->SaveTDataAsync(DataFile::Version, Cached().GetVersionResponseData = record);
}

void SaveMailData(const List<Shared<MailData>>& record) {
    if (record.IsNull()) return;
    Database().Disk->SaveTDataAsync(DataFile::Mail, Cached().GetMailResponseData = record);
}

void SaveFriendData(const Shared<GetFriendResponseData>& record) {
    Database().Disk->SaveTDataAsync(DataFile::Friend, Cached().GetFriendResponseData = record);
}

void SaveProfileData(const Shared<GetProfileResponseData>& record) {
    Database().Disk->SaveTDataAsync(DataFile::Profile, Cached().GetProfileResponseData = record);
}

void SaveDailyGiftData(const Shared<GetDailyGiftResponseData>& record) {
    // Only the reply to a claim says what it gave, which may hang on the cars that the player had then.
    constexpr int DaysKept = 7;
    if (!Cached().GetDailyGiftResponseData) LoadDailyGiftData();
    const auto held = Cached().GetDailyGiftResponseData;
    if (record && held) record->Given = held->Given;
    if (record && record->Claimed && !record->Rewards.IsEmpty()) {
        record->Given.Set(record->RewardDay, New<DailyGiftReward>({record->Rewards}));
        record->Given.Remove(record->RewardDay - DaysKept);
    }
    Database().Disk->SaveTDataAsync(DataFile::DailyGift, Cached().GetDailyGiftResponseData = record);
}

void SaveBattleChestData(const Shared<GetChestResponseData>& record) {
    Database().Disk->SaveTData(DataFile::BattleChest, Cached().GetChestResponseData = record);
}

void SaveLeaderBoardData(const Shared<GetLeaderBoardDataResponse>& record) {
    Database().Disk->SaveTData(DataFile::Leaderboard, Cached().GetLeaderboardResponseData = record);
}

void SaveNewLeaderboardDataResponse(const Shared<GetLeaderBoardDataResponse>& record) {
    Database().Disk->SaveTData(DataFile::OldLeaderBoard, Cached().GetOldLeaderboardResponseData = record);
}

void SaveQuestData(const Shared<GetQuestsResponseData>& record) {
    Database().Disk->SaveTData(DataFile::Quest, Cached().GetQuestsResponseData = record);
}

void SaveRoutineTriggerResponseData(const Shared<GetRoutineTriggerAllResponse>& record) {
    Database().Disk->SaveTDataAsync(DataFile::RoutineTrigger, record);
}

void SaveCollectionData(const Shared<CollectionData>& record) {
    Database().Disk->SaveTData(DataFile::Collection, record);
}

List<Shared<OpenMultipleChestRequestData>> LoadOwedChests() {
    return Database().Disk->LoadTData<List<Shared<OpenMultipleChestRequestData>>>(DataFile::OwedChests);
}

void SaveOwedChests(const List<Shared<OpenMultipleChestRequestData>>& wins) {
    Database().Disk->SaveTData(DataFile::OwedChests, wins);
}

Shared<GetLeaderBoardDataResponse> GetOldGetLeaderBoardDataResponse() {
    LoadOldLeaderBoardData();
    return Cached().GetOldLeaderboardResponseData;
}

}  // namespace net::LocalDatabaseManager
