#include "menu/friends/chat/friend_chat_popup.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "menu/shared/friend_notices/friend_notification_helper.h"
#include "net/store/player.h"
#include "net/store/social/friends.h"
#include "services/events/chat_events.h"
#include "services/events/friend_events.h"
#include "social/chat_lite_net_lib_manager.h"
#include "ui/layers/open_layer.h"
#include "ui/popups/response_cover.h"

namespace menu {

DESCRIBE(FriendChatPopup, FIELD(_privateChatGroup), FIELD(_friendListChatGroup), FIELD(emoteChatManager), FIELD(_tabs),
         FIELD(_rows), METHOD(LoadFriendList), METHOD(ClosePopup));

void FriendChatPopup::WhenCreated() {
    LayerBase::WhenCreated();
    EventManager::OnReceivedMessage += Bind(this, &FriendChatPopup::OnReceivedMessage);
    EventManager::UpdateSingleFriendStatus += Bind(this, [this](const String& friendId, FriendStatus status) {
        if (status != FriendStatus::Accept) OnFriendshipEnded(friendId);
    });
    EventManager::OnGetNotificaton += Bind(this, [this](NotificatonType type, const String& friendId) {
        if (type == NotificatonType::RemoveFriend || type == NotificatonType::BlockFriend) OnFriendshipEnded(friendId);
    });
    if (const auto link = ChatLiteNetLibManager::Instance()) link->OnConnected += Bind(this, &FriendChatPopup::CatchUp);
}

Task<> FriendChatPopup::LoadData(String friendId) {
    ListPrivateChat = nullptr;
    _privateChatGroup->SetActive(false);
    _friendListChatGroup->SetActive(false);
    const ResponseCover cover;
    co_await FetchChats();
    if (!IsAlive()) co_return;

    if (ListPrivateChat.IsNull()) ListPrivateChat = Dictionary<String, Messages>::New();
    ShowDataData(friendId);
}

Task<> FriendChatPopup::FetchChats() {
    const auto me = DataManagerStatic::AccountID();
    const auto reply = EventManager::GetListPrivateChat ? co_await EventManager::GetListPrivateChat(me) : nullptr;
    if (!IsAlive() || !reply) co_return;

    auto chats = Dictionary<String, Messages>::New();
    for (const auto& [hubName, messages] : reply->PrivateChatDatas)
        chats.Set(FriendNotificationHelper::GetFriendIdFromHubName(hubName, me), messages);
    ListPrivateChat = chats;
}

Task<> FriendChatPopup::CatchUp() {
    if (!IsActive() || ListPrivateChat.IsNull()) co_return;
    co_await FetchChats();
    if (!IsAlive() || !_privateChatGroup->IsActiveSelf()) co_return;

    ListPrivateChat.GetOrAdd(_selectedId);
    FriendNotificationHelper::MarkAsRead(_selectedId, MessagesWith(_selectedId));
    ShowTabs();
    ChatItemData chat{.AccountId = DataManagerStatic::AccountID(), .receiveAccountId = _selectedId};
    EventManager::OnReceivedChatHistory.Raise(chat.CalculateHubnamePrivateChat());
}

void FriendChatPopup::ShowDataData(const String& friendId) {
    ListPrivateChat.GetOrAdd(friendId);
    _friendListChatGroup->SetActive(false);
    _privateChatGroup->SetActive(true);
    SelectFriend(friendId);
    ShowTabs();
    for (const auto& tab : _tabs) tab->Refresh();
}

void FriendChatPopup::SelectFriend(const String& friendId) {
    _selectedId = friendId;
    FriendNotificationHelper::MarkAsRead(friendId, MessagesWith(friendId));
    emoteChatManager->HideEmoteSelector();
    for (const auto& tab : _tabs) tab->ShowNews();
}

void FriendChatPopup::ShowTabs() {
    auto friendIds = ListPrivateChat.Keys().OrderByDescending([this](const auto& friendId) {
        const auto messages = MessagesWith(friendId);
        return messages.IsEmpty() ? DateTime() : messages.Last()->TimeSend;
    });
    const int last = static_cast<int>(_tabs.size()) - 1;
    if (friendIds.IndexOf(_selectedId) > last) friendIds[last] = _selectedId;

    for (int place = 0; place <= last; ++place) {
        const bool keepsFriend = friendIds.HasIndex(place) && _tabs[place]->FriendId() == friendIds[place];
        if (!keepsFriend) _tabs[place]->LetGo();
    }
    for (int place = 0; place <= last; ++place) {
        const auto tab = _tabs[place];
        const bool isUsed = place < friendIds.Count();
        tab->GetObject()->SetActive(isUsed);
        if (!isUsed) continue;
        tab->ShowFriend(friendIds[place]);
        if (friendIds[place] == _selectedId) tab->Select();
    }
}

Task<> FriendChatPopup::LoadFriendList() {
    emoteChatManager->HideEmoteSelector();
    const auto friends = co_await DataManagerStatic::GetFriends(FriendStatus::Accept);
    if (!IsAlive()) co_return;

    _privateChatGroup->SetActive(false);
    _friendListChatGroup->SetActive(true);
    _rows->HideAll();
    for (const auto& player : friends) {
        if (!ListPrivateChat.ContainsKey(player->AccountID)) continue;
        const auto row = _rows->AddLast();
        row->InitItem(player, false, false);
        auto& chat = row->FindButton(FriendButtonType::Chat)->Button();
        chat.OnClick.RemoveAll();
        chat.OnClick += Bind(this, [this, id = player->AccountID] { ShowDataData(id); });
    }
}

void FriendChatPopup::OnReceivedMessage(const String& hubName, const Shared<ChatItemData>& message) {
    if (!IsActive() || ListPrivateChat.IsNull() || !message || !FriendNotificationHelper::IsValidHubName(hubName))
        return;

    const auto friendId = FriendNotificationHelper::GetFriendIdFromHubName(hubName, DataManagerStatic::AccountID());
    auto& messages = ListPrivateChat.GetOrAdd(friendId);
    messages.Add(message);
    if (friendId == _selectedId && _privateChatGroup->IsActiveSelf()) {
        FriendNotificationHelper::MarkAsRead(friendId, messages);
    } else if (message->AccountId == friendId) {
        FriendNotificationHelper::Current().PrivateChatIds.insert(friendId.Str());
    }
    ShowTabs();
}

void FriendChatPopup::OnFriendshipEnded(const String& friendId) {
    if (!IsActive() || !ListPrivateChat.Remove(friendId)) return;
    if (friendId == _selectedId) return ClosePopup();
    ShowTabs();
}

void FriendChatPopup::ClosePopup() {
    CloseLayer(LayerType::FriendChatPopup);
}

Task<> ShowPopupFriendChat(FriendChatPopupData popupData, Action<> onDone) {
    return OpenLayer<FriendChatPopup>(
        ShowLayerData::NormalPopup(LayerType::FriendChatPopup),
        [popupData](FriendChatPopup& popup) { popup.SetupData(popupData); }, std::move(onDone));
}

}  // namespace menu
