#pragma once

#include "data/records/social/chat.h"
#include "engine/gui/layout/layout_group.h"
#include "engine/gui/text/text.h"
#include "menu/layer.h"
#include "menu/shared/chat/emote_message.h"
#include "menu/shared/players/player_portrait.h"
#include "services/events/slots.h"

namespace menu {

/// On which side of a chat a message stands.
enum class ChatItemType { Left, Right };
DESCRIBED_ENUM(ChatItemType);

/// The sender's name, the time and the text of a message.
class ChatBubble : public Component {
public:
    DESCRIBED(ChatBubble);

    void ShowName(const String& name);
    void ShowTime(const std::string& time);
    void ShowText(const String& text);

private:
    Weak<Text> textName;
    Weak<Text> textTime;
    Weak<Text> textContent;  ///< Optional.
};

/// One message of a chat. The messages of one sender that follow each other form a group: the first has the portrait,
/// and a text after a text only a smaller bubble.
class ChatItemInstance : public Component {
public:
    DESCRIBED(ChatItemInstance);

    /// `previous` is the kind of the message before it. The emote of an older message stands still.
    void SetData(Shared<ChatItemData> message, bool opensGroup, bool isOld, MessageType previous);
    ChatItemType Type() const { return chatItemType; }

    /// "2 h 5 min ago", or that it is now.
    static std::string GetStringTime(DateTime sendTime);

private:
    void WhenCreated() override;
    void WhenEnabled() override { StartRoutine(UpdateTime()); }

    /// Keeps a field of the message up with what another player changes.
    template <class Value>
    void Follow(const services::Multicast<String, Value>& change, Value ChatItemData::* field);
    /// The player's own messages take the present profile, whatever it was when they were sent.
    void ShowSender();
    Weak<ChatBubble> ShownBubble() const;
    Routine UpdateTime();

    void OnClickAvatar();
    Task<> ShowActions(Vector2 tap);

    ChatItemType chatItemType = ChatItemType::Left;
    bool isAllowClickAvatar = true;
    Weak<LayoutGroup> _layout;
    Weak<SceneObject> _avatar;
    Weak<PlayerPortrait> _portrait;
    Weak<ChatBubble> _chatBox;
    Weak<ChatBubble> _chatBoxWithSameAccount;
    Weak<ChatBubble> _emoteSection;
    Weak<EmoteMessage> _emote;
    Weak<SceneObject> emoteChatBoxBackground_FirstTime;
    Weak<SceneObject> emoteChatBoxBackground_Sequently;

    // The room above the message.
    float spaceBetweenTwoChatFlow = 20;
    float spaceBetweenSameChatFlow = 20;
    float spaceBetweenTwoChatFlow_Emote = 20;
    float spaceBetweenSameChatFlow_Emote = 20;

    Shared<ChatItemData> _chatItemData;
};

}  // namespace menu
