#include "net/store/social/friends.h"

#include <utility>

#include "common/flow/guarded_calls.h"
#include "common/time/growing_pause.h"
#include "data/config/config_store.h"
#include "data/extensions/list_helpers.h"
#include "data/records/quest/collection.h"
#include "data/records/quest/quest_config.h"
#include "engine/core/log.h"
#include "engine/tasks/wait.h"
#include "net/api/account_term.h"
#include "net/api/social_calls.h"
#include "net/offline/cached_records.h"
#include "net/store/operation.h"
#include "net/store/player.h"
#include "net/store/progress/quests.h"
#include "net/store/state.h"
#include "services/events/chat_events.h"
#include "services/events/friend_events.h"
#include "services/events/screen_events.h"

namespace net::DataManagerStatic {
namespace {

Players KnownPlayers() {
    const auto cached = Account().GetFriendResponseData;
    return cached && cached->data ? Ensure(cached->data->friends) : nullptr;  // An empty list is saved as none.
}

/// Makes whatever is missing. A reply that is made here has no code, so it does not count as fetched.
Players EditableFriendList() {
    return Ensure(Ensure(Ensure(Account().GetFriendResponseData)->data)->friends);
}

auto IsPlayer(const String& accountId) {
    return Having(&PlayerInfoLeaderboard::AccountID, accountId);
}

void PutFriend(const Shared<PlayerInfoLeaderboard>& entry) {
    auto friends = EditableFriendList();
    ListExtensions::ReplaceOrAdd(friends, IsPlayer(entry->AccountID), entry);
}

void SaveFriendList() {
    const auto cached = Account().GetFriendResponseData;
    if (IsResponseSuccess(cached, true)) LocalDatabaseManager::SaveFriendData(cached->data);
}

/// What the two are by now. When the other one has asked too, that is more than was asked for.
FriendStatus StatusAfter(const ApiReply<Shared<UpdateFriendStateResponseData>>& reply, FriendStatus wanted) {
    const auto entry = reply->data ? reply->data->friend_ : nullptr;
    return entry ? entry->State : wanted;
}

void AnnounceRelation(const String& friendId, FriendStatus status) {
    if (status == FriendStatus::None || status == FriendStatus::Pending) UpdateSingleFriendStatus(friendId, status);
    if (status == FriendStatus::Block) {
        const auto known = KnownPlayers().Find(IsPlayer(friendId));
        if (!known) return;
        UpdateSingleFriendStatus(known, status);
    }
    // The screens show nobody that they are blocked.
    const auto shown = status == FriendStatus::Blocked ? FriendStatus::None : status;
    QuorUtilGP::CatchMsg([&] { EventManager::UpdateSingleFriendStatus.Raise(friendId, shown); },
                         "UpdateSingleFriendStatus");
}

Task<ReturnCode> ChangeRelation(Shared<UpdateFriendStateRequestData> request) {
    auto& versions = ThisRun().FriendList;
    const int before = versions.TakenFetch;
    const auto reply = co_await ApiManager::UpdateFriendState(request);
    ++versions.Changes;
    if (IsResponseSuccess(reply, true)) UpdateListFriend(*reply->data, *request);
    if (IsOk(reply)) {
        AnnounceRelation(request->FriendID, StatusAfter(reply, request->State));
        if (!reply->isLocal) SaveFriendList();
    }
    // Without an answer, the server may still have made the change. And a list that has come meanwhile may be newer.
    if (!reply || before != versions.TakenFetch) CatchUpWithFriends();
    co_return CodeOf(reply);
}

FriendStatus StatusIn(const Players& players, const String& accountId) {
    const auto entry = players.Find(IsPlayer(accountId));
    return entry ? entry->State : FriendStatus::None;
}

/// Whether the list is a new one of the server's.
Task<bool> FetchFriends() {
    const int before = ThisRun().FriendList.TakenFetch;
    const auto held = co_await ReloadGetFriendResponseData();
    co_return held && !held->isLocal && before != ThisRun().FriendList.TakenFetch;
}

List<FriendStatus> ListsChangedBy(NotificatonType type) {
    switch (type) {
        case NotificatonType::AcceptFriendRequest:
        case NotificatonType::BlockFriend: return {FriendStatus::Accept};
        case NotificatonType::RemoveFriend: return {FriendStatus::Accept, FriendStatus::Request};
        case NotificatonType::FriendRequest: return {FriendStatus::Request};
        default: return nullptr;
    }
}

}  // namespace

Task<Players> GetFriends(FriendStatus friendStatus) {
    if (!Account().GetFriendResponseData) {
        const auto reply = co_await ReloadGetFriendResponseData();
        if (reply && !reply->isLocal) SaveFriendList();
    }
    if (KnownPlayers().IsNull()) co_return nullptr;
    co_return KnownPlayers().Where(Having(&PlayerInfoLeaderboard::State, friendStatus));
}

Task<List<String>> GetFriendIDs(FriendStatus friendStatus) {
    const auto friends = co_await GetFriends(friendStatus);
    co_return friends.IsNull() ? nullptr : friends.Select(&PlayerInfoLeaderboard::AccountID);
}

Task<List<String>> GetBarredIDs() {
    const auto blocked = co_await GetFriendIDs(FriendStatus::Block);
    const auto blocking = co_await GetFriendIDs(FriendStatus::Blocked);
    if (blocked.IsNull() || blocking.IsNull()) co_return nullptr;

    auto barred = blocked.Copy();
    barred.AddRange(blocking);
    co_return barred;
}

Task<FriendStatus> GetFriendStatus(String friendId) {
    try {
        auto cached = Account().GetFriendResponseData;
        if (!cached || (cached->isLocal && !ConfigData::NoInternet())) cached = co_await ReloadGetFriendResponseData();

        const auto known = KnownPlayers().Find(IsPlayer(friendId));
        if (IsResponseSuccess(cached) && known) co_return known->State;
    } catch (const Error&) {
        Log::Warning("Khong co ket qua friend status");
    }
    co_return FriendStatus::None;
}

ApiCall<Shared<GetFriendResponseData>> ReloadGetFriendResponseData() {
    auto& versions = ThisRun().FriendList;
    ApiReply<Shared<GetFriendResponseData>> reply;
    int fetch = 0, changes = 0;
    do {
        fetch = ++versions.Fetches;
        changes = versions.Changes;
        reply = co_await ApiManager::GetFriend();
    } while (changes != versions.Changes);

    auto& held = Account().GetFriendResponseData;
    const bool isFromServer = IsResponseSuccess(reply, true) && !reply->isLocal;
    const bool isHeldFromServer = IsResponseSuccess(held, true) && !held->isLocal;
    // What the device has saved is older than what the server has said since.
    if (isHeldFromServer && (!isFromServer || fetch < versions.TakenFetch)) co_return held;
    versions.TakenFetch = fetch;
    co_return held = reply;
}

Task<> CatchUpWithFriends() {
    const int turn = ++ThisRun().FriendList.CatchUps;
    if (!Account().GetFriendResponseData) co_return;  // Whoever needs the list first fetches it.
    const auto before = KnownPlayers();
    const int term = ApiManager::AccountTerm();
    common::GrowingPause pause(2, 20);
    while (!co_await FetchFriends()) {
        co_await WaitSeconds(pause.Next());
        // The latest one goes on for all, and none for another account.
        if (turn != ThisRun().FriendList.CatchUps || term != ApiManager::AccountTerm()) co_return;
    }
    const auto now = KnownPlayers();
    if (before.IsNull() || now.IsNull()) co_return;

    auto changed = now.Where([&](const auto& entry) { return StatusIn(before, entry->AccountID) != entry->State; });
    changed.AddRange(before.Where(
        [&](const auto& entry) { return entry->State != FriendStatus::None && !now.Any(IsPlayer(entry->AccountID)); }));
    if (changed.IsEmpty()) co_return;

    Tell(EventManager::OnReloadFriendData, List{FriendStatus::Accept, FriendStatus::Request, FriendStatus::Block});
    for (const auto& id : changed.Select(&PlayerInfoLeaderboard::AccountID)) {
        const auto notice = NoticeOf(StatusIn(now, id));
        if (!notice) continue;
        Tell(EventManager::OnGetNotificaton, *notice, id);
        Tell(EventManager::OnNotificatonFriendQuestMainMenu, *notice, id);
    }
}

void SetFriendResponseDataOverride(Shared<GetFriendResponseData> friends) {
    ++ThisRun().FriendList.Changes;
    Account().GetFriendResponseData = MakeReply(ReturnCode::OK, std::move(friends));
}

Task<ReturnCode> UpdateFriendState(Shared<UpdateFriendStateRequestData> request) {
    return ChangeRelation(std::move(request));
}

void UpdateListFriend(const UpdateFriendStateResponseData& changes, const UpdateFriendStateRequestData& request) {
    auto friends = EditableFriendList();
    if (request.State == FriendStatus::None) {
        for (const auto& id : changes.friendIds.IsEmpty() ? List{request.FriendID} : changes.friendIds) {
            OnSendNotification(FriendStatus::None, id);
            friends.RemoveAll(IsPlayer(id));
        }
    }

    for (const auto& entry : changes.friends.IsEmpty() ? Players{changes.friend_} : changes.friends) {
        if (!entry) continue;
        OnSendNotification(entry->State, entry->AccountID);
        PutFriend(entry);
    }

    if (request.FriendID == "AcceptAll" || request.FriendID == "DeclineAll") {
        Tell(EventManager::UpdateAllFriendStatus, List{FriendStatus::Request});
    }
}

void UpdateSingleFriendStatus(const String& friendId, FriendStatus statusToUpdate) {
    UpdateSingleFriendStatus(New<PlayerInfoLeaderboard>({.AccountID = friendId}), statusToUpdate);
}

void UpdateSingleFriendStatus(const Shared<PlayerInfoLeaderboard>& friendInfos, FriendStatus statusToUpdate) {
    if (!IsResponseSuccess(Account().GetFriendResponseData, true)) return;

    const auto entry = New<PlayerInfoLeaderboard>(*friendInfos);
    entry->State = statusToUpdate;
    PutFriend(entry);
}

void OnSendNotification(FriendStatus friendStatus, const String& friendId) {
    const auto send = [&](NotificatonType type) { Tell(EventManager::SendNotificaton, type, friendId); };
    switch (friendStatus) {
        case FriendStatus::None: return send(NotificatonType::RemoveFriend);
        case FriendStatus::Pending: return send(NotificatonType::FriendRequest);
        case FriendStatus::Accept: return send(NotificatonType::AcceptFriendRequest);
        case FriendStatus::Block: return send(NotificatonType::BlockFriend);
        default: return;
    }
}

Task<> OnGetNotification(NotificatonType type, String accountRequestId) {
    if (!co_await FetchFriends()) CatchUpWithFriends();
    if (const auto changed = ListsChangedBy(type); !changed.IsEmpty()) Tell(EventManager::OnReloadFriendData, changed);
    Tell(EventManager::OnNotificatonFriendQuestMainMenu, type, accountRequestId);
}

Task<Players> GetFriendRequestMainMenu() {
    if (std::exchange(ThisRun()._isLoadFirstData, false)) co_return nullptr;

    const auto current = co_await GetFriends(FriendStatus::Request);
    if (current.IsNull()) co_return nullptr;

    const auto seen = Account()._friendRequestMainMenu;
    // By their ids, as the list may have been fetched again since.
    const auto missingIn = [](const Players& players) {
        return [=](const auto& entry) { return !players.Any(IsPlayer(entry->AccountID)); };
    };
    auto changed = current.Where(missingIn(seen));
    changed.AddRange(seen.Where(missingIn(current)));
    co_return changed;
}

Task<> SetFriendRequestMainMenuWhenDestroy() {
    Account()._friendRequestMainMenu = co_await GetFriends(FriendStatus::Request);
}

ApiCall<Players> SearchAccount(String inputSearch) {
    return ApiManager::SearchAccount(std::move(inputSearch));
}

ApiCall<> SendMessageChatLayer() {
    const auto reply = co_await ApiManager::SendMessageChatLayer();
    if (IsOk(reply)) UpdateQuestResponseData({QuestKeyType::SendMessageChat});
    co_return reply;
}

}  // namespace net::DataManagerStatic
