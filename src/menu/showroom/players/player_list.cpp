#include "menu/showroom/players/player_list.h"

#include "data/records/social/chat.h"
#include "engine/core/describe.h"
#include "menu/showroom/players/visit.h"
#include "net/store/player.h"
#include "services/events/friend_events.h"

namespace menu {

DESCRIBE(ShowRoomPlayerList, FIELD(_list), FIELD(_nobody), FIELD(_selectPopup), FIELD(_popupOffset),
         FIELD(OnGotoShowRoomCompleted));

Task<> ShowRoomPlayerList::LoadCheckOnlineAccountData(List<String> accountIds) {
    if (accountIds.IsEmpty() || !EventManager::CheckAccountsOnline) co_return;
    const auto answer = co_await EventManager::CheckAccountsOnline(accountIds);
    if (!IsAlive()) co_return;

    _onlineAccountData = answer ? answer->OnlineAccounts : Dictionary<String, bool>();
    _list->Refresh();
}

void ShowRoomPlayerList::SelectCell(Weak<ShowRoom_FriendItemBase> cell) {
    const auto id = cell->UserAccountID;
    if (_selectPopup->GetObject()->IsActiveSelf() || id == DataManagerStatic::AccountID()) return;

    _selectPopup->SetPlayerName(cell->PlayerName.Str());
    _selectPopup->ViewProfile->OnClick.RemoveAll();
    _selectPopup->ViewProfile->OnClick += [id] { LookUpShowRoomOf(id); };
    _selectPopup->EnterShowRoom->OnClick.RemoveAll();
    _selectPopup->EnterShowRoom->OnClick += Bind(this, [this, id] { OnGoToOtherShowRoomButton(id); });
    _selectPopup->GetTransform()->SetPosition(cell->GetTransform()->Position() + _popupOffset);
    _selectPopup->GetObject()->SetActive(true);
}

Task<> ShowRoomPlayerList::OnGoToOtherShowRoomButton(String accountId) {
    if (co_await VisitShowRoomOf(accountId)) OnGotoShowRoomCompleted.Raise();
}

}  // namespace menu
