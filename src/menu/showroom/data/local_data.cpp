#include "menu/showroom/data/local_data.h"

#include "common/files/json_preferences.h"
#include "engine/core/describe.h"
#include "menu/showroom/data/showroom_state.h"
#include "services/time/server_clock.h"

namespace menu {

DESCRIBE(ShowRoomLocalData, FIELD(ReceiveTimes));
DESCRIBE(ShowRoomLocalDataManager);

namespace {

std::string LocalDataKey(const std::string& accountId) {
    return "SHOW_ROOM_LOCAL_DATA_" + accountId;
}

}  // namespace

void ShowRoomLocalData::AddReceiveTimes(const String& otherAccountId) {
    ReceiveTimes.Set(otherAccountId, RequestResponeHandler::UtcNow());
}

Dictionary<String, DateTime> ShowRoomLocalData::GetReceiveTimes() {
    const auto today = RequestResponeHandler::UtcNow().Date();
    for (const auto& [account, time] : ReceiveTimes.Copy()) {
        if (time < today) ReceiveTimes.Remove(account);
    }
    return ReceiveTimes;
}

Shared<ShowRoomLocalData> ShowRoomLocalDataManager::GetShowRoomLocalData() {
    if (_showRoomLocalData) return _showRoomLocalData;

    _playerId = ShowRoomUtilities::MineShowRoomID().Str();
    try {
        _showRoomLocalData = New<ShowRoomLocalData>(Helper::LoadPref<ShowRoomLocalData>(LocalDataKey(_playerId)));
    } catch (const FormatError& error) {
        Log::Warning("The showroom's record on this device is damaged: {}", error.what());
        _showRoomLocalData = New<ShowRoomLocalData>();
    }
    SaveData();
    return _showRoomLocalData;
}

void ShowRoomLocalDataManager::SaveData() const {
    if (_showRoomLocalData) Helper::SavePref(LocalDataKey(_playerId), *_showRoomLocalData);
}

void ShowRoomLocalDataManager::DeleteData() {
    Preferences::DeleteKey(LocalDataKey(_playerId));
    _showRoomLocalData = nullptr;
}

void ShowRoomLocalDataManager::WhenDestroyed() {
    SaveData();
    MonoSingleton::WhenDestroyed();
}

}  // namespace menu
