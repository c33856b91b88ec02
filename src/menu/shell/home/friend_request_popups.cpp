#include "menu/shell/home/friend_request_popups.h"

#include "common/text/ui_text_content.h"
#include "common/time/delays.h"
#include "engine/core/describe.h"
#include "engine/gui/text/rich_text.h"
#include "menu/shared/events/mark_events.h"
#include "menu/shared/players/friendship.h"
#include "net/store/social/friends.h"
#include "services/cache/menu_entry.h"
#include "services/events/chat_events.h"
#include "services/events/friend_events.h"
#include "services/events/screen_events.h"
#include "ui/layers/layer_manager.h"
#include "ui/popups/popup_ok_layer.h"

namespace menu {
namespace {

constexpr float SecondsBeforeQuestion = 0.1f;

bool IsOnTop(LayerType layer) {
    const auto manager = LayerManager::Instance();
    return manager && manager->GetLastStackLayerType().Contains(layer);
}

/// A race returns to a screen above the home.
bool IsOnWayToPvp() {
    using enum OutGameLayer;
    const auto screen = MenuEntry::Current().LayerToShowOnExit;
    return screen == LobbyRoomLayer || screen == PVPRankLayer || screen == PVPCustomLayer;
}

}  // namespace

DESCRIBE(FriendRequestPopups, FIELD(mostRequests));

void FriendRequestPopups::WhenCreated() {
    EventManager::OnNotificatonFriendQuestMainMenu += Bind(this, &FriendRequestPopups::OnGetNotification);
    EventManager::UpdateSingleFriendStatus += Bind(this, [this](String accountId, FriendStatus status) {
        if (status != FriendStatus::Request) RemoveFriendRequestById(accountId);
    });
    EventManager::ClearFriendRequestListMainMenu += Bind(this, [this] { _friendRequestList.Clear(); });
    EventManager::OnShowLayerComplete += Bind(this, &FriendRequestPopups::ShowFriendsRequestNotification);
    EventManager::OnPrepareHideLayer += Bind(
        this, [this] { Helper::Delay(this, SecondsBeforeQuestion, Bind(this, &FriendRequestPopups::WhenUncovered)); });
    _isPassedBy = IsOnWayToPvp();
    SetFriendRequestData();
}

void FriendRequestPopups::WhenDestroyed() {
    DataManagerStatic::SetFriendRequestMainMenuWhenDestroy();
}

Task<> FriendRequestPopups::SetFriendRequestData() {
    const auto requests = co_await DataManagerStatic::GetFriendRequestMainMenu();
    for (const auto& player : requests) AddFriendRequest(player);
}

void FriendRequestPopups::AddFriendRequest(const Shared<PlayerInfoLeaderboard>& player) {
    const auto isSame = [&](const auto& other) { return other->AccountID == player->AccountID; };
    if (_asked && isSame(_asked)) return;  // A device that catches up may hear of a request twice.
    if (_friendRequestList.Count() >= mostRequests || _friendRequestList.Any(isSame) || !_questions.Allows()) return;
    _friendRequestList.Add(player);
    ShowFriendsRequestNotification();
}

void FriendRequestPopups::RemoveFriendRequestById(const String& accountId) {
    _friendRequestList.RemoveAll([&](const auto& player) { return player->AccountID == accountId; });
    if (_asked && _asked->AccountID == accountId) _asked = nullptr;
}

Task<> FriendRequestPopups::OnGetNotification(NotificatonType type, String friendId) {
    if (type != NotificatonType::FriendRequest) co_return RemoveFriendRequestById(friendId);
    if (IsOnTop(LayerType::FriendLayer)) co_return;

    const auto requests = co_await DataManagerStatic::GetFriends(FriendStatus::Request);
    if (!IsAlive()) co_return;
    const auto player = requests.Find([&](const auto& request) { return request->AccountID == friendId; });
    if (player) AddFriendRequest(player);
}

void FriendRequestPopups::WhenUncovered() {
    if (IsOnTop(LayerType::MainPvPLayer)) _isPassedBy = false;
    ShowFriendsRequestNotification();
}

void FriendRequestPopups::ShowFriendsRequestNotification() {
    if (_isPassedBy || _friendRequestList.IsEmpty() || !IsOnTop(LayerType::MainPvPLayer) || !IsPopupOkFree()) return;
    const auto player = _friendRequestList.First();
    _friendRequestList.RemoveAt(0);
    _asked = player;

    const auto name = fmt::format("<color=#FFD700>{}</color>", EscapeRichText(player->NickName.Str()));
    ShowPopupOk(
        {.Title = UITextContent::GetI2("ui_main_sidebar_friend_requests"),
         .Content = UITextContent::StringFormat(UITextContent::GetI2("ui_main_sidebar_friend_requests_sub"), name),
         .OkAction = Bind(this, [=, this] { Answer(player, FriendStatus::Accept); }),
         .OkButtonText = UITextContent::GetI2("ui_main_sidebar_friend_accept"),
         .CancelAction = Bind(this, [=, this] { Answer(player, FriendStatus::None); }),
         .CancelButtonText = UITextContent::GetI2("ui_main_sidebar_friend_declineall_1"),
         .ClearCancelActionOnX = true});
}

Task<> FriendRequestPopups::Answer(Shared<PlayerInfoLeaderboard> player, FriendStatus answer) {
    // It may have been taken back and sent again while the question was open.
    _friendRequestList.RemoveAll([&](const auto& other) { return other->AccountID == player->AccountID; });
    co_await ChangeFriendship(player->AccountID, answer, {});
    if (IsAlive()) ShowFriendsRequestNotification();
}

}  // namespace menu
