/*
 * Fills one row of a player list with the face, the online status and the buttons that fit the
 * friendship state. InitItem hides the pooled buttons, asks ButtonsOf for the types and lets
 * ConfigureButton take or create a button for each. A tap goes through Click, which leaves the row
 * as it is. The row changes when UpdateSingleFriendStatus is raised, and is then filled anew or
 * hidden. The row, its face and its buttons share one player record.
 */
#include "menu/friends/players/friend_item.h"

#include <algorithm>

#include "common/text/ui_text_content.h"
#include "engine/core/describe.h"
#include "engine/platform/input.h"
#include "engine/scene/instantiate.h"
#include "menu/chat/open.h"
#include "menu/friends/open.h"
#include "menu/shared/friend_notices/friend_notification_helper.h"
#include "menu/shared/players/blocking.h"
#include "menu/shared/players/friendship.h"
#include "menu/shared/players/list_button_data.h"
#include "net/store/player.h"
#include "net/store/social/friends.h"
#include "services/analytics/analytics.h"
#include "services/events/friend_events.h"
#include "ui/popups/no_internet.h"
#include "ui/popups/response_cover.h"

namespace menu {

DESCRIBE_ENUM(FriendButtonType, AddFriend, UnBlock, Accept, Decline, Chat, Pendding, None);
DESCRIBE(FriendButtonData, FIELD(type), FIELD(Icon), FIELD(Background));
DESCRIBE(FriendButtonTag, FIELD(background), FIELD(icon), FIELD(button), FIELD(privateChatNotificationNode),
         FIELD(requestNotificationNode));
DESCRIBE(FriendItem, FIELD(_face), FIELD(_status), FIELD(_statusIcon), FIELD(_statusIconOnline),
         FIELD(_statusIconOffline), FIELD(buttonDatas), FIELD(_buttonSource), FIELD(_listButtonParent),
         FIELD(_friendItemButton));

namespace {

constexpr Color OnlineStatusColor = Color::FromBytes(19, 255, 0);
constexpr Color OfflineStatusColor = Color::FromBytes(142, 142, 142);

}  // namespace

void FriendButtonTag::InitButton(const FriendButtonData& data, Action<> onClick, FriendButtonType friendButtonType,
                                 Shared<data::PlayerInfoLeaderboard> playerInfoLeaderboard) {
    type = friendButtonType;
    GetObject()->SetName(EnumName(type));
    background->SetSprite(data.Background);
    icon->SetSprite(data.Icon);
    button->OnClick += std::move(onClick);
    GetObject()->SetActive(true);
    this->playerInfoLeaderboard = std::move(playerInfoLeaderboard);
    // Has to come after the type and the player are set, since both go into the id of the
    // notification node.
    InitializeNotificationState();
}

void FriendButtonTag::InitializeNotificationState() {
    const bool isChat = type == FriendButtonType::Chat, isRequest = type == FriendButtonType::Accept;
    // A pooled button may have been a chat button before, so its chat dot is hidden first,
    // whatever the button becomes now.
    privateChatNotificationNode->SetVisibility(false);
    if (!isChat && !isRequest) return;

    const auto node = isChat ? privateChatNotificationNode : requestNotificationNode;
    // The id joins the type's name and the account, such as "Chat_42" for account 42, so every
    // player's chat and request have nodes of their own. Renaming one of these enum values would
    // change the ids.
    node->SetId(
        NotificationNodeHelper::GenerateId(Format("{0}_{1}", EnumName(type), playerInfoLeaderboard->AccountID)));
    ShowDot();
}

void FriendButtonTag::ShowDot() {
    const auto& notices = FriendNotificationHelper::Current();
    const auto isWaiting = [id = playerInfoLeaderboard->AccountID.Str()](const auto& ids) { return ids.contains(id); };
    if (type == FriendButtonType::Chat) privateChatNotificationNode->SetState(isWaiting(notices.PrivateChatIds));
    if (type == FriendButtonType::Accept) requestNotificationNode->SetState(isWaiting(notices.RequestIds));
}

void FriendButtonTag::WhenEnabled() {
    FriendNotificationHelper::OnNoticesChanged += Bind(this, &FriendButtonTag::ShowDot);
}

void FriendButtonTag::WhenDisabled() {
    FriendNotificationHelper::OnNoticesChanged -= Bind(this, &FriendButtonTag::ShowDot);
    for (const auto& node : {privateChatNotificationNode, requestNotificationNode}) {
        if (node) node->UnregisterFromNotificationSystem();
    }
    // InitButton adds its action without removing an earlier one. Without this, a button taken
    // from the pool again would also run the action of its former use.
    button->OnClick.RemoveAll();
}

void FriendItem::WhenCreated() {
    // Followed until the row is destroyed, not just while it is enabled, so hidden rows in the
    // pool hear of changes too. The handler has to turn those away itself.
    EventManager::UpdateSingleFriendStatus += Bind(this, &FriendItem::UpdateSingleFriendStatus);
}

void FriendItem::WhenDestroyed() {
    EventManager::UpdateSingleFriendStatus -= Bind(this, &FriendItem::UpdateSingleFriendStatus);
}

void FriendItem::InitItem(Shared<data::PlayerInfoLeaderboard> playerInfoLeaderboard, bool isShowPopupListButton,
                          bool isTabSearch) {
    this->isTabSearch = isTabSearch;
    PlayerInfoLeaderboard = std::move(playerInfoLeaderboard);
    _face->Show(PlayerInfoLeaderboard);
    ShowStatus();
    // Being inactive is what marks a button as free, so all of them are released before the first
    // one is configured. A row that is filled again thus reuses its own buttons.
    for (const auto& button : ButtonPool) button->GetObject()->SetActive(false);
    for (const auto type : ButtonsOf(PlayerInfoLeaderboard->State)) ConfigureButton(type);
    GetObject()->SetActive(true);

    _friendItemButton->SetEnabled(isShowPopupListButton);
    if (!isShowPopupListButton) return;
    // A row in view is filled again without being disabled in between. Without the removal, each
    // refill would add another handler and one tap would open the popup several times.
    _friendItemButton->OnClick.RemoveAll();
    _friendItemButton->OnClick += Bind(this, &FriendItem::OnFriendButtonItemClick);
}

void FriendItem::ShowStatus() {
    const bool isOnline = PlayerInfoLeaderboard->Online;
    _status->SetText(
        UITextContent::GetI2(isOnline ? "ui_main_sidebar_friend_sort_online" : "ui_main_sidebar_friend_sort_offline"));
    _status->SetColor(isOnline ? OnlineStatusColor : OfflineStatusColor);
    _statusIcon->SetSprite(isOnline ? _statusIconOnline : _statusIconOffline);
}

FriendItem::ButtonTypes FriendItem::ButtonsOf(FriendStatus state) const {
    using enum FriendButtonType;
    switch (state) {
        case FriendStatus::None: return {AddFriend};
        case FriendStatus::Pending: return {Pendding};
        // A search result offers just Accept, while the request list lets the player decline as
        // well.
        case FriendStatus::Request: return isTabSearch ? ButtonTypes{Accept} : ButtonTypes{Decline, Accept};
        case FriendStatus::Accept: return {Chat};
        case FriendStatus::Block:
            // In a search this state leads to the throw below, just as Blocked does everywhere.
            // FriendLayer filters both out of the search results before it fills any rows.
            if (!isTabSearch) return {UnBlock};
            break;
        case FriendStatus::Blocked: break;
    }
    throw ArgumentError("Invalid FriendStatus value");
}

void FriendItem::ConfigureButton(FriendButtonType type) {
    // Looks at the button's own flag, because the row may still be hidden while it is filled. If a
    // hidden parent counted, Decline and Accept would both find the same button free.
    const auto isFree = [](const auto& button) { return !button->GetObject()->IsActiveSelf(); };
    auto free = std::ranges::find_if(ButtonPool, isFree);
    if (free == ButtonPool.end()) {
        ButtonPool.push_back(Instantiate(_buttonSource, _listButtonParent));
        // Growing the vector can invalidate the iterator from the search, so it is taken again
        // from the new end.
        free = ButtonPool.end() - 1;
    }
    // A type without an entry in buttonDatas still gets its button, with a default look that has
    // no sprites.
    const auto look = std::ranges::find(buttonDatas, type, &FriendButtonData::type);
    (*free)->InitButton(look == buttonDatas.end() ? FriendButtonData() : *look,
                        Bind(this, [this, type] { Click(type); }), type, PlayerInfoLeaderboard);
    (*free)->GetObject()->SetSiblingIndex(static_cast<int>(ButtonPool.size()));
}

Weak<FriendButtonTag> FriendItem::FindButton(FriendButtonType type) const {
    // Hidden buttons keep the type of their last use, so the type alone is not enough to tell that
    // one is in view.
    const auto found = std::ranges::find_if(
        ButtonPool, [&](const auto& button) { return button->GetObject()->IsActiveSelf() && button->Type() == type; });
    return found == ButtonPool.end() ? nullptr : *found;
}

void FriendItem::Click(FriendButtonType type) {
    // Copied, so that the id stays the same for the whole action even if the row gets another
    // player meanwhile.
    const auto id = PlayerInfoLeaderboard->AccountID;
    switch (type) {
        case FriendButtonType::AddFriend: menu::AddFriend(id); return;
        case FriendButtonType::Pendding: CancelFriendRequest(id); return;
        case FriendButtonType::Accept: ChangeFriendship(id, FriendStatus::Accept, {}); return;
        case FriendButtonType::Decline: ChangeFriendship(id, FriendStatus::None, {}); return;
        case FriendButtonType::UnBlock: AskToUnblock(id); return;
        case FriendButtonType::Chat: OnChatClick(); return;
        case FriendButtonType::None: return;
    }
}

void FriendItem::OnChatClick() {
    const auto id = PlayerInfoLeaderboard->AccountID;
    // Logged ahead of the connection check, so a tap without internet is counted as well.
    FirebaseManager::UILogEvent("ui_friend", "ui_friend_user_{0}_chat", id);
    if (!NoInternetHelper::CheckNoInternet()) ShowPopupFriendChat({id});
}

Task<> FriendItem::OnFriendButtonItemClick() {
    // Player and pointer position are taken before the wait. By the time the answer comes, the row
    // may show somebody else and the pointer may have moved.
    const auto player = PlayerInfoLeaderboard;
    const auto tap = Input::PointerPosition();
    const ResponseCover cover;
    // The popup relies on a status asked for now, not on the record's State. Block marks the
    // player as blocked in the popup, and Blocked takes away the profile button.
    const auto status = co_await DataManagerStatic::GetFriendStatus(player->AccountID);
    if (cover.IsGivenUp()) co_return;
    FirebaseManager::UILogEvent("ui_friend", "ui_friend_user_{0}_more", player->AccountID);
    ShowPopupListButton({.Id = player->AccountID,
                         .IsBlock = status == FriendStatus::Block,
                         .IsShowBtnProfile = status != FriendStatus::Blocked,
                         .PlayerName = player->NickName,
                         .clickPos = tap});
}

void FriendItem::UpdateSingleFriendStatus(String accountID, FriendStatus friendStatus) {
    const bool isShown = PlayerInfoLeaderboard && GetObject()->IsActiveSelf();
    if (!isShown || PlayerInfoLeaderboard->AccountID != accountID) return;

    // These states settle the matter, so a row outside the search leaves its list: a request that
    // turns from Request to Accept is hidden. A row that was Pending stays and gets new buttons,
    // for instance Chat once the request is accepted.
    const bool isEnd = friendStatus == FriendStatus::None || friendStatus == FriendStatus::Accept ||
                       friendStatus == FriendStatus::Block;
    // A search finds anybody who is not blocked.
    const bool hasLeftTheList = isTabSearch ? friendStatus == FriendStatus::Block
                                            : isEnd && PlayerInfoLeaderboard->State != FriendStatus::Pending;
    // Overwritten only now, because the decision above needs the state the row had before.
    PlayerInfoLeaderboard->State = friendStatus;
    if (!hasLeftTheList) return InitItem(PlayerInfoLeaderboard, true, isTabSearch);

    GetObject()->SetActive(false);
}

}  // namespace menu
