#include "menu/showroom/popups/select_popup.h"

#include "engine/core/describe.h"
#include "engine/gui/text/rich_text.h"

namespace menu {

DESCRIBE(ShowRoom_SelectPopup, FIELD(ViewProfile), FIELD(EnterShowRoom), FIELD(AddFriend).Optional(),
         FIELD(_friendStatus), FIELD(_playerName));

void ShowRoom_SelectPopup::SetPlayerName(const std::string& playerName) {
    _playerName->SetText(EscapeRichText(playerName));
}

void ShowRoom_SelectPopup::SetFriendStatus(FriendStatus status) {
    const int shown = status == FriendStatus::Accept ? 2 : status == FriendStatus::Request ? 1 : 0;
    for (int index = 0; index < std::ssize(_friendStatus); ++index) _friendStatus[index]->SetActive(index == shown);
}

}  // namespace menu
