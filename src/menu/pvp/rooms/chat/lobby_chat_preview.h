#pragma once

#include "common/flow/async_task_queue.h"
#include "data/records/social/chat.h"
#include "engine/gui/controls/scroll_view.h"
#include "engine/gui/text/text.h"
#include "menu/shared/chat/emote_message.h"

namespace menu {

/// A line of the room's chat: the sender, and a text or an emote.
class LobbyChatPreviewItem : public Component {
public:
    DESCRIBED(LobbyChatPreviewItem);

    void SetChatContent(const ChatItemData& message);

    MessageType ChatItemType = MessageType::Text;

private:
    Weak<Text> ChatContentText;
    Color SelfNameTextColor = Colors::Green;
    Color OtherNameTextColor = Colors::Green;
    Color ContentTextColor = Colors::White;
    Weak<EmoteMessage> _emote;  ///< On a line for emotes.
};

/// What is written in the room, as it comes. A tap opens the whole chat.
class LobbyChatPreviewerSection : public Component {
public:
    DESCRIBED(LobbyChatPreviewerSection);

private:
    void WhenCreated() override;

    void OnChatMessageReceived(const String& hubName, const Shared<ChatItemData>& message);
    Task<> HandleNewChatFromMatchmaking(Shared<ChatItemData> message);
    Task<> ScrollToNewest();
    Weak<LobbyChatPreviewItem> ChatItemFromPool(MessageType type);
    void ClearChatItems();
    void OnClientLeaveRoom();
    void OnOpenChatButtonClick();

    Weak<SceneObject> ChatItemsContainer;
    Weak<ScrollView> ChatPanelScrollReact;
    Weak<SceneObject> _noMessages;  ///< Until somebody writes.
    Weak<LobbyChatPreviewItem> TextChatItemPrefab;
    Weak<LobbyChatPreviewItem> EmoteChatItemPrefab;

    std::vector<Weak<LobbyChatPreviewItem>> _chatItemsInUse;
    std::vector<Weak<LobbyChatPreviewItem>> _chatItemsLocalPool;
    AsyncTaskQueue _arrivals;  ///< So that no message overtakes one whose sender is still being looked up.
};

}  // namespace menu
