#pragma once

#include "menu/friends/chat/friend_chat_panel.h"
#include "menu/friends/open.h"
#include "menu/friends/players/player_rows.h"
#include "menu/shared/chat/emote_chat_manager.h"
#include "ui/layers/layer_base.h"

namespace menu {

/// The player's private chats. The latest have a tab each; the others are reached from a list of friends.
class FriendChatPopup : public LayerBase {
public:
    DESCRIBED(FriendChatPopup);
    using Messages = List<Shared<ChatItemData>>;

    void SetupData(const FriendChatPopupData& data) { LoadData(data.FriendAccountId); }

    /// The player reads that conversation now.
    void SelectFriend(const String& friendId);
    Messages MessagesWith(const String& friendId) const { return ListPrivateChat.GetOrDefault(friendId); }

private:
    void WhenCreated() override;

    Task<> LoadData(String friendId);
    /// Leaves those that are held when the server does not answer.
    Task<> FetchChats();
    /// The link was down, and friends may have written meanwhile.
    Task<> CatchUp();
    void ShowDataData(const String& friendId);
    /// The latest chat comes first. The selected one always has a tab.
    void ShowTabs();
    Task<> LoadFriendList();

    void OnReceivedMessage(const String& hubName, const Shared<ChatItemData>& message);
    void OnFriendshipEnded(const String& friendId);
    void ClosePopup();

    Weak<SceneObject> _privateChatGroup;
    Weak<SceneObject> _friendListChatGroup;
    Weak<EmoteChatManager> emoteChatManager;
    std::vector<Weak<FriendChatPanel>> _tabs;
    Weak<PlayerRows> _rows;

    Dictionary<String, Messages> ListPrivateChat;  ///< By friend. Null until they are loaded.
    String _selectedId;
};

}  // namespace menu
