#include "menu/pvp/rooms/invite/lobby_invite_layer.h"

#include "common/collections/random_picks.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/text/strings.h"
#include "menu/friends/open.h"
#include "menu/pvp/events.h"
#include "menu/pvp/open.h"
#include "menu/pvp/rooms/invite/pending_invitations.h"
#include "net/store/player.h"
#include "net/store/social/friends.h"
#include "services/events/chat_events.h"
#include "services/events/friend_events.h"
#include "services/multiplayer/multiplay_data.h"
#include "services/multiplayer/multiplay_event_manager.h"
#include "ui/layers/open_layer.h"
#include "ui/popups/response_cover.h"

namespace menu {
namespace {

constexpr float SecondsBetweenChecks = 0.5f;

List<String> MembersOfRoom() {
    auto ids = List<String>::New();
    const auto room = MultiplayData::CurrentLobbyRoomData();
    if (!room) return ids;
    for (const auto& member : room->Members()) {
        if (const auto client = member.As<Client>()) ids.Add(client->AccountId);
    }
    return ids;
}

Shared<ChatAccountData> ConvertFromPlayerInfo(const PlayerInfoLeaderboard& player) {
    return New<ChatAccountData>({.AccountId = player.AccountID,
                                 .NickName = player.NickName,
                                 .RegionId = player.RegionID,
                                 .FrameId = player.BorderID,
                                 .AvatarId = player.AvatarID});
}

/// Those who are online come first.
Task<std::vector<ClientPlayer>> LoadFriendData() {
    std::vector<ClientPlayer> players;
    const auto friends = co_await DataManagerStatic::GetFriends(FriendStatus::Accept);
    if (friends.IsEmpty()) co_return players;

    const auto online = co_await EventManager::CheckAccountsOnline.CallIfSet(
        friends.Select([](const auto& player) { return player->AccountID; }));
    const auto members = MembersOfRoom();
    for (const auto& player : friends) {
        if (online) player->Online = online->OnlineAccounts.GetOrDefault(player->AccountID);
        players.push_back({player->Online, members.Contains(player->AccountID), ConvertFromPlayerInfo(*player)});
    }
    std::ranges::stable_partition(players, &ClientPlayer::Online);
    co_return players;
}

Task<std::vector<ClientPlayer>> LoadWorldClientData(List<Shared<ChatAccountData>> online) {
    const auto friends = co_await DataManagerStatic::GetFriendIDs(FriendStatus::Accept);
    const auto members = MembersOfRoom();
    std::vector<ClientPlayer> players;
    for (const auto& player : online) {
        const auto& id = player->AccountId;
        const bool isKnown = friends.Contains(id) || members.Contains(id) || id == DataManagerStatic::AccountID();
        if (!id.IsNullOrEmpty() && !isKnown) players.push_back({.Online = true, .ClientData = player});
    }
    co_return Helper::Shuffle(players);
}

}  // namespace

DESCRIBE(LobbyInviteLayer, FIELD(maxPublicUserListing), FIELD(_clientItem), FIELD(_content), FIELD(_list),
         FIELD(_friendTabToggle), FIELD(_friendTopBar), FIELD(_worldTopBar), FIELD(_totalOnlineFriendField),
         FIELD(_searchFriendInput), FIELD(_searchWorldInput), FIELD(_blockedListButton), FIELD(_inviteAllButton),
         FIELD(_noDataInform), FIELD(_noDataHeader), FIELD(_noDataSubtext), METHOD(OnToggleFriendsClick),
         METHOD(OnToggleClanClick), METHOD(OnToggleWorldClick), METHOD(OnRefresh), METHOD(FilterUser),
         METHOD(SearchOnlinePlayers), METHOD(OnInviteAll), METHOD(OnBlockedListButtonClicked),
         METHOD(OnCloseButtonClick));

void LobbyInviteLayer::WhenCreated() {
    LayerBase::WhenCreated();
    _rows = {_clientItem, _content};
    MultiplayEventManager::OnClientJoinLobbyRoom += Bind(this, [this](int, Shared<Client> client) {
        if (client) PendingInvitations::RemoveInvitedUser(client->AccountId);
        ShowRoomStatus(client, true);
    });
    MultiplayEventManager::OnClientLeaveLobbyRoom +=
        Bind(this, [this](Shared<Client> client) { ShowRoomStatus(client, false); });
    MultiplayEventManager::OnInvitingAnUser += Bind(this, &LobbyInviteLayer::ShowInvitations);
    EventManager::OnReceivedListPlayerOnline.Set(Bind(this, &LobbyInviteLayer::OnReceiveAllClientWorldTabData));
    EventManager::UpdateAllFriendStatus += Bind(this, &LobbyInviteLayer::OnFriendDataChange);
    EventManager::OnReloadFriendData += Bind(this, &LobbyInviteLayer::OnFriendDataChange);
}

void LobbyInviteLayer::Init() {
    if (currentTab == TabType::Friends) OnToggleFriendsClick(true);
    ShowInvitations();
}

void LobbyInviteLayer::OnToggleFriendsClick(bool isOn) {
    if (!isOn) return;
    InitUI(TabType::Friends);
    OpenFriendTab();
}

void LobbyInviteLayer::OnToggleClanClick(bool isOn) {
    if (!isOn) return;
    InitUI(TabType::Clan);
    ShowPlayers({});
}

void LobbyInviteLayer::OnToggleWorldClick(bool isOn) {
    if (!isOn) return;
    InitUI(TabType::World);
    ShowPlayers({});
    OnRefresh();
}

void LobbyInviteLayer::InitUI(TabType tab) {
    currentTab = tab;
    ++_load;
    _friendTopBar->SetActive(tab == TabType::Friends);
    _worldTopBar->SetActive(tab == TabType::World);
    _noDataHeader->PlayEffect(static_cast<int>(tab));
    _noDataSubtext->PlayEffect(static_cast<int>(tab));
}

Task<> LobbyInviteLayer::OpenFriendTab() {
    const ResponseCover cover;
    _list->SetActive(false);  // It still has the players of the other tab.
    _noDataInform->SetActive(false);
    co_await InitFriendTab();
}

Task<> LobbyInviteLayer::InitFriendTab() {
    const int load = _load;
    const auto players = co_await LoadFriendData();
    if (IsAlive() && load == _load) ShowPlayers(players);
}

void LobbyInviteLayer::OnFriendDataChange() {
    if (currentTab == TabType::Friends && MultiplayData::CurrentLobbyRoomData()) InitFriendTab();
}

void LobbyInviteLayer::OnRefresh() {
    EventManager::SendRequestListPlayerOnlineFromServer.CallIfSet(maxPublicUserListing);
}

void LobbyInviteLayer::SearchOnlinePlayers() {
    EventManager::SendRequestSpecificPlayersOnlineFromServer.CallIfSet(Strings::Trim(_searchWorldInput->GetText()));
}

void LobbyInviteLayer::OnReceiveAllClientWorldTabData(List<Shared<ChatAccountData>> players) {
    if (currentTab == TabType::World) InitWorldTab(players);
}

Task<> LobbyInviteLayer::InitWorldTab(List<Shared<ChatAccountData>> players) {
    const int load = ++_load;
    const auto others = co_await LoadWorldClientData(players);
    if (IsAlive() && load == _load) ShowPlayers(others);
}

void LobbyInviteLayer::ShowPlayers(const std::vector<ClientPlayer>& players) {
    _rows.BeginSetup();
    for (const auto& player : players) _rows.Get()->InitItem(player);
    _rows.EndSetup();
    _list->SetActive(!players.empty());
    _noDataInform->SetActive(players.empty());
    _blockedListButton->GetObject()->SetActive(players.empty() && currentTab == TabType::Friends);
    _inviteAllButton->SetInteractable(!players.empty());
    SetTotalOnlineClientText(players);
}

void LobbyInviteLayer::SetTotalOnlineClientText(const std::vector<ClientPlayer>& players) {
    const auto online = std::ranges::count(players, true, &ClientPlayer::Online);
    _totalOnlineFriendField->SetText(currentTab == TabType::World ? std::to_string(online)
                                                                  : fmt::format("{}/{}", online, players.size()));
}

void LobbyInviteLayer::FilterUser() {
    for (const auto& row : _rows.Data()) {
        const auto& name = row->ThisPlayerInfo().ClientData->NickName;
        row->GetObject()->SetActive(Strings::ContainsIgnoringCase(name, Strings::Trim(_searchFriendInput->GetText())));
    }
}

void LobbyInviteLayer::OnInviteAll() {
    auto ids = List<String>::New();
    for (const auto& row : _rows.Data()) {
        if (!row->IsInvited()) ids.Add(row->AccountId());
    }
    if (!ids.IsEmpty()) PendingInvitations::Invite(ids);
}

void LobbyInviteLayer::OnBlockedListButtonClicked() {
    ShowPopupFriendBlockList();
}

void LobbyInviteLayer::OnCloseButtonClick() {
    CloseLayer(LayerType::PopupLobbyInvite);
}

void LobbyInviteLayer::EachFrame() {
    _untilCheck -= Time::UnscaledDelta();
    if (_untilCheck > 0) return;
    _untilCheck = SecondsBetweenChecks;
    ShowInvitations();
}

void LobbyInviteLayer::ShowInvitations() {
    for (const auto& row : _rows.Data()) row->ShowInviteButton();
}

void LobbyInviteLayer::ShowRoomStatus(const Shared<Client>& client, bool hasJoined) {
    if (!client) return;
    for (const auto& row : _rows.Data()) {
        if (row->AccountId() == client->AccountId) row->UpdatePlayerRoomStatus(hasJoined);
    }
}

Task<> ShowPopupLobbyInvite(Action<> onDone) {
    return OpenLayer<LobbyInviteLayer>(
        ShowLayerData::NormalPopup(LayerType::PopupLobbyInvite), [](LobbyInviteLayer& layer) { layer.Init(); },
        std::move(onDone));
}

}  // namespace menu
