#include "menu/showroom/data/showroom_data_manager.h"

#include "common/time/delays.h"
#include "data/config/game_flags.h"
#include "data/config/showroom_queries.h"
#include "data/rules/showroom/points.h"
#include "engine/core/describe.h"
#include "menu/showroom/data/showroom_notify.h"
#include "menu/showroom/data/showroom_state.h"
#include "menu/showroom/data/subject_int.h"
#include "menu/showroom/events.h"
#include "net/store/account/account.h"
#include "net/store/menu_slots.h"
#include "net/store/player.h"
#include "net/store/social/friends.h"
#include "net/store/social/showroom.h"
#include "services/events/chat_events.h"
#include "services/events/friend_events.h"

namespace menu {

DESCRIBE(ShowRoomDataManager, FIELD(isMineShowRoom), FIELD(currentShowRoomId));

namespace {

template <class Member>
auto Read(Member member) {
    const auto manager = ShowRoomDataManager::Instance();
    using Value = std::remove_cvref_t<decltype(std::invoke(member, *manager))>;
    return manager ? std::invoke(member, *manager) : Value();
}

}  // namespace

Shared<data::ShowRoomData> ShowRoomDataManager::ShowRoomData() {
    return Read(&ShowRoomDataManager::_showRoomData);
}

Shared<data::PlayerData> ShowRoomDataManager::PlayerData() {
    return IsMineShowRoom() ? DataManagerStatic::PlayerData() : Read(&ShowRoomDataManager::_playerData);
}

List<Shared<ShowRoomVisitTime>> ShowRoomDataManager::VisitHistoryData() {
    return Read(&ShowRoomDataManager::_visitHistoryData);
}

List<Shared<PlayerInfoLeaderboard>> ShowRoomDataManager::FriendData() {
    return Read(&ShowRoomDataManager::_friendData);
}

List<Shared<ShowRoomInfoData>> ShowRoomDataManager::FriendShowRoomData() {
    return Read(&ShowRoomDataManager::_friendShowRoomData);
}

bool ShowRoomDataManager::IsMineShowRoom() {
    const auto manager = Instance();
    return manager && manager->isMineShowRoom->Value();
}

String ShowRoomDataManager::CurrentShowRoomId() {
    const auto manager = Instance();
    return manager ? manager->currentShowRoomId->Value() : std::string();
}

Shared<ShowRoomlevel> ShowRoomDataManager::LevelConfig() {
    const auto shown = ShowRoomData();
    return shown ? ConfigData::GetShowRoomLevelConfig(shown->Level) : nullptr;
}

Shared<data::ShowRoomConfig> ShowRoomDataManager::ShowRoomConfig() {
    return ConfigData::GetShowRoomConfig();
}

bool ShowRoomDataManager::IsAnyActivedSlot() {
    const auto manager = Instance();
    return manager && manager->HasCarAbove(ShowRoomSlotState::Equiped);
}

bool ShowRoomDataManager::IsAnyClaimableSlot() {
    const auto manager = Instance();
    return manager && manager->HasCarAbove(ShowRoomSlotState::Actived);
}

bool ShowRoomDataManager::HasCarAbove(ShowRoomSlotState state) const {
    return _showRoomData && _showRoomData->ShowRoomCarSlots.Any([&](const auto& slot) {
        return slot->Data && slot->Data->Type == ShowRoomItemType::Car && slot->State > state;
    });
}

Task<Shared<data::PlayerData>> ShowRoomDataManager::GetPlayerDataByAccountId(String accountId) {
    const auto player = DataManagerStatic::PlayerData();
    if (player && player->AccountId == accountId) co_return player;
    co_return co_await DataManagerStatic::GetPlayerDataByAccountId(accountId);
}

void ShowRoomDataManager::WhenCreated() {
    ConfigData::Flags().IsInShowRoom = true;
    MonoSingleton::WhenCreated();
    ShowRoomEventManager::UpdateVisitorHistory.Set(Bind(this, [this] { ReloadVisitHistory(); }));
    // The server has the new friend's showroom a moment after the social link has told of them.
    ShowRoomEventManager::UpdateFriend.Set(
        Bind(this, [this] { Helper::Delay(this, 2, [this] { ReloadFriendShowRoom(); }); }));
    MenuSlots::SetShowRoomTotalDecorationPoint.Set(
        [](int points) { SubjectIntManager::SetValue(SubjectName::ShowRoomTotalDecorationPoint, points); });
}

void ShowRoomDataManager::WhenDestroyed() {
    ConfigData::Flags().IsInShowRoom = false;
    ShowRoomUtilities::Current().IsInShowRoom = false;  // A notice leads to the menu past the showroom's own way out.
    MonoSingleton::WhenDestroyed();
}

Task<> ShowRoomDataManager::LoadShowRoomData() {
    co_await LoadCurrentShowRoomData();
    co_await LoadPanelData();
}

Task<> ShowRoomDataManager::LoadCurrentShowRoomData() {
    const bool isMine = ShowRoomUtilities::IsMineShowRoom();
    const auto ownerId = ShowRoomUtilities::CurrentShowRoomID();
    const auto owner = std::exchange(ShowRoomUtilities::Current().OtherPlayerData, nullptr);
    _playerData = owner && owner->AccountId == ownerId ? owner : co_await GetPlayerDataByAccountId(ownerId);
    currentShowRoomId->SetValue(ownerId.Str());
    isMineShowRoom->SetValue(isMine);
    _showRoomData = ShowRoomUtilities::Current().CurrentShowRoomData;
    if (isMine) UpdateShowRoomPoint();
}

Task<> ShowRoomDataManager::LoadPanelData() {
    if (!IsMineShowRoom()) {
        // A visit is not announced while the social link is down.
        EventManager::SendShowRoomVisitorRequest.CallIfSet(CurrentShowRoomId());
        co_return;
    }
    co_await LoadVisitHistoryData();
    co_await LoadFriendShowRoomData();
}

Task<> ShowRoomDataManager::LoadVisitHistoryData() {
    if (!IsMineShowRoom()) co_return;
    const auto history = co_await DataManagerStatic::GetShowRoomVisitorDatas();
    if (!history || history->VisitTimes.IsEmpty()) co_return;
    _visitHistoryData = history->VisitTimes;
    ShowRoomNotifyManager::Tell(ShowRoomNotifyEvent::VisitorCount, _visitHistoryData.Count());
}

Task<> ShowRoomDataManager::LoadFriendShowRoomData() {
    _friendData = co_await DataManagerStatic::GetFriends(FriendStatus::Accept);
    if (!_playerData) co_return;
    const auto showRooms = co_await DataManagerStatic::GetFriendShowRoomData();
    if (showRooms.IsNull()) co_return;
    _friendShowRoomData = showRooms.Where([&](const auto& showRoom) {
        return _friendData.Any([&](const auto& player) { return player->AccountID == showRoom->AccountID; });
    });
    ShowRoomNotifyManager::Tell(ShowRoomNotifyEvent::FriendInvitationAccept, _friendShowRoomData.Count());
}

void ShowRoomDataManager::UpdateShowRoomPoint() {
    if (!_showRoomData) return;
    auto& points = _showRoomData->ShowRoomPoint;
    if (!points) points = New<ShowRoomPoint>();
    points->LevelPoint = Rules::ShowRoomLevelPoint(_showRoomData->Level);
    const auto player = DataManagerStatic::PlayerData();
    points->CarPoint = player ? Rules::ShowRoomCarPoint(_showRoomData->ShowRoomCarSlots, player->CarDatas) : 0;
    ShowRoomEventManager::OnReloadUI.Raise();
}

Task<> ShowRoomDataManager::ReloadVisitHistory() {
    co_await LoadVisitHistoryData();
    OnVisitHistoryReloaded.Raise();
}

Task<> ShowRoomDataManager::ReloadFriendShowRoom() {
    co_await LoadFriendShowRoomData();
    OnFriendShowRoomReloaded.Raise();
}

}  // namespace menu
