/*
 * Fills the mailbox, the friends list, the blocked players and the private chats with made-up data
 * and opens their screens. Data goes in as overrides of the stored answers or as a handler for the
 * event that fetches it, each time before the screen opens. Friends and private chats are tied
 * together by account ids of the form "player N", so a change to one numbering has to be followed
 * in the other.
 */
#include "net/store/social/friends.h"

#include "data/records/accessories/accessory_data.h"
#include "data/records/values/reward_item.h"
#include "menu/friends/open.h"
#include "menu/shared/friend_notices/friend_notification_helper.h"
#include "net/store/player.h"
#include "net/store/social/mail.h"
#include "services/events/friend_events.h"
#include "tests/driver/screens.h"

namespace driver {
namespace {

void ShowMails() {
    // Title and text are keys built from the name: "News" gives Mail/NewsTitle and Mail/NewsText.
    // Mails older than 40 hours live 2 days instead of 14, so the one of 44 hours has 4 left and
    // the one of 46 has 2. A mail without a reward counts as claimed from the start.
    const auto mail = [](const char* id, const char* name, MailType type, int hoursOld, List<Shared<RewardItem>> reward,
                         bool isDone = false) {
        return New<MailData>({.mailObjectID = id,
                              .title = "Mail/" + std::string(name) + "Title",
                              .message = "Mail/" + std::string(name) + "Text",
                              .timeReceiveUTC = DateTime::UtcNow().AddHours(-hoursOld),
                              .lifeTime = TimeSpan::FromDays(hoursOld > 40 ? 2 : 14),
                              .wasOpened = isDone,
                              .reward = reward,
                              .wasClaimed = isDone || reward.IsEmpty(),
                              .mailType = type});
    };
    // Two currencies in one mail, so that a reward of several items is seen as well as the single
    // chest.
    const auto money =
        List{RewardItem::Granted(RewardType::Currency, 2, 1500), RewardItem::Granted(RewardType::Currency, 1, 40)};
    const auto chest = List{RewardItem::Granted(RewardType::Chest, 7, 1)};
    // Covers the four mail types, with and without a reward, unread and done. Only "d" and "e" are
    // already opened.
    DataManagerStatic::SaveMailDataOverride({
        mail("a", "Welcome", MailType::SystemReward, 1, money),
        mail("b", "Chest", MailType::PersonReward, 4, chest),
        mail("c", "News", MailType::SystemNews, 9, nullptr),
        mail("d", "Part", MailType::SystemReward, 12, money, true),
        mail("e", "News", MailType::PersonNews, 44, nullptr, true),
        mail("f", "Welcome", MailType::SystemReward, 46, chest),
    });
    ShowMailBoxLayer();
}

/// Gives the player friends with names of every length.
void MakeFriends() {
    // Seven names for 21 players, three players to a name.
    const char* const names[] = {"TurboTim", "Marisol", "kaito.k", "MMMMMMMMMMMMMM", "Zoë", "Ines", "Yuki"};
    auto relations = List<Shared<PlayerInfoLeaderboard>>::New();
    // index / 3 picks the name and index % 3 the state, so each name appears once as friend,
    // request and blocked. Players 0, 3, 6 and so on up to 18 are the accepted friends; player 4
    // is a blocked-list neighbour's request, named Marisol.
    for (int index = 0; index < 21; ++index) {
        constexpr FriendStatus states[] = {FriendStatus::Accept, FriendStatus::Request, FriendStatus::Block};
        relations.Add(New<PlayerInfoLeaderboard>({.AccountID = "player " + std::to_string(index),
                                                  .NickName = names[index / 3],
                                                  .AvatarID = 1 + index % 6,
                                                  .BorderID = index % 4,
                                                  .RegionID = 1 + index % 8,
                                                  .State = states[index % 3],
                                                  .Online = index % 2 == 0}));
    }
    // Replaces the whole stored answer, so opening several of these screens in turn does not pile
    // up players.
    DataManagerStatic::SetFriendResponseDataOverride(New<GetFriendResponseData>({relations}));
}

void ShowFriends() {
    MakeFriends();
    ShowFriendLayer();
}

void ShowBlocked() {
    MakeFriends();
    ShowPopupFriendBlockList();
}

/// Six conversations, of which the oldest is opened.
void ShowPrivateChats() {
    MakeFriends();
    const auto me = DataManagerStatic::AccountID();
    // The handler runs after this function has returned, so it holds its own copy of the account
    // id.
    EventManager::GetListPrivateChat.Set([me](const String&) -> Task<Shared<GetAllPrivateChatDataResponseData>> {
        const auto chats = New<GetAllPrivateChatDataResponseData>();
        // Steps of three hit only accepted friends of MakeFriends: players 0, 3, 6, 9, 12 and 15.
        for (int number = 0; number < 18; number += 3) {
            const String friendId = "player " + std::to_string(number);
            auto messages = List<Shared<ChatItemData>>::New();
            // The friend writes first and last, with the player's answer between.
            for (const auto& sender : {friendId, me, friendId}) {
                // The number is also the age in hours, which makes player 15's conversation the
                // oldest. Its three messages share nearly the same time.
                messages.Add(New<ChatItemData>({.TimeSend = DateTime::UtcNow().AddHours(-number),
                                                .AccountId = sender,
                                                .NickName = "TurboTim",
                                                .RegionId = 1,
                                                .AvatarId = 1 + number % 6,
                                                .Message = sender == me ? "You are on!" : "One more race?"}));
            }
            // Made only to compute the key for this pair of accounts, under which the messages are
            // filed.
            ChatItemData hub{.AccountId = me, .receiveAccountId = friendId};
            chats->PrivateChatDatas.Add(hub.CalculateHubnamePrivateChat(), messages);
        }
        co_return chats;
    });
    // A notice for one of the six conversations, but not for the one opened below.
    FriendNotificationHelper::Current().PrivateChatIds = {"player 3"};
    ShowPopupFriendChat({"player 15"});
}

const ScreenSet friendScreens{
    {LayerType::MailBoxLayer, ShowMails},
    {LayerType::FriendLayer, ShowFriends},
    {LayerType::FriendBlockListPopup, ShowBlocked},
    {LayerType::FriendChatPopup, ShowPrivateChats},
    {LayerType::PopupEmoteConfigure, [] { ShowPopupEmoteConfigure(); }},
};

}  // namespace
}  // namespace driver
