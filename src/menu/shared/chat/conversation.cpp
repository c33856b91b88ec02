/*
 * Joins the message list, the notice for an empty list, the emotes and the input line. Typed text
 * passes the connection, blank and pace checks before `OnSend` hands it to the listening panels,
 * one of which clears the line on success.
 */
#include "menu/shared/chat/conversation.h"

#include "common/text/ui_text_content.h"
#include "data/rules/social/speech_pace.h"
#include "engine/core/describe.h"
#include "engine/core/global.h"
#include "engine/gui/text/text.h"
#include "engine/text/strings.h"
#include "ui/popups/no_internet.h"
#include "ui/popups/popup_feedback.h"

namespace menu {

DESCRIBE(Conversation, FIELD(_chatLoopScroll), FIELD(_noMessages), FIELD(_emotes), FIELD(inputField),
         FIELD(sendButton));

void Conversation::WhenCreated() {
    sendButton->OnClick += Bind(this, &Conversation::SendButtonClick);
    inputField->OnSubmit += Bind(this, &Conversation::SendButtonClick);
}

void Conversation::Show(ChatLoopScroll::Messages messages, bool isConnected) {
    _noMessages->SetActive(messages.IsEmpty());
    // The notice may just have been switched off, so the search has to include inactive objects.
    _noMessages->FindInChildren<Text>(Inactive::Include)->SetTerm(isConnected ? "Chat/Nothing" : "Chat/NoConnection");
    _chatLoopScroll->Show(std::move(messages));
}

void Conversation::Append(Shared<ChatItemData> message) {
    _noMessages->SetActive(false);
    _chatLoopScroll->Append(std::move(message));
}

void Conversation::ShowEmotes(bool isShown) {
    if (isShown != AreEmotesShown()) _chatLoopScroll->Resize(Bind(this, [=, this] { _emotes->SetActive(isShown); }));
}

void Conversation::SendButtonClick() {
    if (NoInternetHelper::CheckNoInternet()) return;
    const String text = inputField->GetText();
    if (Strings::IsBlank(text)) return ClearLine();
    // The pace is asked last because asking counts as a message; blank text uses up nothing.
    if (MaySpeak()) OnSend.Raise(text);
}

bool Conversation::MaySpeak() {
    // One global pace serves every conversation, so typed messages and emotes draw on the same
    // allowance.
    struct DevicePace {
        Pace Value = SpeechPace(1);
    };
    if (Global<DevicePace>().Value.Allows()) return true;
    ShowPopupFeedback(UITextContent::GetI2("Chat/TooFast"));
    return false;
}

}  // namespace menu
