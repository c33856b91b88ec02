#include "menu/showroom/players/player_cell.h"

#include "common/text/ui_text_content.h"
#include "engine/core/describe.h"
#include "engine/gui/text/rich_text.h"
#include "engine/text/format.h"
#include "menu/shared/chat/chat_item_instance.h"

namespace menu {

DESCRIBE(ShowRoom_FriendItemBase, FIELD(_portrait), FIELD(_nameTxt), FIELD(_onlineTxt), FIELD(_statusIcon),
         FIELD(_statusIconSprites), METHOD(Select));
DESCRIBE(ShowRoom_FriendItem, FIELD(_level), FIELD(_points));
DESCRIBE(ShowRoom_VisitorCell, FIELD(_elapsedVisitTime));

void ShowRoom_FriendItemBase::ShowPlayer(int avatarId, int borderId, int regionId) {
    _portrait->Show(avatarId, borderId, regionId);
    _nameTxt->SetText(EscapeRichText(PlayerName));
}

void ShowRoom_FriendItemBase::SetActiveStatus(bool isOnline) {
    constexpr auto gold = Color::FromBytes(255, 220, 48);
    constexpr auto green = Color::FromBytes(19, 255, 0);
    constexpr auto grey = Color::FromBytes(142, 142, 142);
    _nameTxt->SetColor(isOnline ? gold : Colors::White);
    _onlineTxt->SetText(
        UITextContent::GetI2(isOnline ? "ui_main_sidebar_friend_sort_online" : "ui_main_sidebar_friend_sort_offline"));
    _onlineTxt->SetColor(isOnline ? green : grey);
    _statusIcon->SetSprite(_statusIconSprites.at(isOnline ? 0 : 1));
}

void ShowRoom_FriendItem::SetShowRoom(int level, int points) {
    _level->SetText(ToText(level + 1, "D"));
    _points->SetText(ToText(points, "N0"));
}

void ShowRoom_VisitorCell::SetVisitTime(DateTime visitTime) {
    _elapsedVisitTime->SetText(ChatItemInstance::GetStringTime(visitTime));
}

}  // namespace menu
