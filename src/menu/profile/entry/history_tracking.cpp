#include "menu/profile/entry/history_tracking.h"

#include "common/events/static_event_broker.h"
#include "data/config/profile_queries.h"
#include "data/records/values/identifi_data.h"
#include "data/wire/describe_record.h"
#include "data/wire/protobuf_serializer.h"
#include "engine/core/global.h"
#include "engine/platform/files.h"
#include "engine/platform/platform.h"
#include "menu/profile/events.h"
#include "net/store/account/player_lookups.h"
#include "net/store/player.h"
#include "net/store/social/profile.h"
#include "services/events/loading_events.h"
#include "services/time/server_clock.h"

namespace menu {

DESCRIBE(ProfileHistoryTrackingData, WIRE(1, AccountId), WIRE(2, LastCalculatedTotalDuration),
         WIRE(3, LastDurationPlayed));
DESCRIBE(OwnedCarTrackingData, WIRE(1, AccountId), WIRE(2, Cars));
DESCRIBE(ProfileHistoryTracking);
DESCRIBE(ProfileUnlockAvatarSupporter, FIELD(_tracking));

namespace {

struct ProfileHistory {
    Shared<ProfileHistoryTrackingData> DurationTracking = New<ProfileHistoryTrackingData>();
    Shared<OwnedCarTrackingData> OwnedCarsTracking = New<OwnedCarTrackingData>();
};

std::filesystem::path DurationFile() {
    return Platform::PersistentFolder() / "LastDurationPlayed.dat";
}
std::filesystem::path OwnedCarsFile() {
    return Platform::PersistentFolder() / "OwnedCars.dat";
}

template <class Record>
void SaveTData(const std::filesystem::path& file, const Shared<Record>& record) {
    Guarded("Cant save data", [&] { Files::Write(file, ProtobufSerializer::Serialize(record)); });
}

/// The record of that account, or a blank one that replaces it.
template <class Record>
Shared<Record> LoadTData(const std::filesystem::path& file, const String& accountId) {
    try {
        if (Files::Exists(file)) {
            const auto record = ProtobufSerializer::Deserialize<Shared<Record>>(Files::ReadBytes(file));
            if (record->AccountId == accountId) return record;
        }
    } catch (const Error& error) {
        Log::Info("Cant get data, create new: {}", error.what());
    }
    const auto blank = New<Record>();
    blank->AccountId = accountId;
    SaveTData(file, blank);
    return blank;
}

int OwnSecondsPlayed() {
    return static_cast<int>(DataManagerStatic::PlayerData()->TotalInGameSeconds);
}

void AskServerTime() {
    EventManager::RequestCurrentTimeFromChatServer.CallIfSet();
}

}  // namespace

void ProfileHistoryTracking::WhenCreated() {
    Broker().OnCompleteLoadingMainMenu += Bind(this, &ProfileHistoryTracking::InitFirstTime);
    Broker().OnFinishLoadingEveryEvents += Bind(this, &ProfileHistoryTracking::ReTryInIt);
}

void ProfileHistoryTracking::WhenDestroyed() {
    Broker().OnCompleteLoadingMainMenu -= Bind(this, &ProfileHistoryTracking::InitFirstTime);
    Broker().OnFinishLoadingEveryEvents -= Bind(this, &ProfileHistoryTracking::ReTryInIt);
}

void ProfileHistoryTracking::InitFirstTime() {
    if (_shouldStart) return;
    AskServerTime();
    if (DataManagerStatic::PlayerData()) InitTracking();
}

void ProfileHistoryTracking::ReTryInIt() {
    if (!_shouldStart && DataManagerStatic::PlayerData()) InitTracking();
}

void ProfileHistoryTracking::InitTracking() {
    LoadDataAll();
    _lastRecordedTime = RequestResponeHandler::UtcNow();
}

void ProfileHistoryTracking::LoadDataAll() {
    const auto account = DataManagerStatic::AccountID();
    auto& history = Global<ProfileHistory>();
    history.DurationTracking = LoadTData<ProfileHistoryTrackingData>(DurationFile(), account);
    history.OwnedCarsTracking = LoadTData<OwnedCarTrackingData>(OwnedCarsFile(), account);
}

List<int> ProfileHistoryTracking::GetOwnedCarHistory() const {
    return Global<ProfileHistory>().OwnedCarsTracking->Cars;
}

void ProfileHistoryTracking::SavedOwnCarHistory(List<int> newHistory) {
    const auto tracking = Global<ProfileHistory>().OwnedCarsTracking;
    tracking->Cars = std::move(newHistory);
    SaveTData(OwnedCarsFile(), tracking);
}

ProfileHistoryTracking::PlayTime ProfileHistoryTracking::GetTotalTime() const {
    constexpr int unknownTotal = 100, impossibleTotal = 40260;
    if (!DataManagerStatic::PlayerData()) return {0, unknownTotal};

    const double elapsed = (RequestResponeHandler::UtcNow() - _lastRecordedTime).TotalSeconds();
    const int seconds = std::max(0, static_cast<int>(elapsed));
    const auto total = static_cast<std::int64_t>(seconds) + DataManagerStatic::PlayerData()->TotalInGameSeconds;
    if (static_cast<int>(total) >= 0) return {seconds, static_cast<int>(total)};
    Log::Info("final total time is less than 0 final: {}, player: {}", static_cast<int>(total), OwnSecondsPlayed());
    return {seconds, impossibleTotal};
}

void ProfileHistoryTracking::TrySaveDuration(int increase) {
    if (!DataManagerStatic::PlayerData()) return;
    const auto tracking = Global<ProfileHistory>().DurationTracking;
    tracking->LastCalculatedTotalDuration = OwnSecondsPlayed();
    tracking->LastDurationPlayed = increase;
    SaveTData(DurationFile(), tracking);
}

Task<> ProfileHistoryTracking::SendOnlineDurationToServer() {
    constexpr float retrySeconds = 10;
    if (co_await Report(Global<ProfileHistory>().DurationTracking->LastDurationPlayed)) co_return;
    co_await WaitSeconds(retrySeconds, DestructionToken());
    co_await Report(0);
}

Task<bool> ProfileHistoryTracking::Report(int seconds) {
    const auto reply = co_await DataManagerStatic::UpdateProfileTotalInGameTime(seconds);
    if (!reply || reply->returnCode != ReturnCode::OK) co_return false;
    _lastRecordedTime = RequestResponeHandler::UtcNow();
    _shouldStart = true;
    co_return true;
}

void ProfileUnlockAvatarSupporter::WhenCreated() {
    EventManager::CheckUnlockAvatarBasedOnNewCars +=
        Bind(this, &ProfileUnlockAvatarSupporter::HandleCheckUnlockAvatarBasedOnNewCars);
}

void ProfileUnlockAvatarSupporter::WhenDestroyed() {
    EventManager::CheckUnlockAvatarBasedOnNewCars -=
        Bind(this, &ProfileUnlockAvatarSupporter::HandleCheckUnlockAvatarBasedOnNewCars);
}

/// Without an answer the cars stay new, until the profile is opened again.
Task<> ProfileUnlockAvatarSupporter::HandleCheckUnlockAvatarBasedOnNewCars() {
    const auto known = _tracking->GetOwnedCarHistory();
    const auto owned = QuorUtils::GetCarIntOwnedList();
    if (owned.Any([&](int car) { return !known.Contains(car); })) {
        if (!co_await DataManagerStatic::UnlockAvatarsBasedOnNewCars() || !IsAlive()) co_return;
        EventManager::UpdateProfileCellsVisualOnUnlockNewCars.Raise();
    }
    _tracking->SavedOwnCarHistory(owned);
}

}  // namespace menu
