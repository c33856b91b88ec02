#pragma once

#include "engine/gui/controls/button.h"
#include "engine/gui/controls/input_field.h"
#include "menu/shared/chat/chat_loop_scroll.h"

namespace menu {

/// The list of messages and the line to write in, which the chats of a screen share.
class Conversation : public Component {
public:
    DESCRIBED(Conversation);

    /// An empty list says whether that is for want of a connection.
    void Show(ChatLoopScroll::Messages messages, bool isConnected);
    void Append(Shared<ChatItemData> message);

    /// The emotes to choose from lie between the list and the line.
    void ShowEmotes(bool isShown);
    bool AreEmotesShown() const { return _emotes->IsActiveSelf(); }

    /// What the player has typed; nothing offline or too soon. Whoever has sent it clears the line.
    Event<String> OnSend;
    void ClearLine() { inputField->SetText(""); }

    /// Asked before each message, and counts it. Tells the player when there have been too many just now.
    static bool MaySpeak();

private:
    void WhenCreated() override;
    void SendButtonClick();

    Weak<ChatLoopScroll> _chatLoopScroll;
    Weak<SceneObject> _noMessages;  ///< Shows while the list is empty.
    Weak<SceneObject> _emotes;
    Weak<InputField> inputField;
    Weak<Button> sendButton;
};

}  // namespace menu
