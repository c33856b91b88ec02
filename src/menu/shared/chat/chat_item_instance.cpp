/*
 * Draws one chat message in a row that can be given another message later. SetData stores the
 * message, switches the parts of the row on or off, and then fills the bubble that is left
 * visible. ShownBubble reads that choice back from the active flags, so the switching has to come
 * before any filling. Afterwards the row keeps itself current: change events rewrite the sender's
 * fields in the stored message and redraw them through ShowSender, while UpdateTime renews the
 * age.
 */
#include "menu/shared/chat/chat_item_instance.h"

#include "common/text/ui_text_content.h"
#include "engine/core/describe.h"
#include "engine/gui/text/rich_text.h"
#include "engine/platform/input.h"
#include "engine/text/parse.h"
#include "menu/chat/open.h"
#include "menu/pvp/open.h"
#include "menu/shared/chat/emote_chat_manager.h"
#include "menu/shared/events/chat_events.h"
#include "menu/shared/players/list_button_data.h"
#include "net/store/player.h"
#include "net/store/social/friends.h"
#include "services/events/player_events.h"
#include "services/multiplayer/multiplay_data.h"
#include "services/time/server_clock.h"
#include "ui/popups/response_cover.h"

namespace menu {

DESCRIBE_ENUM(ChatItemType, Left, Right);
DESCRIBE(ChatBubble, FIELD(textName), FIELD(textTime), FIELD(textContent).Optional());
DESCRIBE(ChatItemInstance, FIELD(chatItemType), FIELD(isAllowClickAvatar), FIELD(_layout), FIELD(_avatar),
         FIELD(_portrait), FIELD(_chatBox), FIELD(_chatBoxWithSameAccount), FIELD(_emoteSection), FIELD(_emote),
         FIELD(emoteChatBoxBackground_FirstTime), FIELD(emoteChatBoxBackground_Sequently),
         FIELD(spaceBetweenTwoChatFlow), FIELD(spaceBetweenSameChatFlow), FIELD(spaceBetweenTwoChatFlow_Emote),
         FIELD(spaceBetweenSameChatFlow_Emote), METHOD(OnClickAvatar));

void ChatBubble::ShowName(const String& name) {
    // Escaped so that markup typed into a name shows as plain characters.
    textName->SetText(EscapeRichText(name));
}

void ChatBubble::ShowTime(const std::string& time) {
    textTime->SetText(time);
}

void ChatBubble::ShowText(const String& text) {
    textContent->SetText(EscapeRichText(text));
}

// The pointer to member says which field of the message an event updates. The message is shared,
// so its other holders see the new value too.
template <class Value>
void ChatItemInstance::Follow(const services::Multicast<String, Value>& change, Value ChatItemData::* field) {
    change += Bind(this, [this, field](const String& accountId, const Value& value) {
        if (!_chatItemData || _chatItemData->AccountId != accountId) return;
        (*_chatItemData).*field = value;
        ShowSender();
    });
}

void ChatItemInstance::WhenCreated() {
    Follow(EventManager::OnOtherNickNameChange, &ChatItemData::NickName);
    Follow(EventManager::OnOtherRegionChange, &ChatItemData::RegionId);
    Follow(EventManager::OnOtherAvatarChange, &ChatItemData::AvatarId);
    Follow(EventManager::OnOtherBorderChange, &ChatItemData::FrameId);
    // Only a row whose avatar cannot be tapped follows the player's own changes. They need no
    // account check, since ShowSender rereads the own data just for messages of this account.
    if (isAllowClickAvatar) return;

    const auto followOwn = Bind(this, &ChatItemInstance::ShowSender);
    EventManager::OnChangeNickNameSuccessLocal += followOwn;
    EventManager::OnRegionChange += followOwn;
    EventManager::OnAvatarChange += followOwn;
    EventManager::OnBorderChange += followOwn;
}

void ChatItemInstance::SetData(Shared<ChatItemData> message, bool opensGroup, bool isOld, MessageType previous) {
    _chatItemData = message;
    const bool isEmote = message->messageType == MessageType::Emote;
    // A text that continues a group goes without the avatar, unless the message before it was an
    // emote. An emote has the avatar every time.
    const bool hasAvatar = opensGroup || isEmote || previous == MessageType::Emote;
    _avatar->SetActive(hasAvatar);
    // Exactly one of the three bubbles ends up active. For an emote hasAvatar is true, which turns
    // off both text bubbles.
    _chatBox->GetObject()->SetActive(!isEmote && hasAvatar);
    _chatBoxWithSameAccount->GetObject()->SetActive(!hasAvatar);
    _emoteSection->GetObject()->SetActive(isEmote);

    // An emote gets the spacing of the same flow only after another emote in its group; after a
    // text it is spaced like a new flow. For texts, opening a group alone decides.
    const bool followsEmote = !opensGroup && previous == MessageType::Emote;
    const float emoteSpace = followsEmote ? spaceBetweenSameChatFlow_Emote : spaceBetweenTwoChatFlow_Emote;
    const float textSpace = opensGroup ? spaceBetweenTwoChatFlow : spaceBetweenSameChatFlow;
    // Changed as a copy and set back whole, so the other sides keep their values.
    auto padding = _layout->Padding();
    padding.Top = isEmote ? emoteSpace : textSpace;
    _layout->SetPadding(padding);

    if (isEmote) {
        emoteChatBoxBackground_FirstTime->SetActive(opensGroup);
        emoteChatBoxBackground_Sequently->SetActive(!opensGroup);
        // The text of an emote message is the number of the emote.
        _emote->SetUpEmoteMessage(ToNumber<int>(message->Message.Str()), isOld);
    } else {
        ShownBubble()->ShowText(message->Message);
    }
    ShowSender();
    ShownBubble()->ShowTime(GetStringTime(message->TimeSend));
}

void ChatItemInstance::ShowSender() {
    if (!_chatItemData) return;
    auto& message = *_chatItemData;
    // Own messages take the current profile instead of what was stored with them, so old ones also
    // show the present name and avatar.
    if (message.AccountId == DataManagerStatic::AccountID()) {
        message.NickName = DataManagerStatic::NickName();
        message.RegionId = DataManagerStatic::PlayerRegionId();
        message.AvatarId = DataManagerStatic::AvatarId();
        message.FrameId = DataManagerStatic::FrameBorderID();
    }
    ShownBubble()->ShowName(message.NickName);
    _portrait->Show(message.AvatarId, message.FrameId, message.RegionId);
}

Weak<ChatBubble> ChatItemInstance::ShownBubble() const {
    // Reads the object's own flag, so the answer also holds while a parent is hidden.
    if (_emoteSection->GetObject()->IsActiveSelf()) return _emoteSection;
    return _chatBox->GetObject()->IsActiveSelf() ? _chatBox : _chatBoxWithSameAccount;
}

Routine ChatItemInstance::UpdateTime() {
    constexpr float DelayUpdateTime = 10;
    while (true) {
        // Waits first, since SetData has already shown the time. A label can therefore lag by
        // about ten seconds.
        co_await WaitSeconds(DelayUpdateTime);
        if (_chatItemData) ShownBubble()->ShowTime(GetStringTime(_chatItemData->TimeSend));
    }
}

std::string ChatItemInstance::GetStringTime(DateTime sendTime) {
    const auto span = RequestResponeHandler::UtcNow() - sendTime;
    std::string text;
    for (const auto& [count, term] : {std::pair{span.Days(), "ui_main_chat_day"},
                                      {span.Hours(), "ui_main_chat_hour"},
                                      {span.Minutes(), "ui_main_chat_minutes"}}) {
        // Counts of 0 are left out: 1 day, 0 hours and 5 minutes give the day and minute parts,
        // then the closing "ago" term. If no count is above 0, as in the first minute or for a
        // send time ahead of the server clock, only the "now" term is shown.
        if (count > 0) text += UITextContent::StringFormat(UITextContent::GetI2(term), count);
    }
    return text + UITextContent::GetI2(text.empty() ? "ui_main_chat_now" : "ui_main_chat_ago");
}

void ChatItemInstance::OnClickAvatar() {
    if (!isAllowClickAvatar) return;
    EventManager::OnChatItemInteract.Raise();
    // The position is read at the tap, because the pointer may have moved by the time the friend
    // status arrives.
    ShowActions(Input::PointerPosition());
}

Task<> ChatItemInstance::ShowActions(Vector2 tap) {
    // Held separately, because the row may be given another message during the wait, and the popup
    // must still concern the sender who was tapped.
    const auto sender = _chatItemData;
    const ResponseCover cover;
    const auto status = co_await DataManagerStatic::GetFriendStatus(sender->AccountId);
    // Has to come before the search through the parents, which needs the row to be alive. No popup
    // appears if the row is gone or the wait was given up.
    if (!IsAlive() || cover.IsGivenUp()) co_return;

    const auto emotes = FindInParents<EmoteChatManager>();
    // Block and Blocked are different states: the first sets IsBlock, the second only takes away
    // the profile button.
    const ListButtonData data{.Id = sender->AccountId,
                              .IsBlock = status == FriendStatus::Block,
                              .IsShowBtnProfile = status != FriendStatus::Blocked,
                              .PlayerName = sender->NickName,
                              .PreviousLayer = "ChatLayer",
                              .OtherTrackingData = emotes ? emotes->CurrentTabName() : "",
                              .clickPos = tap};
    // The owner of a multiplayer room gets another popup, filled with the same data.
    const bool ownsRoom = MultiplayData::IsClientRoomOwner();
    ownsRoom ? ShowPopupMultiPlayChatAction(data) : ShowPopupListButton(data);
}

}  // namespace menu
