#include "menu/showroom/players/player_panels.h"

#include "data/records/rank/leaderboard.h"
#include "engine/core/describe.h"
#include "menu/showroom/data/showroom_data_manager.h"

namespace menu {

DESCRIBE(ShowRoom_FriendPanel, FIELD(_players));
DESCRIBE(ShowRoom_VisitorHistory, FIELD(_players));

void ShowRoom_FriendPanel::WhenCreated() {
    ShowRoom_Panel::WhenCreated();
    if (const auto data = ShowRoomDataManager::Instance())
        data->OnFriendShowRoomReloaded += Bind(this, &ShowRoom_FriendPanel::ReloadData);
}

void ShowRoom_FriendPanel::ReloadData() {
    if (!IsEnabled()) return;
    const auto showRooms = ShowRoomDataManager::FriendShowRoomData();
    _players->Show<ShowRoom_FriendItem>(showRooms, [](ShowRoom_FriendItem& cell, const auto& showRoom) {
        cell.SetInfor(*showRoom);
        cell.SetShowRoom(showRoom->Level, showRoom->ShowRoomPoint);
    });
    _players->LoadCheckOnlineAccountData(showRooms.Select(&ShowRoomInfoData::AccountID));
}

void ShowRoom_VisitorHistory::WhenCreated() {
    ShowRoom_Panel::WhenCreated();
    if (const auto data = ShowRoomDataManager::Instance())
        data->OnVisitHistoryReloaded += Bind(this, &ShowRoom_VisitorHistory::ReloadData);
}

void ShowRoom_VisitorHistory::ReloadData() {
    if (!IsEnabled()) return;
    const auto visits = ShowRoomDataManager::VisitHistoryData();
    _players->Show<ShowRoom_VisitorCell>(visits, [](ShowRoom_VisitorCell& cell, const auto& visit) {
        cell.SetInfor(*visit->PlayerData);
        cell.SetVisitTime(visit->VisitTime);
    });
    _players->LoadCheckOnlineAccountData(visits.Select([](const auto& visit) { return visit->PlayerData->AccountID; }));
}

}  // namespace menu
