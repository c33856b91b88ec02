#include "menu/friends/chat/friend_chat_panel.h"

#include "engine/core/describe.h"
#include "menu/friends/chat/friend_chat_popup.h"
#include "menu/shared/friend_notices/friend_notification_helper.h"
#include "net/store/player.h"
#include "net/store/social/friends.h"
#include "services/events/chat_events.h"

namespace menu {

DESCRIBE(FriendChatPanel, FIELD(_face), FIELD(privateChatNotificationNode));

void FriendChatPanel::ShowFriend(const String& friendId) {
    if (_friendId != friendId) {
        _friendId = friendId;
        privateChatNotificationNode->SetId(NotificationNodeHelper::GenerateId("private_Chat_" + friendId.Str()),
                                           NotificationNodeHelper::GenerateId("Chat_" + friendId.Str()));
        UpdateAvatarRegionFlagOfFriend();
    }
    ShowNews();
}

void FriendChatPanel::LetGo() {
    _friendId = {};
    privateChatNotificationNode->SetId("");
}

void FriendChatPanel::ShowNews() {
    const auto& waiting = FriendNotificationHelper::Current().PrivateChatIds;
    privateChatNotificationNode->SetState(waiting.contains(_friendId.Str()));
}

/// Shows the friend's face. Somebody who is not a friend yet has none.
Task<> FriendChatPanel::UpdateAvatarRegionFlagOfFriend() {
    const auto friendId = _friendId;
    _face->GetObject()->SetActive(false);
    const auto friends = co_await DataManagerStatic::GetFriends(FriendStatus::Accept);
    const auto player = friends.Find([&](const auto& each) { return each->AccountID == friendId; });
    if (!IsAlive() || _friendId != friendId || !player) co_return;
    _face->GetObject()->SetActive(true);
    _face->Show(player);
}

void FriendChatPanel::Select() {
    Find<Toggle>()->SetIsOnWithoutNotify(true);
}

String FriendChatPanel::HubName() const {
    return ChatItemData{.AccountId = DataManagerStatic::AccountID(), .receiveAccountId = _friendId}
        .CalculateHubnamePrivateChat();
}

FriendChatPanel::Messages FriendChatPanel::GetChatItemData() const {
    return FindInParents<FriendChatPopup>()->MessagesWith(_friendId);
}

bool FriendChatPanel::Send(const String& message, MessageType type) const {
    return EventManager::SendPrivateMessage.CallIfSet(_friendId, message, type);
}

void FriendChatPanel::OnToggleChange(bool isOn) {
    ChatPanelBase::OnToggleChange(isOn);
    if (isOn) FindInParents<FriendChatPopup>()->SelectFriend(_friendId);
}

}  // namespace menu
