#pragma once

#include "data/records/social/chat.h"
#include "social/awaited_replies.h"
#include "social/chat_lite_net_lib_manager.h"

namespace social {

/// Sends and receives the messages of the world, the player's country and the private chats, and keeps those of this
/// menu visit by hub.
class ChatMessages : public Component {
public:
    DESCRIBED(ChatMessages);

    /// Asks for the history of the public hubs, which replaces what is held of them.
    void RequestListChatOnServer() const;

    /// The private hubs of the player that are known by now, joined by "|".
    String ConcatenateHubNames() const;

private:
    using Messages = List<Shared<ChatItemData>>;
    using PrivateChats = Shared<GetAllPrivateChatDataResponseData>;

    void WhenCreated() override;

    /// The held list itself, which is absent from the cache as long as the hub has no message.
    Messages GetChatItemDatas(const String& hubName) const;

    bool SendGlobalMessage(const String& message, MessageType type);
    bool SendCountryMessage(const String& message, MessageType type);
    bool SendPrivateMessage(const String& receiver, const String& message, MessageType type);
    bool SendPublic(const String& hubName, const String& message, MessageType type);
    /// False while the link is down: a message does not wait for it.
    bool Send(const Shared<ChatItemData>& message);
    /// Sends again what the hub's history lacks, because the link has died under it.
    void RepeatLost(const String& hubName, const Messages& history);

    void OnGetListChatData(NetDataReader& packet);
    Task<> KeepHistory(String hubName, Messages messages);
    /// What an unblocked player has written meanwhile is only in the history.
    void WhenRelationChanged(const String& accountId, FriendStatus status);
    void OnReviceNewChat(NetDataReader& packet);
    Task<> Accept(String hubName, Shared<ChatItemData> message);

    Task<PrivateChats> GetListPrivateChat(String accountId);
    void OnGetListPrivateChatData(NetDataReader& packet);

    /// Tells of whatever a new message shows to be new about its sender, in case the notice of it has been missed.
    static void CheckChatDataChangeAndSendEvent(const Messages& held, const ChatItemData& news);
    /// A handler that writes another player's new name or decoration into the messages that are held.
    template <class Value>
    auto Rewriting(Value ChatItemData::* field);

    Weak<ChatLiteNetLibManager> _link;
    Dictionary<String, Messages> _chatDatas = Dictionary<String, Messages>::New();
    AwaitedReplies<GetAllPrivateChatDataResponseData> _privateChatReplies;
    PrivateChats _privateChats;  ///< The last reply, of friends alone.

    /// A message that has not come back from the server yet.
    struct UnheardMessage {
        Shared<ChatItemData> Message;
        DateTime SentAt;
        bool MayBeLost = false;  ///< The link has died since. Until then, it may only be on its way.
    };
    std::vector<UnheardMessage> _unheard;
};

}  // namespace social
