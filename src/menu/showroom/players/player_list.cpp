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

    const auto wire = [this](const Weak<Button>& button, Action<> act) {
        button->OnClick.RemoveAll();
        button->OnClick += Bind(this, [this, act] {
            _selectPopup->GetObject()->SetActive(false);
            act();
        });
    };
    _selectPopup->SetPlayerName(cell->PlayerName.Str());
    wire(_selectPopup->ViewProfile, [id] { LookUpShowRoomOf(id); });
    wire(_selectPopup->EnterShowRoom, Bind(this, [this, id] { OnGoToOtherShowRoomButton(id); }));
    PlaceBeside(*cell->GetTransform());
    _selectPopup->GetObject()->SetActive(true);
}

void ShowRoomPlayerList::PlaceBeside(const Transform& row) {
    const auto list = RectTransform::Of(GetObject());
    const auto popup = RectTransform::Of(_selectPopup);
    const auto middle = list->InverseTransformPoint(row.Position());
    auto place = middle + _popupOffset;
    if (place.y - popup->Height() / 2 < list->LocalRect().y) place = middle - _popupOffset;
    popup->SetPosition(list->TransformPoint(place));
}

Task<> ShowRoomPlayerList::OnGoToOtherShowRoomButton(String accountId) {
    if (co_await VisitShowRoomOf(accountId)) OnGotoShowRoomCompleted.Raise();
}

}  // namespace menu
