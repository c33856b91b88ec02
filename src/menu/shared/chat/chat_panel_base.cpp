/*
 * Connects one tab's hub to the conversation that it shares with the other tabs. Turning the tab
 * on, new history or a changed friend status leads through `Refresh` to `Init`, which fetches the
 * hidden senders, filters the hub's messages and fills the list. A single new message skips that
 * and is appended, after the same filter. Since the conversation is shared, a panel acts on it
 * only while its own tab is on.
 */
#include "menu/shared/chat/chat_panel_base.h"

#include "data/config/profile_queries.h"
#include "data/records/social/emote.h"
#include "engine/core/describe.h"
#include "engine/text/parse.h"
#include "engine/text/strings.h"
#include "menu/shared/events/chat_events.h"
#include "net/store/social/friends.h"
#include "services/events/chat_events.h"
#include "services/events/friend_events.h"
#include "social/chat_lite_net_lib_manager.h"
#include "ui/popups/screen_chores.h"
#include "ui/toggles/toggle_effector_pro.h"

namespace menu {

DESCRIBE(ChatPanelBase, FIELD(chatPanelType), FIELD(hubName), FIELD(_toggle), FIELD(_conversation));

void ChatPanelBase::WhenCreated() {
    _toggle->OnValueChanged += Bind(this, &ChatPanelBase::OnToggleChange);
    // Each panel hears the shared line, and the one whose tab is on sends. The text stays in the
    // line when `Say` fails, so the player can try again.
    _conversation->OnSend += Bind(this, [this](const String& text) {
        if (IsOn() && Say(text, MessageType::Text)) _conversation->ClearLine();
    });
    EventManager::OnReceivedMessage += Bind(this, &ChatPanelBase::OnGetNewChat);
    EventManager::OnReceivedChatHistory += Bind(this, &ChatPanelBase::OnGetHistory);
    EventManager::UpdateSingleFriendStatus += Bind(this, &ChatPanelBase::Refresh);
    if (const auto link = ChatLiteNetLibManager::Instance()) {
        link->OnDisconnected += Bind(this, [this] {
            // An empty list also says whether there is a connection, so that notice has to be
            // renewed.
            if (_shown.IsEmpty()) Refresh();
        });
    }
}

void ChatPanelBase::OnToggleChange(bool isOn) {
    if (isOn) Refresh();
}

void ChatPanelBase::SetOn(bool isOn) {
    // The toggle is set without notice, hence the handler is called by hand.
    Find<ToggleEffectorPro>()->SetActiveWithoutNotify(isOn);
    OnToggleChange(isOn);
}

void ChatPanelBase::Refresh() {
    if (IsOn()) Init();
}

Task<> ChatPanelBase::Init() {
    const int filling = ++_fillings;
    _hiddenSenders = co_await DataManagerStatic::GetBarredIDs();
    // Fillings can overlap while the ids are fetched. After two quick calls the first resumes with
    // 1 while `_fillings` is 2, and leaves the list to the second.
    if (!IsAlive() || filling != _fillings || !IsOn()) co_return;

    _shown = GetChatItemData().Where([this](const auto& message) { return message && IfShowMessage(*message); });
    _conversation->Show(_shown, IsConnected());
}

void ChatPanelBase::OnGetHistory(const String& hub) {
    if (!IsOwnHub(hub)) return;
    const auto known = _shown.LastOrDefault(), latest = GetChatItemData().LastOrDefault();
    if (!known || !latest || known->TimeSend != latest->TimeSend) Refresh();
}

ChatPanelBase::Messages ChatPanelBase::GetChatItemData() const {
    return EventManager::GetChatItemDatas.CallIfSet(HubName());
}

bool ChatPanelBase::IsConnected() const {
    return ChatLiteNetLibManager::IsConnectedServer();
}

bool ChatPanelBase::IsOwnHub(const String& hub) const {
    return !hub.IsNullOrEmpty() && Strings::EqualsIgnoringCase(hub, HubName());
}

void ChatPanelBase::OnGetNewChat(const String& hub, const Shared<ChatItemData>& message) {
    if (IsOn() && message && IsOwnHub(hub) && IfShowMessage(*message)) _conversation->Append(message);
}

bool ChatPanelBase::IfShowMessage(const ChatItemData& message) const {
    if (_hiddenSenders.Contains(message.AccountId)) return false;
    if (message.messageType != MessageType::Emote) return true;
    // An emote travels as its id in the message text: "12" is shown if the config has emote 12,
    // while text that is no number is dropped.
    const auto id = ParseNumber<int>(message.Message.Str());
    return id && ConfigData::GetAllEmotes().Any([&](const auto& emote) { return emote->Id == *id; });
}

bool ChatPanelBase::Say(const String& message, MessageType type) const {
    if (!Send(message, type)) {
        QuorUtils::ShowPopupFeedBack("ui_popup_noti_content_connection_error");
        return false;
    }
    // Raised only once the message is out; the emote selector closes on it.
    EventManager::OnAnyChatSend.Raise();
    return true;
}

}  // namespace menu
