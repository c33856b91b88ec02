#include "spare/menu/chat/chat_send_button.h"

#include "engine/core/describe.h"
#include "menu/shared/events/chat_events.h"
#include "services/events/chat_events.h"

namespace menu {

DESCRIBE(ChatSendButton, FIELD(inputField), FIELD(toggleGlobal), FIELD(_button));

void ChatSendButton::WhenCreated() {
    _button->OnClick += Bind(this, &ChatSendButton::SendButtonClick);
}

void ChatSendButton::SendButtonClick() {
    if (const auto& text = inputField->GetText(); !text.empty()) {
        const auto& send = toggleGlobal->IsOn() ? EventManager::SendGlobalMessage : EventManager::SendCountryMessage;
        if (send.CallIfSet(text, MessageType::Text)) inputField->SetText("");
    }
    EventManager::OnAnyChatSend.Raise();
}

}  // namespace menu
