#include "menu/pvp/rooms/chat/lobby_chat_preview.h"

#include "engine/core/describe.h"
#include "engine/gui/text/rich_text.h"
#include "engine/scene/instantiate.h"
#include "engine/text/parse.h"
#include "menu/chat/open.h"
#include "menu/pvp/events.h"
#include "menu/shared/events/chat_events.h"
#include "menu/shared/players/blocking.h"
#include "net/store/player.h"
#include "services/multiplayer/multiplay_event_manager.h"

namespace menu {

DESCRIBE(LobbyChatPreviewItem, FIELD(ChatItemType), FIELD(ChatContentText), FIELD(SelfNameTextColor),
         FIELD(OtherNameTextColor), FIELD(ContentTextColor), FIELD(_emote).Optional());
DESCRIBE(LobbyChatPreviewerSection, FIELD(ChatItemsContainer), FIELD(ChatPanelScrollReact), FIELD(_noMessages),
         FIELD(TextChatItemPrefab), FIELD(EmoteChatItemPrefab), METHOD(OnOpenChatButtonClick));

void LobbyChatPreviewItem::SetChatContent(const ChatItemData& message) {
    const bool isOwn = message.AccountId == DataManagerStatic::AccountID();
    const auto& nameColor = isOwn ? SelfNameTextColor : OtherNameTextColor;
    auto line =
        fmt::format("<b><color=#{}>{}: </color></b>", nameColor.ToHexRgba(), EscapeRichText(message.NickName.Str()));
    if (message.messageType == MessageType::Text) {
        line += fmt::format("<color=#{}>{}</color>", ContentTextColor.ToHexRgba(), EscapeRichText(message.Message));
    } else {
        _emote->SetUpEmoteMessage(ToNumber<int>(message.Message.Str()), false);
    }
    ChatContentText->SetText(line);
}

void LobbyChatPreviewerSection::WhenCreated() {
    MultiplayEventManager::OnEnterLobbyRoom += Bind(this, &LobbyChatPreviewerSection::ClearChatItems);
    MultiplayEventManager::SendServer_JoinLobbyRoom += Bind(this, &LobbyChatPreviewerSection::ClearChatItems);
    MultiplayEventManager::SendServer_QuitLobbyRoom += Bind(this, &LobbyChatPreviewerSection::OnClientLeaveRoom);
    MultiplayEventManager::OnReceivedLobbyMessage += Bind(this, &LobbyChatPreviewerSection::OnChatMessageReceived);
}

void LobbyChatPreviewerSection::OnChatMessageReceived(const String& hubName, const Shared<ChatItemData>& message) {
    if (hubName.IsNullOrEmpty() || !message) return;
    if (message->messageType == MessageType::Emote && !ParseNumber<int>(message->Message.Str())) return;
    _arrivals.Enqueue(Bind(this, [=, this] { return HandleNewChatFromMatchmaking(message); }));
}

Task<> LobbyChatPreviewerSection::HandleNewChatFromMatchmaking(Shared<ChatItemData> message) {
    if (co_await FriendHelper::IsBlockedOrBlockingAsync(message->AccountId) || !IsAlive()) co_return;

    ChatItemFromPool(message->messageType)->SetChatContent(*message);
    _noMessages->SetActive(false);
    ScrollToNewest();
}

Task<> LobbyChatPreviewerSection::ScrollToNewest() {
    co_await NextFrame(DestructionToken());
    ChatPanelScrollReact->SetNormalizedPosition({0, 0});
}

Weak<LobbyChatPreviewItem> LobbyChatPreviewerSection::ChatItemFromPool(MessageType type) {
    Weak<LobbyChatPreviewItem> line;
    const auto free = std::ranges::find(_chatItemsLocalPool, type, [](const auto& item) { return item->ChatItemType; });
    if (free != _chatItemsLocalPool.end()) {
        line = *free;
        _chatItemsLocalPool.erase(free);
    } else {
        line = Instantiate(type == MessageType::Text ? TextChatItemPrefab : EmoteChatItemPrefab, ChatItemsContainer);
    }
    _chatItemsInUse.push_back(line);
    line->GetObject()->SetAsLastSibling();
    line->GetObject()->SetActive(true);
    return line;
}

void LobbyChatPreviewerSection::ClearChatItems() {
    for (const auto& line : _chatItemsInUse) {
        line->GetObject()->SetActive(false);
        _chatItemsLocalPool.push_back(line);
    }
    _chatItemsInUse.clear();
    _noMessages->SetActive(true);
}

void LobbyChatPreviewerSection::OnClientLeaveRoom() {
    ClearChatItems();
    MultiplayEventManager::QuitLobbyWithChatLayer();
}

void LobbyChatPreviewerSection::OnOpenChatButtonClick() {
    ShowChatLayer({.ChatPanelTypes = {ChatPanelType::Room}, .FirstPanelShowUp = ChatPanelType::Room});
    MultiplayEventManager::OpenLobbyChatLayer(true);
}

}  // namespace menu
