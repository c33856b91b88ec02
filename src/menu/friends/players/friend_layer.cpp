/*
 * Runs the friends screen with its tabs for friends, requests and search, and the popup of blocked
 * players. Opening a tab or a search goes through ShowTab, which empties the screen and raises
 * _visit. The loading tasks remember that number and stop after a wait if it has changed. Events
 * then update the open tab in place: rows of players who left are hidden, newcomers are added on
 * top, and the count and buttons follow _friendDatas. That list therefore has to be compared with
 * the new one before it is replaced.
 */
#include "menu/friends/players/friend_layer.h"

#include "common/text/ui_text_content.h"
#include "data/extensions/list_helpers.h"
#include "engine/core/describe.h"
#include "engine/text/strings.h"
#include "menu/friends/open.h"
#include "menu/shared/events/mark_events.h"
#include "menu/shared/friend_notices/friend_notification_helper.h"
#include "net/store/social/friends.h"
#include "services/analytics/analytics.h"
#include "services/events/friend_events.h"
#include "ui/layers/open_layer.h"
#include "ui/popups/no_internet.h"
#include "ui/popups/popup_feedback.h"
#include "ui/popups/refusal.h"
#include "ui/popups/response_cover.h"

namespace menu {

DESCRIBE(FriendLayer, FIELD(_rows), FIELD(_noData), FIELD(_tabs), FIELD(_friendTopBar), FIELD(_requestTopBar),
         FIELD(_addFriendTopBar), FIELD(_totalFriendData), FIELD(_totalRequestData), FIELD(_requestPanelGroup),
         FIELD(_searchtText), FIELD(friendListNotificationNode), FIELD(friendRequestNotificationNode),
         METHOD(ToggleFriendsClick), METHOD(ToggleRequestsClick), METHOD(ToggleAddFriendsClick),
         METHOD(OnAcceptAllClick), METHOD(OnDeclineAllClick), METHOD(OnDirectionToBlockClick), METHOD(OnSearchClick),
         METHOD(OnCloseButtonClick));
DESCRIBE(FriendBlockListPopup, FIELD(_rows), FIELD(_noData), FIELD(_totalBlockData), METHOD(Close));

namespace {

// The search has no friend list of its own, so None stands for it wherever a tab is kept as a
// FriendStatus.
constexpr FriendStatus SearchTab = FriendStatus::None;

// Gives just the beginning of the terms. EmptyPlayers::Show adds "_head" and "_sub" to it.
std::string_view EmptyTermsOf(FriendStatus tab) {
    switch (tab) {
        case FriendStatus::Accept: return "ui_main_sidebar_friend_friendlist_empty";
        case FriendStatus::Request: return "ui_main_sidebar_friend_requests_empty";
        default: return "ui_main_sidebar_friend_addfriend_empty";
    }
}

void ShowTerm(std::string_view term) {
    ShowPopupFeedback(UITextContent::GetI2(term));
}

std::string CountText(std::string_view term, const Players& players) {
    return UITextContent::StringFormat(UITextContent::GetI2(term), players.Count());
}

void TrackFriends(std::string_view key) {
    FirebaseManager::FirebaseUITrackingLog("ui_friend", key);
}

/// Whoever plays comes first.
bool ComesFirst(const Shared<PlayerInfoLeaderboard>& one, const Shared<PlayerInfoLeaderboard>& other) {
    if (one->Online != other->Online) return one->Online;
    // Names are compared without accents and case, so "Élan" and "elan" count as equal and sort
    // together.
    const auto key = [](const auto& player) { return Strings::ToLower(Strings::RemoveDiacritics(player->NickName)); };
    return key(one) < key(other);
}

/// Those of `now` whom `before` lacks.
Players Newcomers(const Players& before, const Players& now) {
    // Compared by account and not by record, since a new reply may bring other records for the
    // same players.
    return now.Where([&](const auto& player) {
        return !before.Any([&](const auto& known) { return known->AccountID == player->AccountID; });
    });
}

}  // namespace

template <class Change>
void FriendLayer::ForEachSlot(Change change) {
    // The one list of slots for both enabling and disabling. A slot added here is followed and
    // released alike, so the two cannot drift apart.
    change(EventManager::UpdateAllFriendStatus, &FriendLayer::ReloadUI);
    change(EventManager::OnReloadFriendData, &FriendLayer::ReloadUI);
    change(EventManager::UpdateSingleFriendStatus, &FriendLayer::UpdateSingleFriendStatus);
    change(FriendNotificationHelper::OnNoticesChanged, &FriendLayer::ShowDots);
}

void FriendLayer::WhenEnabled() {
    ForEachSlot([this](const auto& slot, auto handler) { slot += Bind(this, handler); });
}

void FriendLayer::WhenDisabled() {
    ForEachSlot([this](const auto& slot, auto handler) { slot -= Bind(this, handler); });
}

void FriendLayer::InitLayer() {
    ShowDots();
    _searchtText->SetText("");
    // Set without notifying, so that the toggles don't load anything by themselves. The call below
    // then loads the friends exactly once.
    for (const auto& tab : _tabs) tab->SetActiveWithoutNotify(tab == _tabs.front());
    ToggleFriendsClick(true);
}

void FriendLayer::ShowDots() {
    const auto& notices = FriendNotificationHelper::Current();
    friendListNotificationNode->SetState(!notices.PrivateChatIds.empty());
    friendRequestNotificationNode->SetState(!notices.RequestIds.empty());
}

void FriendLayer::ToggleFriendsClick(bool isOn) {
    // The tab that is switched off reports here too, and must not load its list.
    if (!isOn) return;
    InitData(FriendStatus::Accept);
    TrackFriends("ui_friend_list");
}

void FriendLayer::ToggleRequestsClick(bool isOn) {
    if (!isOn) return;
    EventManager::ClearFriendRequestListMainMenu.Raise();
    InitData(FriendStatus::Request);
    TrackFriends("ui_friend_request");
}

void FriendLayer::ToggleAddFriendsClick(bool isOn) {
    if (!isOn) return;
    // With an empty text the search below asks nothing of the server and just shows the empty tab.
    _searchtText->SetText("");
    OnSearchAddFriendClick();
    TrackFriends("ui_friend_add");
}

void FriendLayer::ShowTab(FriendStatus tab) {
    // Makes whatever is still waiting for the former tab or search come too late, even if the same
    // tab is opened again.
    ++_visit;
    _friendStatus = tab;
    _friendTopBar->SetActive(tab == FriendStatus::Accept);
    _requestTopBar->SetActive(tab == FriendStatus::Request);
    _addFriendTopBar->SetActive(tab == SearchTab);
    _requestPanelGroup->SetActive(false);
    _rows->HideAll();
    _noData->GetObject()->SetActive(false);
    // Null means that nothing has been loaded yet, which differs from a loaded list without
    // players. ReloadSearch relies on this.
    _friendDatas = nullptr;
}

void FriendLayer::ShowCount() {
    // Reads both the tab and _friendDatas, so callers set these first.
    _noData->Show(_friendDatas.IsEmpty(), EmptyTermsOf(_friendStatus));
    if (_friendStatus == FriendStatus::Accept)
        _totalFriendData->SetText(CountText("ui_main_sidebar_friend_friendslot", _friendDatas));
    if (_friendStatus == FriendStatus::Request)
        _totalRequestData->SetText(CountText("ui_main_sidebar_friend_blockslot", _friendDatas));
}

void FriendLayer::ShowRequestButtons() {
    _requestPanelGroup->SetActive(_friendStatus == FriendStatus::Request && !_friendDatas.IsEmpty());
}

Task<> FriendLayer::InitData(FriendStatus tab) {
    ShowTab(tab);
    // Has to be read after ShowTab, which raises the number. Read earlier, it would never match
    // and the answer would be thrown away.
    const int visit = _visit;
    const ResponseCover cover;
    const auto players = co_await DataManagerStatic::GetFriends(tab);
    if (!IsStill(visit)) co_return;
    _friendDatas = players;
    // The count doesn't need the online states, so it appears before ShowData waits for them.
    ShowCount();
    co_await ShowData(players, visit);
    // ShowData has waited too, so the visit is checked once more before the buttons for the
    // requests appear.
    if (IsStill(visit)) ShowRequestButtons();
}

/// Lists these players, above those that are listed already.
Task<> FriendLayer::ShowData(Players players, int visit) {
    co_await PlayerRows::UpdateOnline(players);
    if (!IsStill(visit)) co_return;
    // Sorting works on a copy, so the caller's list keeps the order in which it came.
    auto inOrder = players.Copy();
    inOrder.Sort(ComesFirst);
    // Each row goes to the very top, so the list is walked backwards. For A, B, C it adds C, then
    // B, then A, and the screen reads A, B, C.
    for (int index = inOrder.Count() - 1; index >= 0; --index) {
        _rows->AddFirst()->InitItem(inOrder[index], true, _friendStatus == SearchTab);
    }
}

Task<> FriendLayer::ReloadData(FriendStatus tab) {
    if (tab != _friendStatus || tab == SearchTab) co_return;
    ShowDots();
    // A reload keeps the current number instead of raising it, since the player stays on the same
    // tab.
    const int visit = _visit;
    const ResponseCover cover;
    const auto players = co_await DataManagerStatic::GetFriends(tab);
    if (!IsStill(visit)) co_return;
    // Old and new list are compared here and in the next step, before _friendDatas is replaced.
    // With 1 and 2 before and 2 and 3 now, the row of 1 is hidden, 3 is added and 2 stays
    // untouched.
    _rows->HideMissing(_friendDatas, players);
    const auto newcomers = Newcomers(_friendDatas, players);
    _friendDatas = players;
    ShowCount();
    ShowRequestButtons();
    ShowData(newcomers, visit);
}

void FriendLayer::OnSearchClick() {
    if (!NoInternetHelper::CheckNoInternet()) OnSearchAddFriendClick();
}

/// Whoever blocks the player, or is blocked, is not shown. Null when nobody answers.
Task<Players> FriendLayer::FindPlayers(String text) {
    const auto reply = co_await DataManagerStatic::SearchAccount(Strings::Trim(text));
    // Null tells the callers that no answer came, while an empty list means that nobody was found.
    if (!reply || reply->data.IsNull()) co_return nullptr;
    co_return reply->data.Where([](const auto& player) {
        return player->State != FriendStatus::Block && player->State != FriendStatus::Blocked;
    });
}

Task<> FriendLayer::OnSearchAddFriendClick() {
    ShowTab(SearchTab);
    const int visit = _visit;
    if (const String text = _searchtText->GetText(); !text.IsNullOrEmpty()) {
        const ResponseCover cover;
        const auto found = co_await FindPlayers(text);
        co_await PlayerRows::UpdateOnline(found);
        if (!IsStill(visit)) co_return;
        // Comes after the visit check, so a search that was left behind doesn't complain on
        // another tab.
        if (found.IsNull()) TellOfRefusal();
        _friendDatas = found;
    }
    ShowCount();
    for (const auto& player : _friendDatas) _rows->AddFirst()->InitItem(player, true, true);
}

Task<> FriendLayer::ReloadSearch() {
    const String text = _searchtText->GetText();
    if (_friendStatus != SearchTab || text.IsNullOrEmpty()) co_return;
    // A null list means that the search has no result yet or got no answer. Starting over raises
    // _visit, so an older search still waiting is dropped.
    if (_friendDatas.IsNull()) co_return co_await OnSearchAddFriendClick();  // In place of the one that is under way.

    const int visit = _visit;
    const ResponseCover cover;
    const auto found = co_await FindPlayers(text);
    // Without an answer the rows in view simply stay, and no message appears, as the player didn't
    // ask for this reload.
    if (!IsStill(visit) || found.IsNull()) co_return;
    _rows->HideMissing(_friendDatas, found);
    ShowData(Newcomers(_friendDatas, found), visit);
    _friendDatas = found;
    ShowCount();
    // Players who were found before may have a new friendship state, so their rows are filled
    // again with the new records.
    for (const auto& row : _rows->Shown()) {
        const auto now = found.Find([&](const auto& player) { return player->AccountID == row->Player()->AccountID; });
        if (!now) continue;
        // ShowData asks only about the newcomers, so the online state of a row already in view is
        // carried over to its new record.
        now->Online = row->Player()->Online;
        row->InitItem(now, true, true);
    }
}

void FriendLayer::OnAcceptAllClick() {
    UpdateFriendStateAndShowFeedback("AcceptAll", FriendStatus::Accept);
}

void FriendLayer::OnDeclineAllClick() {
    UpdateFriendStateAndShowFeedback("DeclineAll", FriendStatus::None);
}

Task<> FriendLayer::UpdateFriendStateAndShowFeedback(String actionType, FriendStatus friendStatus) {
    // Nothing is sent without requests; the player is told so instead.
    if (_friendDatas.IsEmpty()) {
        ShowTerm("ui_popup_fb_norequest");
        co_return;
    }
    // The action's name, "AcceptAll" or "DeclineAll", travels in the field for the friend's id, so
    // one call answers all the requests.
    const auto code = co_await Covered(DataManagerStatic::UpdateFriendState(
        New<UpdateFriendStateRequestData>({.FriendID = actionType, .State = friendStatus})));
    if (code != ReturnCode::OK && code != ReturnCode::InternalServerError) TellOfRefusal();
    if (code != ReturnCode::OK || !IsAlive()) co_return;

    // Cleared by hand so that the dot goes out at once, without waiting for new notices.
    FriendNotificationHelper::Current().RequestIds.clear();
    ShowDots();
    // The list is up to date by now. Whoever is still on it did not fit.
    const auto left = co_await DataManagerStatic::GetFriends(FriendStatus::Request);
    // If 5 requests are accepted and 2 are still on the list afterwards, the message says that the
    // friend list is full. After declining, the remainder doesn't matter.
    ShowTerm(friendStatus == FriendStatus::None ? "ui_popup_fb_request"
             : left.IsEmpty()                   ? "ui_popup_fb_accept"
                                                : "ui_popup_fb_friendlist_full");
}

void FriendLayer::ReloadUI(List<FriendStatus> friendStatus) {
    // Search results can be in any of the friendship states, so each change concerns them. Another
    // tab reloads only when its own list is among those that changed.
    if (_friendStatus == SearchTab) {
        ReloadSearch();
    } else if (friendStatus.Contains(_friendStatus)) {
        ReloadData(_friendStatus);
    }
}

/// The rows follow by themselves.
Task<> FriendLayer::UpdateSingleFriendStatus() {
    if (_friendStatus == SearchTab) co_return;
    const int visit = _visit;
    const auto players = co_await DataManagerStatic::GetFriends(_friendStatus);
    if (!IsStill(visit)) co_return;
    // Only the count and the request buttons are renewed here. When the last request is answered,
    // for example, the empty list takes the buttons away.
    _friendDatas = players;
    ShowCount();
    ShowRequestButtons();
}

void FriendLayer::OnDirectionToBlockClick() {
    TrackFriends("ui_friend_blocklist");
    ShowPopupFriendBlockList();
}

void FriendLayer::OnCloseButtonClick() {
    TrackFriends("ui_friend_close");
    CloseTopLayer();
}

void FriendBlockListPopup::WhenEnabled() {
    EventManager::UpdateSingleFriendStatus += Bind(this, &FriendBlockListPopup::UpdateSingleFriendStatus);
}

void FriendBlockListPopup::WhenDisabled() {
    EventManager::UpdateSingleFriendStatus -= Bind(this, &FriendBlockListPopup::UpdateSingleFriendStatus);
}

Task<> FriendBlockListPopup::InitLayer() {
    _rows->HideAll();
    const ResponseCover cover;
    _friendDatas = co_await DataManagerStatic::GetFriends(FriendStatus::Block);
    if (!IsAlive()) co_return;
    ShowCount();
    co_await PlayerRows::UpdateOnline(_friendDatas);
    if (!IsAlive()) co_return;
    // Hidden once more after the waits, because another InitLayer may have filled rows in the
    // meantime and the players would then be listed twice.
    _rows->HideAll();
    // A tap on the row itself does nothing here, and since this isn't a search, a blocked player
    // gets the UnBlock button.
    for (const auto& player : _friendDatas) _rows->AddLast()->InitItem(player, false, false);
}

Task<> FriendBlockListPopup::UpdateSingleFriendStatus() {
    const auto players = co_await DataManagerStatic::GetFriends(FriendStatus::Block);
    if (!IsAlive()) co_return;
    _friendDatas = players;
    ShowCount();
}

void FriendBlockListPopup::ShowCount() {
    _totalBlockData->SetText(CountText("ui_main_sidebar_friend_blockslot", _friendDatas));
    _noData->Show(_friendDatas.IsEmpty(), "ui_main_sidebar_friend_blocklist_empty");
}

void FriendBlockListPopup::Close() {
    CloseTopLayer();
}

Task<> ShowFriendLayer(Action<> onDone) {
    return OpenLayer<FriendLayer>(
        ShowLayerData::NormalPopup(LayerType::FriendLayer), [](FriendLayer& layer) { layer.InitLayer(); },
        std::move(onDone));
}

Task<> ShowPopupFriendBlockList(Action<> onDone) {
    // The callback drops the task of InitLayer, so opening the popup doesn't wait for the list to
    // load.
    return OpenLayer<FriendBlockListPopup>(
        ShowLayerData::NormalPopup(LayerType::FriendBlockListPopup),
        [](FriendBlockListPopup& layer) { layer.InitLayer(); }, std::move(onDone));
}

}  // namespace menu
