#include "menu/shell/notifications/main_menu_notification.h"

#include "data/config/progression_queries.h"
#include "data/packets/social_packets.h"
#include "data/records/quest/quest_config.h"
#include "data/records/quest/quest_messages.h"
#include "data/records/social/mail.h"
#include "engine/core/describe.h"
#include "menu/shared/friend_notices/friend_notification_helper.h"
#include "menu/shared/locks/lock_tab.h"
#include "net/store/account/player_lookups.h"
#include "net/store/economy/free_rewards.h"
#include "net/store/player.h"
#include "net/store/progress/quests.h"
#include "net/store/social/friends.h"
#include "net/store/social/mail.h"
#include "services/events/chat_events.h"
#include "services/events/friend_events.h"
#include "services/events/screen_events.h"
#include "services/events/store_events.h"

namespace menu {
namespace {

bool HasRewardToClaim(const GetQuestsResponseData& quests, QuestType type) {
    const bool isDaily = type == QuestType::DailyQuest;
    const auto designOf = [&](const QuestData& quest) {
        return isDaily ? ConfigData::GetDailyQuestConfigItemById(quest.ID)
                       : ConfigData::GetWeeklyQuestConfigItemById(quest.ID);
    };
    const auto ofType = isDaily ? quests.DailyQuestDatas : quests.WeeklyQuestDatas;
    if (ofType.IsEmpty()) return false;

    int score = 0;
    for (const auto& quest : ofType) {
        const auto design = designOf(*quest);
        if (!design) continue;
        if (quest->IsClaimed) {
            score += design->Score;
        } else if (quest->CurrentProgress >= design->TargetAmount) {
            return true;
        }
    }
    const auto claimed = isDaily ? quests.DailyRewardMilestones : quests.WeeklyRewardMilestones;
    return ConfigData::GetMilestoneConfig(type).Any(
        [&](const auto& milestone) { return milestone->Score <= score && !claimed.Contains(milestone->ID); });
}

bool AwaitsThePlayer(const Shared<MailData>& mail) {
    return !mail->wasOpened || (!mail->reward.IsEmpty() && !mail->wasClaimed);
}

}  // namespace

DESCRIBE(MainMenuNotification, FIELD(dailyGiftNotificationNode), FIELD(dailyMissionNotificationNode),
         FIELD(mailBoxNotificationNode), FIELD(friendNotificationNode), FIELD(marketNotificationNode),
         FIELD(galleryNotificationNode));

void MainMenuNotification::WhenStarted() {
    EventManager::OnShowLayerComplete += Bind(this, &MainMenuNotification::OnShowLayerComplete);
    EventManager::OnGetNotificaton += Bind(this, &MainMenuNotification::OnGetNotification);
    EventManager::OnNotificatonFriendQuestMainMenu += Bind(this, &MainMenuNotification::CountRequests);
    EventManager::OnReceivedMessage += Bind(this, &MainMenuNotification::OnReceivedMessage);
    EventManager::OnReceivedChatHistory += Bind(this, &MainMenuNotification::OnReceivedChatHistory);
    EventManager::UpdateSingleFriendStatus += Bind(this, &MainMenuNotification::UpdateSingleFriendStatus);
    EventManager::InitializeMailBoxNotificationAction.Set(Bind(this, [this] { InitializeMailBox(); }));
    EventManager::UpdateLocalDataDone += Bind(this, &MainMenuNotification::Initialize);
    // A new day brings a gift as well as its missions.
    EventManager::OnQuestUpdated += Bind(this, &MainMenuNotification::InitializeDailyGift);

    galleryNotificationNode->SetState(false);
    Initialize();
}

void MainMenuNotification::Initialize() {
    InitializeDailyGift();
    InitializeDailyMission();
    InitializeMailBox();
    InitializeFriends();
    InitializeMarket();
}

void MainMenuNotification::WhenDestroyed() {
    EventManager::OnShowLayerComplete -= Bind(this, &MainMenuNotification::OnShowLayerComplete);
    EventManager::OnGetNotificaton -= Bind(this, &MainMenuNotification::OnGetNotification);
    EventManager::OnNotificatonFriendQuestMainMenu -= Bind(this, &MainMenuNotification::CountRequests);
    EventManager::OnReceivedMessage -= Bind(this, &MainMenuNotification::OnReceivedMessage);
    EventManager::OnReceivedChatHistory -= Bind(this, &MainMenuNotification::OnReceivedChatHistory);
    EventManager::UpdateSingleFriendStatus -= Bind(this, &MainMenuNotification::UpdateSingleFriendStatus);
    EventManager::UpdateLocalDataDone -= Bind(this, &MainMenuNotification::Initialize);
    EventManager::OnQuestUpdated -= Bind(this, &MainMenuNotification::InitializeDailyGift);
    EventManager::InitializeMailBoxNotificationAction.Clear();
}

void MainMenuNotification::OnShowLayerComplete(Shared<ShowLayerData> shown) {
    if (!shown->LayerTypes.Contains(LayerType::ShortcutLayer)) return;
    InitializeDailyGift();
    InitializeDailyMission();
    InitializeMailBox();
}

Task<> MainMenuNotification::InitializeDailyGift() {
    const auto reply = co_await DataManagerStatic::GetDailyGiftData();
    if (!IsAlive()) co_return;
    if (DataManagerStatic::IsResponseSuccess(reply, true)) dailyGiftNotificationNode->SetState(!reply->data->Claimed);
}

Task<> MainMenuNotification::InitializeDailyMission() {
    if (!LockTab::IsUnlocked(LockTab::Tab::DailyQuest)) co_return;

    const auto quests = co_await DataManagerStatic::GetQuestData();
    if (!IsAlive()) co_return;
    if (quests &&
        (HasRewardToClaim(*quests, QuestType::DailyQuest) || HasRewardToClaim(*quests, QuestType::WeeklyQuest)))
        dailyMissionNotificationNode->SetState(true);
}

Task<> MainMenuNotification::InitializeMailBox() {
    const auto mails = co_await DataManagerStatic::GetMailBoxData();
    if (!IsAlive()) co_return;
    if (!mails.IsNull()) mailBoxNotificationNode->SetState(mails.Any(AwaitsThePlayer));
}

Task<> MainMenuNotification::CountRequests() {
    auto& requests = FriendNotificationHelper::Current().RequestIds;
    const auto players = co_await DataManagerStatic::GetFriends(FriendStatus::Request);
    if (!IsAlive()) co_return;
    requests.clear();
    for (const auto& player : players) requests.insert(player->AccountID.Str());
    ShowFriendDot();
}

Task<> MainMenuNotification::InitializeFriends() {
    co_await CountRequests();
    if (IsAlive()) co_await InitializePrivateChats();
}

Task<> MainMenuNotification::InitializePrivateChats() {
    if (!EventManager::GetListPrivateChat) co_return;

    const auto me = DataManagerStatic::AccountID();
    const auto chats = co_await EventManager::GetListPrivateChat(me);
    if (!IsAlive()) co_return;
    if (!chats || chats->PrivateChatDatas.IsNull()) co_return;

    auto& waiting = FriendNotificationHelper::Current().PrivateChatIds;
    waiting.clear();
    for (const auto& [hubName, messages] : chats->PrivateChatDatas) {
        const auto friendId = FriendNotificationHelper::GetFriendIdFromHubName(hubName, me);
        if (FriendNotificationHelper::HasNews(friendId, messages)) waiting.insert(friendId.Str());
    }
    ShowFriendDot();
}

Task<> MainMenuNotification::InitializeMarket() {
    const auto sales = co_await QuorUtils::GetMyUnclaimedBills();
    if (IsAlive() && !sales.IsNull()) marketNotificationNode->SetState(!sales.IsEmpty());
}

void MainMenuNotification::OnReceivedMessage(String hubName, Shared<ChatItemData> message) {
    if (!FriendNotificationHelper::IsUnseen(hubName, message)) return;

    FriendNotificationHelper::Current().PrivateChatIds.insert(message->AccountId.Str());
    ShowFriendDot();
}

void MainMenuNotification::OnReceivedChatHistory(String hubName) {
    if (hubName == SocialPackets::WorldHub) InitializePrivateChats();
}

void MainMenuNotification::OnGetNotification(NotificatonType type, String friendId) {
    if (type == NotificatonType::RemoveFriend || type == NotificatonType::BlockFriend)
        FriendNotificationHelper::Forget(friendId);
    ShowFriendDot();
}

void MainMenuNotification::UpdateSingleFriendStatus(String friendId, FriendStatus status) {
    if (status == FriendStatus::Accept) FriendNotificationHelper::Current().RequestIds.erase(friendId.Str());
    if (status == FriendStatus::None || status == FriendStatus::Block) FriendNotificationHelper::Forget(friendId);
    ShowFriendDot();
}

/// For as long as anybody waits for the player.
void MainMenuNotification::ShowFriendDot() {
    const auto& notices = FriendNotificationHelper::Current();
    friendNotificationNode->SetState(!notices.RequestIds.empty() || !notices.PrivateChatIds.empty());
    FriendNotificationHelper::OnNoticesChanged.Raise();
}

}  // namespace menu
